namespace Tundrelle.Game.Board.Motion;

/// <summary>A candy goes: it swells and is gone.</summary>
/// <param name="delay">It may still be on its way into the match.</param>
/// <param name="size">How large it was.</param>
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
