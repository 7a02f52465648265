/*
 * Computes progress from the elapsed share of time without keeping state. At selects a formula; an
 * Out curve is its In curve mirrored as 1 - f(1 - t), and an InOut curve joins both at half size.
 * Curves run from 0 to 1, but Back and Elastic leave that range on the way.
 */
namespace Tundrelle.Engine.Tweens;

/// <summary>The functions of <see cref="Ease"/>: they map the elapsed share of the time to progress.</summary>
public static class Easing
{
    /// <summary>
    /// With this value InBack dips to about -0.1 near t = 0.42, and OutBack rises to about 1.1
    /// accordingly.
    /// </summary>
    public const float DefaultOvershoot = 1.70158f;

    /// <summary>
    /// Only the Back curves read the overshoot. Most formulas do not clamp t, so callers should
    /// pass 0 to 1.
    /// </summary>
    public static float At(Ease ease, float t, float overshoot = DefaultOvershoot) => ease switch
    {
        Ease.Linear => t,
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.InQuad => t * t,
        Ease.OutQuad => 1 - Power(1 - t, 2),
        Ease.InOutQuad => Both(t, 2),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1 - Power(1 - t, 3),
        Ease.InOutCubic => Both(t, 3),
        Ease.InQuart => Power(t, 4),
        Ease.OutQuart => 1 - Power(1 - t, 4),
        Ease.InOutQuart => Both(t, 4),
        Ease.InExpo => InExpo(t),
        Ease.OutExpo => 1 - InExpo(1 - t),
        Ease.InOutExpo => t < 0.5f ? InExpo(t * 2) / 2 : 1 - InExpo(2 - t * 2) / 2,
        Ease.InCirc => InCirc(t),
        Ease.OutCirc => 1 - InCirc(1 - t),
        Ease.InOutCirc => t < 0.5f ? InCirc(t * 2) / 2 : 1 - InCirc(2 - t * 2) / 2,
        Ease.InBack => InBack(t, overshoot),
        Ease.OutBack => 1 - InBack(1 - t, overshoot),
        Ease.InOutBack => t < 0.5f ? InBack(t * 2, overshoot * 1.525f) / 2 : 1 - InBack(2 - t * 2, overshoot * 1.525f) / 2,
        Ease.InElastic => 1 - OutElastic(1 - t),
        Ease.OutElastic => OutElastic(t),
        Ease.InOutElastic => t < 0.5f ? (1 - OutElastic(1 - t * 2)) / 2 : (1 + OutElastic(t * 2 - 1)) / 2,
        Ease.InBounce => 1 - OutBounce(1 - t),
        Ease.OutBounce => OutBounce(t),
        Ease.InOutBounce => t < 0.5f ? (1 - OutBounce(1 - t * 2)) / 2 : (1 + OutBounce(t * 2 - 1)) / 2,
        _ => t,
    };

    /// <summary>The easing that retraces this one backwards.</summary>
    internal static Ease Reversed(Ease ease) => ease == Ease.Linear ? ease : ((int)ease % 3) switch
    {
        1 => ease + 1,
        2 => ease - 1,
        _ => ease,
    };

    /// <summary>
    /// Expects an exponent of at least 1, because the result starts at t and is multiplied exponent
    /// - 1 times.
    /// </summary>
    private static float Power(float t, int exponent)
    {
        float result = t;
        for (int i = 1; i < exponent; i++)
            result *= t;
        return result;
    }

    /// <summary>
    /// For exponent 2, t = 0.25 gives 0.5 * 0.5 / 2 = 0.125, and t = 0.75 gives the mirrored 0.875.
    /// </summary>
    private static float Both(float t, int exponent)
        => t < 0.5f ? Power(t * 2, exponent) / 2 : 1 - Power(2 - t * 2, exponent) / 2;

    /// <summary>
    /// The power alone would give about 0.001 at t = 0, so the start is set to exactly 0.
    /// </summary>
    private static float InExpo(float t) => t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, 10 * (t - 1));

    /// <summary>
    /// The maximum keeps the root from becoming NaN when t lies slightly above 1.
    /// </summary>
    private static float InCirc(float t) => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t));

    private static float InBack(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    /// <summary>
    /// At t = 1 the fading wave would still be about 0.0005 off, so the end is set to exactly 1.
    /// </summary>
    private static float OutElastic(float t)
        => t <= 0 ? 0 : t >= 1 ? 1 : MathF.Pow(2, -10 * t) * MathF.Sin((t - 0.075f) * (2 * MathF.PI / 0.3f)) + 1;

    private static float OutBounce(float t)
    {
        const float steepness = 7.5625f;
        const float width = 2.75f;
        // Four arcs that meet at 1. Each later arc sinks to its top value in the middle, such as
        // 0.75 at t = 1.5 / 2.75.
        return t switch
        {
            < 1 / width => steepness * t * t,
            < 2 / width => Hop(t - 1.5f / width, 0.75f),
            < 2.5f / width => Hop(t - 2.25f / width, 0.9375f),
            _ => Hop(t - 2.625f / width, 0.984375f),
        };

        static float Hop(float t, float top) => steepness * t * t + top;
    }
}
