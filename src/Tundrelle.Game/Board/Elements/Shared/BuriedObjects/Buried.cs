using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.BuriedObjects;

/// <summary>A rocket or a worm: it lies in a line of cells, under two layers that count as jelly.</summary>
public sealed class Buried(IReadOnlyList<BlockManager> cells, bool isUpright, bool isFlipped)
{
    public IReadOnlyList<BlockManager> Cells { get; } = cells;

    /// <summary>On those of its cells that no other object has claimed.</summary>
    public List<BuriedCover> Covers { get; } = [];

    public bool IsUpright { get; } = isUpright;

    public bool IsFlipped { get; } = isFlipped;

    public bool IsBig => Cells.Count > 2;

    /// <summary>Nothing lies on any of its cells but candies.</summary>
    public bool IsFree => Cells.All(static cell => cell._BlockType.Filled == CellCode.Plain && cell.Cover is null or BuriedCover);

    /// <summary>The world position of its middle.</summary>
    public Vector3 Centre => (Cells[0]._Block.Position + Cells[^1]._Block.Position) / 2;

    /// <summary>Null in a headless world.</summary>
    public SceneObject? View { get => field.Live(); set; }

    /// <summary>Shapes 1 and 2 are three and two cells downwards, 3 and 4 the same to the right. Cells off the board are dropped.</summary>
    public static IEnumerable<CellPosition> CellsOf(Placement place, LevelGrid grid)
    {
        var (rows, columns) = SizeOf(place);
        for (int row = place.Anchor.Row; row < Math.Min(place.Anchor.Row + rows, grid.Rows); row++)
        {
            for (int column = place.Anchor.Column; column < Math.Min(place.Anchor.Column + columns, grid.Columns); column++)
                yield return new CellPosition(row, column);
        }
    }

    public static (int Rows, int Columns) SizeOf(Placement place) => place.Rows switch
    {
        { IsShape: false } => (place.Rows.Number, place.Columns.Number),
        { Number: 1 } => (3, 1),
        { Number: 2 } => (2, 1),
        { Number: 3 } => (1, 3),
        { Number: 4 } => (1, 2),
        _ => (0, 0),
    };
}
