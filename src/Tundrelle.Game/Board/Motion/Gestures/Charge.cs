namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A candy gathers strength before it blasts: it swells in beats and trembles more and more.</summary>
internal sealed class Charge(float seconds) : Gesture
{
    private const int Beats = 3;
    private const float Swelling = 0.5f;
    private const float Tremble = 0.045f;
    private const float SwingSeconds = 0.05f;
    private const float Light = 0.6f;

    public override bool Show(ref CandyPose pose)
    {
        float beat = Part(0, seconds) * Beats;
        float within = beat - MathF.Floor(beat);
        pose.Scale *= 1 + Swelling * (MathF.Floor(beat) + Easing.At(Ease.OutBack, Math.Min(1, within * 1.6f))) / Beats;
        pose.Place += Tremble * beat / Beats * new Vector2(MathF.Sin(MathF.Tau * Time / SwingSeconds), MathF.Cos(4.8f * Time / SwingSeconds));
        pose.Glow = Math.Max(pose.Glow, Light * (1 - within));
        pose.IsInFront = true;
        return Time < seconds;
    }
}
