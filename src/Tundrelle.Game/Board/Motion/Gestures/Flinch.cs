namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A piece that survives a hit lights up and wobbles back to its shape.</summary>
internal sealed class Flinch : Gesture
{
    private const float Seconds = 0.42f;
    private const float Swings = 2.5f;
    private const float Squash = 0.2f;
    private const float Degrees = 9;
    private const float Light = 0.5f;

    public override bool Show(ref CandyPose pose)
    {
        float left = Math.Max(0, 1 - Time / Seconds);
        float phase = Time / Seconds * Swings * MathF.Tau;
        float squash = Squash * left * left * MathF.Cos(phase);
        pose.Scale *= new Vector2(1 + squash, 1 - squash);
        pose.Tilt += Degrees * left * MathF.Sin(phase);
        pose.Glow = Math.Max(pose.Glow, Light * MathF.Pow(left, 4));
        return left > 0;
    }
}
