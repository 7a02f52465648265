namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>An idle piece swings like a small bell, to catch the eye.</summary>
internal sealed class Jingle : Gesture
{
    private const float Seconds = 0.8f;
    private const float Swings = 3;
    private const float Degrees = 14;
    private const float Swell = 0.08f;

    public override bool Show(ref CandyPose pose)
    {
        float part = Part(0, Seconds);
        float strength = MathF.Sin(MathF.PI * part);
        pose.Tilt += Degrees * strength * MathF.Sin(part * Swings * MathF.Tau);
        pose.Scale *= 1 + Swell * strength;
        return part < 1;
    }
}
