using System.Runtime.CompilerServices;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Cells;

/// <summary>A set of cells of one board, as one bit for each. It keeps no order.</summary>
public sealed class CellSet
{
    private Rows _rows;

    public bool IsEmpty => !((ReadOnlySpan<uint>)_rows).ContainsAnyExcept(0u);

    /// <returns>False if the set had the cell already.</returns>
    public bool Add(BlockManager cell)
    {
        bool isNew = !Contains(cell);
        _rows[cell._RowID] |= 1u << cell._ColumnID;
        return isNew;
    }

    public bool Contains(BlockManager cell) => (_rows[cell._RowID] & 1u << cell._ColumnID) != 0;

    public void Clear() => _rows = default;

    [InlineArray(LevelGrid.MaxSide)]
    private struct Rows
    {
        private uint _columns;
    }
}
