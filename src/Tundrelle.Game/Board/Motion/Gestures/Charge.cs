namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A candy gathers strength before it blasts: it swells in beats and trembles more and more.</summary>
internal sealed class Charge(float seconds) : Gesture
{
    private const float Swelling = 0.5f;
    private const float Tremble = 0.045f;
    private const float SwingSeconds = 0.05f;
    private const float Light = 0.6f;

    public override bool Show(ref CandyPose pose)
    {
        float part = Part(0, seconds);
        var beats = SwellingBeats.At(part);
        pose.Scale *= 1 + Swelling * beats.Grown;
        pose.Place += Tremble * part * new Vector2(MathF.Sin(MathF.Tau * Time / SwingSeconds), MathF.Cos(4.8f * Time / SwingSeconds));
        pose.Glow = Math.Max(pose.Glow, Light * (1 - beats.Within));
        pose.IsInFront = true;
        return Time < seconds;
    }
}
