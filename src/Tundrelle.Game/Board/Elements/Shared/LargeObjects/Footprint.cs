using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>The cells that a large object takes, drawn in rows from its anchor: "XX/X." is a square without its last cell.</summary>
public sealed class Footprint(CellPosition anchor, string drawing)
{
    private readonly string[] _rows = drawing.Split('/', StringSplitOptions.RemoveEmptyEntries);

    public CellPosition Anchor { get; } = anchor;

    public int Rows => _rows.Length;

    public int Columns => Rows == 0 ? 0 : _rows[0].Length;

    public static Footprint Rectangle(CellPosition anchor, int rows, int columns)
        => new(anchor, string.Join('/', Enumerable.Repeat(new string('X', columns), rows)));

    /// <summary>The rectangle of a placement that names no shape.</summary>
    public static Footprint Rectangle(Placement place) => Rectangle(place.Anchor, place.Rows.Number, place.Columns.Number);

    /// <summary>The shape without the cells beyond the board's last row and column.</summary>
    public Footprint On(LevelGrid grid)
        => new(Anchor, string.Join('/', _rows.Take(grid.Rows - Anchor.Row).Select(row => string.Concat(row.Take(grid.Columns - Anchor.Column)))));

    /// <summary>Row by row from the top.</summary>
    public IEnumerable<CellPosition> Positions()
        => from row in Enumerable.Range(0, Rows)
           from column in Enumerable.Range(0, Columns)
           where _rows[row][column] == 'X'
           select new CellPosition(Anchor.Row + row, Anchor.Column + column);
}
