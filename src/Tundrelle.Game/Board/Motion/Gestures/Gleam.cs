namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>The candy lights up and stretches a little while a ray of light passes it.</summary>
/// <param name="delay">Seconds until the light arrives.</param>
internal sealed class Gleam(float delay) : Gesture
{
    private const float Seconds = 0.36f;
    private const float Light = 0.16f;
    private const float Swelling = 0.14f;

    public override bool Show(ref CandyPose pose)
    {
        float part = Part(delay, Seconds);
        float strength = MathF.Sin(MathF.PI * Easing.At(Ease.OutQuad, part));
        pose.Scale *= 1 + Swelling * strength;
        pose.Glow = Math.Max(pose.Glow, Light * strength);
        return part < 1;
    }
}
