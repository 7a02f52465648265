namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>
/// Maps scores to fractions of the star bar. Most of a level's score is the bonus for moves left, so a linear bar would stay
/// nearly empty during play; this one grows with the square root of the score.
/// </summary>
public sealed class StarScale
{
    public const int Stars = 3;

    private const float LastStar = 0.92f;

    /// <summary>Minimum distance between stars.</summary>
    private const float LeastDistance = 0.12f;

    /// <summary>The root of each star's target and its place, after the bar's empty end.</summary>
    private readonly (float Root, float Place)[] _marks = new (float, float)[Stars + 1];

    /// <param name="targets">The scores that earn one, two and three stars.</param>
    public StarScale(IReadOnlyList<int> targets)
    {
        for (int star = 1; star <= Stars; star++)
        {
            float root = RootOf(targets[star - 1]);
            float wanted = LastStar * root / MathF.Max(1, RootOf(targets[^1]));
            float latest = LastStar - (Stars - star) * LeastDistance;
            _marks[star] = (root, MathF.Min(MathF.Max(wanted, _marks[star - 1].Place + LeastDistance), latest));
        }
    }

    /// <param name="star">From 1.</param>
    public float PlaceOf(int star) => _marks[star].Place;

    public float FillOf(int score)
    {
        float root = RootOf(score);
        for (int star = 1; star <= Stars; star++)
        {
            var (from, to) = (_marks[star - 1], _marks[star]);
            if (root < to.Root)
                return float.Lerp(from.Place, to.Place, (root - from.Root) / (to.Root - from.Root));
        }
        return 1;
    }

    private static float RootOf(int score) => MathF.Sqrt(Math.Max(0, score));
}
