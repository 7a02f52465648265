using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Play.Games;

/// <summary>Estimates the cells that a special would clear.</summary>
internal static class Reach
{
    /// <summary>Whether a tap fires the candy on the cell.</summary>
    public static bool CanFire(BlockManager cell)
        => cell._Candy?.Kind is CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Wrapped or CandyKind.Plus or CandyKind.FreezeBlast;

    public static IEnumerable<BlockManager> Of(GamePlay board, BlockManager cell) => Of(board, cell, cell._Candy?.Kind ?? CandyKind.Plain);

    /// <summary>The cells that a candy of that kind would clear if it stood there.</summary>
    public static IEnumerable<BlockManager> Of(GamePlay board, BlockManager cell, CandyKind kind) => kind switch
    {
        CandyKind.StripeUp => Area(board, 0, board.TotalRowCount - 1, cell._ColumnID, cell._ColumnID),
        CandyKind.StripeSide => Area(board, cell._RowID, cell._RowID, 0, board.TotalColumnCount - 1),
        CandyKind.Wrapped => Square(board, cell, 1),
        CandyKind.Plus => Cells(board, other => other._RowID == cell._RowID || other._ColumnID == cell._ColumnID),
        _ => [cell],
    };

    /// <summary>What two specials, or a colour bomb and a candy, do when they are swapped together.</summary>
    public static IEnumerable<BlockManager> OfPair(GamePlay board, BlockManager first, BlockManager second)
    {
        var (one, other) = (first._Candy!, second._Candy!);
        if (one.Kind == CandyKind.ColorBomb && other.Kind == CandyKind.ColorBomb)
            return board.Cells;
        if (one.Kind == CandyKind.ColorBomb || other.Kind == CandyKind.ColorBomb)
        {
            int color = one.Kind == CandyKind.ColorBomb ? other.Color : one.Color;
            return Cells(board, cell => cell._Candy?.Color == color);
        }
        if (one.Kind == CandyKind.Wrapped && other.Kind == CandyKind.Wrapped)
            return Square(board, second, 2);
        int width = one.Kind == CandyKind.Wrapped || other.Kind == CandyKind.Wrapped ? 1 : 0;
        return Cells(board, cell => Math.Abs(cell._RowID - second._RowID) <= width || Math.Abs(cell._ColumnID - second._ColumnID) <= width);
    }

    private static IEnumerable<BlockManager> Square(GamePlay board, BlockManager centre, int width)
        => Area(board, centre._RowID - width, centre._RowID + width, centre._ColumnID - width, centre._ColumnID + width);

    /// <summary>The cells from one row and column to another, as far as the board goes.</summary>
    private static IEnumerable<BlockManager> Area(GamePlay board, int top, int bottom, int left, int right)
    {
        for (int row = top; row <= bottom; row++)
        {
            for (int column = left; column <= right; column++)
            {
                if (board.CellAt(row, column) is { _BlockType.IsGap: false } cell)
                    yield return cell;
            }
        }
    }

    private static IEnumerable<BlockManager> Cells(GamePlay board, Func<BlockManager, bool> isReached)
        => board.Cells.Where(cell => !cell._BlockType.IsGap && isReached(cell));
}
