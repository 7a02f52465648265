using System.Collections;

namespace Tundrelle.Game.Board.Gravity;

/// <summary>The cells along which candies fall, from the top, gaps included: a board column, or the way through a chain of teleports.</summary>
public sealed class FallPath(IEnumerable<BlockManager> cells, bool hasTeleports) : IReadOnlyList<BlockManager>
{
    private readonly BlockManager[] _cells = [.. cells];

    public bool HasTeleports { get; } = hasTeleports;

    public int Count => _cells.Length;

    public BlockManager this[int index] => _cells[index];

    /// <summary>-1 for a cell that is not on it.</summary>
    public int IndexOf(BlockManager cell) => Array.IndexOf(_cells, cell);

    /// <summary>Does a teleport lead from this position to the next?</summary>
    public bool JumpsAfter(int at) => HasTeleports && at >= 0 && at + 1 < Count && _cells[at].TeleportExit == _cells[at + 1];

    /// <summary>Does a fall from a position to a cell further down pass a teleport?</summary>
    public bool HasTeleportBetween(int start, BlockManager target)
    {
        for (int at = start; HasTeleports && _cells[at] != target; at++)
        {
            if (JumpsAfter(at))
                return true;
        }
        return false;
    }

    public IEnumerator<BlockManager> GetEnumerator() => _cells.AsEnumerable().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
