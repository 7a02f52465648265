namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A new special springs up in front of everything, white at first, and settles to its size.</summary>
/// <param name="delay">Seconds in which the candies that it is made of still run together; it is not there yet.</param>
internal sealed class Birth(float delay = 0) : Gesture
{
    private const float GrowSeconds = 0.14f;
    private const float SettleSeconds = 0.3f;
    private const float Smallest = 0.4f;
    private const float Largest = 1.4f;
    private const float Swing = 0.09f;
    private const float Light = 0.75f;

    public override bool Show(ref CandyPose pose)
    {
        pose.IsInFront = true;
        if (Time < delay)
        {
            pose.Scale = Vector2.Zero;
            return true;
        }
        float settled = Part(delay + GrowSeconds, SettleSeconds);
        float size = settled == 0
            ? float.Lerp(Smallest, Largest, Eased(delay, GrowSeconds, Ease.OutQuad))
            : 1 + (Largest - 1) * MathF.Pow(1 - settled, 2) - Swing * MathF.Sin(MathF.PI * settled);
        pose.Scale *= size;
        pose.Glow = Math.Max(pose.Glow, Light * (1 - Eased(delay + GrowSeconds / 2, SettleSeconds, Ease.OutQuad)));
        return settled < 1;
    }
}
