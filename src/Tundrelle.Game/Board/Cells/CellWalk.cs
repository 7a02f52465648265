using System.Collections;

namespace Tundrelle.Game.Board.Cells;

/// <summary>The cells of a board, row by row from the top. A foreach over them allocates nothing.</summary>
public readonly struct CellWalk(BlockManager[] cells) : IEnumerable<BlockManager>
{
    public Enumerator GetEnumerator() => new(cells);

    IEnumerator<BlockManager> IEnumerable<BlockManager>.GetEnumerator() => cells.AsEnumerable().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => cells.GetEnumerator();

    public struct Enumerator(BlockManager[] cells)
    {
        private int _at = -1;

        public readonly BlockManager Current => cells[_at];

        public bool MoveNext() => ++_at < cells.Length;
    }
}
