using Tundrelle.Game.Board.Numbers;

namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>One row or column that is a conveyor.</summary>
internal sealed class Belt
{
    private readonly int _interval;

    public Belt(GamePlay board, Level.Documents.Conveyor entry, bool isRow)
    {
        (IsRow, Line, _interval) = (isRow, entry.Line, entry.Interval);
        Heading = (isRow ? Vector2.UnitX : -Vector2.UnitY) * (entry.Direction == 0 ? -1 : 1);
        Cells = isRow ? [.. board._BlockList[Line]] : [.. board.ColumnAt(Line)];
        if (entry.Direction != 0)
            Array.Reverse(Cells);
    }

    public bool IsRow { get; }

    /// <summary>The number of its row or column.</summary>
    public int Line { get; }

    /// <summary>The direction of travel in the scene.</summary>
    public Vector2 Heading { get; }

    /// <summary>All cells of the line, from the end towards which the candies travel.</summary>
    public BlockManager[] Cells { get; }

    /// <summary>Null in a headless world.</summary>
    public BeltView? View { get; set; }

    /// <param name="count">The moves made or the seconds passed.</param>
    public bool IsDue(int count) => Series.IsDue(_interval, count);

    /// <summary>The moves or seconds until the next shift.</summary>
    public int Left(int count) => _interval == 0 ? int.MaxValue : Math.Abs(_interval) - count % _interval;
}
