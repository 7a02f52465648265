namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>A colour bomb that has given its light away: it flares up, collapses and stays gone until its turn to go.</summary>
internal sealed class Spent(Func<bool> isSpared) : Struck(isSpared)
{
    /// <summary>Until nothing is left of it.</summary>
    public const float Seconds = SwellSeconds + ShrinkSeconds;

    private const float SwellSeconds = 0.1f;
    private const float ShrinkSeconds = 0.12f;
    private const float Swelling = 0.15f;
    private const float Light = 0.8f;

    protected override void Change(ref CandyPose pose)
    {
        float swollen = Eased(0, SwellSeconds, Ease.OutSine);
        pose.Scale *= (1 + Swelling * swollen) * (1 - Eased(SwellSeconds, ShrinkSeconds, Ease.InQuad));
        pose.Glow = Math.Max(pose.Glow, Light * swollen);
    }
}
