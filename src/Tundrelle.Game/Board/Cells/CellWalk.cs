using System.Collections;

namespace Tundrelle.Game.Board.Cells;

/// <summary>The cells of a board, row by row from the top. To walk them costs no memory.</summary>
public readonly struct CellWalk(List<List<BlockManager>> rows) : IEnumerable<BlockManager>
{
    public Enumerator GetEnumerator() => new(rows);

    IEnumerator<BlockManager> IEnumerable<BlockManager>.GetEnumerator() => rows.SelectMany(static row => row).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<BlockManager>)this).GetEnumerator();

    public struct Enumerator(List<List<BlockManager>> rows)
    {
        private int _row = 0;
        private int _column = -1;

        public readonly BlockManager Current => rows[_row][_column];

        public bool MoveNext()
        {
            _column++;
            while (_row < rows.Count && _column == rows[_row].Count)
                (_row, _column) = (_row + 1, 0);
            return _row < rows.Count;
        }
    }
}
