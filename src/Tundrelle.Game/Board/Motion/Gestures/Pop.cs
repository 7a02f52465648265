namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A removed candy swells and vanishes.</summary>
/// <param name="delay">Seconds to wait, because the picture may still be moving into the match.</param>
/// <param name="size">The candy's scale when it was removed.</param>
internal sealed class Pop(float delay, float size) : Gesture
{
    public const float SwellSeconds = 0.06f;

    private const float ShrinkSeconds = 0.11f;
    private const float Largest = 1.15f;
    private const float Light = 0.55f;

    public override bool Show(ref CandyPose pose)
    {
        if (pose.Scale == Vector2.Zero)
            return true;
        float swollen = Eased(delay, SwellSeconds, Ease.OutSine);
        float gone = Eased(delay + SwellSeconds, ShrinkSeconds, Ease.InSine);
        pose.Scale = new Vector2(size * float.Lerp(1, Largest, swollen) * (1 - gone));
        pose.Glow = Light * swollen;
        return true;
    }
}
