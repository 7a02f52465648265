namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>
/// Maps scores to fractions of the star bar, in proportion to the three-star score. Stars that would overlap are moved apart,
/// and the bar still reaches each at its target.
/// </summary>
public sealed class StarScale
{
    public const int Stars = 3;

    private const float LastStar = 0.92f;

    /// <summary>Minimum distance between stars.</summary>
    private const float LeastDistance = 0.12f;

    /// <summary>Each star's target and place, preceded by the bar's empty end.</summary>
    private readonly (float Score, float Place)[] _marks = new (float, float)[Stars + 1];

    /// <param name="targets">The scores that earn one, two and three stars.</param>
    public StarScale(IReadOnlyList<int> targets)
    {
        for (int star = 1; star <= Stars; star++)
        {
            float target = targets[star - 1];
            float wanted = LastStar * target / Math.Max(1, targets[^1]);
            float latest = LastStar - (Stars - star) * LeastDistance;
            _marks[star] = (target, MathF.Min(MathF.Max(wanted, _marks[star - 1].Place + LeastDistance), latest));
        }
    }

    /// <param name="star">From 1.</param>
    public float PlaceOf(int star) => _marks[star].Place;

    public float FillOf(int score)
    {
        for (int star = 1; star <= Stars; star++)
        {
            var (from, to) = (_marks[star - 1], _marks[star]);
            if (score < to.Score)
                return float.Lerp(from.Place, to.Place, (score - from.Score) / (to.Score - from.Score));
        }
        return 1;
    }
}
