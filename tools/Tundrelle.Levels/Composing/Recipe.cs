using Tundrelle.Levels.Layouts;

namespace Tundrelle.Levels.Composing;

/// <summary>All that determines a composed level.</summary>
/// <param name="Colors">The colours in play; the first is what the layout calls colour 1.</param>
public sealed record Recipe(Filling Filling, IReadOnlyList<int> Colors)
{
    public const int UsualSize = 100;

    public bool IsMirrored { get; init; }

    /// <summary>The percentage applied to the filling's numbers that begin with a tilde.</summary>
    public int Size { get; init; } = UsualSize;

    /// <summary>Moves, or seconds when the filling is timed.</summary>
    public int Limit { get; init; } = 30;

    public IReadOnlyList<int> Stars { get; init; } = [10000, 50000, 100000];

    /// <summary>The filling as it is drawn, with that many colours.</summary>
    public static Recipe Plain(Filling filling, int colors) => new(filling, [.. ((int[])[1, 6, 4, 5, 3, 2]).Take(colors)]);
}
