using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;

namespace Tundrelle.Game.Level.Reading;

/// <summary>
/// Where the cells of a board are not all connected, candies may fall out of one part of it into the next. Small arrows in the
/// gap between them show in which columns, like those on the teleports.
/// </summary>
internal sealed class FallMarks
{
    private const string Arrow = "ways/fall";

    private readonly GamePlay _board;

    /// <summary>The number of the part to which a cell belongs.</summary>
    private readonly Dictionary<BlockManager, int> _parts = [];

    private FallMarks(GamePlay board)
    {
        _board = board;
        int parts = 0;
        foreach (var cell in board.Cells)
        {
            if (cell._BlockType.HasGround && !_parts.ContainsKey(cell))
                Spread(cell, ++parts);
        }
    }

    /// <param name="parent">Gets the arrows.</param>
    public static void Build(GamePlay board, SceneObject parent)
    {
        var marks = new FallMarks(board);
        for (int column = 0; column < board.TotalColumnCount; column++)
            marks.MarkGaps(column, parent);
    }

    private void Spread(BlockManager cell, int part)
    {
        if (!cell._BlockType.HasGround || !_parts.TryAdd(cell, part))
            return;
        foreach (var (rows, columns) in ((int, int)[])[(-1, 0), (1, 0), (0, -1), (0, 1)])
        {
            if (_board.CellAt(cell._RowID + rows, cell._ColumnID + columns) is { } neighbour)
                Spread(neighbour, part);
        }
    }

    private void MarkGaps(int column, SceneObject parent)
    {
        BlockManager? above = null;
        for (int row = 0; row < _board.TotalRowCount; row++)
        {
            var cell = _board.CellAt(row, column)!;
            if (cell._BlockType.HasGround)
            {
                if (above is not null && _parts[above] != _parts[cell])
                    Mark((PlaceOf(above) + PlaceOf(cell)) / 2, parent);
                above = cell;
            }
            else if (!cell._BlockType.IsGap)
            {
                above = null; // nothing falls past it: a teleport has closed it
            }
        }
    }

    private Vector2 PlaceOf(BlockManager cell) => GameProcess.PlaceOf(cell._RowID, cell._ColumnID, _board.TotalRowCount, _board.TotalColumnCount).AsVector2();

    private static void Mark(Vector2 place, SceneObject parent)
    {
        var arrow = new SceneObject(parent.World, Arrow, parent) { LocalPosition = new Vector3(place, 0), Layer = Layers.Board };
        var sprite = arrow.Add<Sprite>();
        sprite.PictureName = Arrow;
        sprite.SortingOrder = 2;
    }
}
