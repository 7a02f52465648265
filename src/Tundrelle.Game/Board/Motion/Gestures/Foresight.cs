namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A candy that is about to match lights up and swells again and again until its turn comes.</summary>
/// <param name="delay">Seconds before it begins, so that the light runs along the line.</param>
/// <param name="trembles">It is the one that the others have waited for.</param>
internal sealed class Foresight(float delay, float seconds, bool trembles) : Gesture
{
    private const float RoundSeconds = 0.36f;
    private const float PulseSeconds = 0.28f;
    private const float Swelling = 0.17f;
    private const float Light = 0.5f;
    private const float Degrees = 7;
    private const float SwingSeconds = 0.09f;

    public override bool Show(ref CandyPose pose)
    {
        if (Time < delay)
            return true;
        float pulse = MathF.Sin(MathF.PI * Math.Min(1, (Time - delay) % RoundSeconds / PulseSeconds));
        pose.Scale *= 1 + Swelling * pulse;
        pose.Glow = Math.Max(pose.Glow, Light * pulse);
        if (trembles)
            pose.Tilt += Degrees * Part(delay, seconds - delay) * MathF.Sin(MathF.Tau * Time / SwingSeconds);
        return Time < seconds;
    }
}
