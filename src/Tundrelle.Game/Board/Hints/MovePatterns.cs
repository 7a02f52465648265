namespace Tundrelle.Game.Board.Hints;

/// <summary>A step from a cell: rows down, columns to the right.</summary>
internal readonly record struct Step(int Row, int Column);

/// <summary>Where partners must stand so that a candy's move to the target completes a shape.</summary>
internal readonly record struct MovePattern(Step Target, Step First, Step Second, Step? Third = null)
{
    /// <summary>Its partners in a <see cref="PartnerMap"/>.</summary>
    public ulong Partners { get; } = PartnerMap.BitOf(First) | PartnerMap.BitOf(Second) | (Third is { } third ? PartnerMap.BitOf(third) : 0);
}

/// <summary>All moves that complete a line of three or a square, and which lines together make a bigger shape.</summary>
internal static class MovePatterns
{
    public static readonly MovePattern[] Lines =
    [
        Line(0, -1, -1, -1, 1, -1),
        Line(0, 1, -1, 1, 1, 1),
        Line(-1, 0, -1, -1, -1, 1),
        Line(1, 0, 1, -1, 1, 1),
        Line(-1, 0, -1, -2, -1, -1),
        Line(-1, 0, -1, 1, -1, 2),
        Line(1, 0, 1, -2, 1, -1),
        Line(1, 0, 1, 1, 1, 2),
        Line(0, -1, -2, -1, -1, -1),
        Line(0, 1, -2, 1, -1, 1),
        Line(0, -1, 1, -1, 2, -1),
        Line(0, 1, 1, 1, 2, 1),
        Line(0, -1, 0, -3, 0, -2),
        Line(0, 1, 0, 2, 0, 3),
        Line(-1, 0, -3, 0, -2, 0),
        Line(1, 0, 2, 0, 3, 0),
    ];

    public static readonly MovePattern[] Squares =
    [
        new(new(1, 0), new(1, 1), new(2, 1), new(2, 0)),
        new(new(1, 0), new(1, -1), new(2, -1), new(2, 0)),
        new(new(0, 1), new(1, 1), new(1, 2), new(0, 2)),
        new(new(0, 1), new(-1, 1), new(-1, 2), new(0, 2)),
        new(new(0, -1), new(1, -1), new(1, -2), new(0, -2)),
        new(new(0, -1), new(-1, -1), new(-1, -2), new(0, -2)),
        new(new(-1, 0), new(-1, 1), new(-2, 1), new(-2, 0)),
        new(new(-1, 0), new(-1, -1), new(-2, -1), new(-2, 0)),
    ];

    /// <summary>Lines that together make five in a row.</summary>
    public static readonly int[][] Fives = [[0, 8, 10], [1, 9, 11], [2, 4, 5], [3, 6, 7]];

    /// <summary>Lines that together make an L or a T.</summary>
    public static readonly int[][] Crosses =
        [[0, 12], [8, 12], [10, 12], [1, 13], [9, 13], [11, 13], [2, 14], [4, 14], [5, 14], [3, 15], [6, 15], [7, 15]];

    /// <summary>Lines that together make four in a row.</summary>
    public static readonly int[][] Fours = [[0, 8], [0, 10], [1, 9], [1, 11], [2, 5], [2, 4], [3, 6], [3, 7]];

    private static MovePattern Line(int targetRow, int targetColumn, int row1, int column1, int row2, int column2)
        => new(new(targetRow, targetColumn), new(row1, column1), new(row2, column2));
}
