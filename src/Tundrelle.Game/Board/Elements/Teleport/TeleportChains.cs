using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Teleport;

/// <summary>Joins the teleports of a level into chains: an exit feeds the next teleport cell below it, if that is an entry.</summary>
internal sealed class TeleportChains(LevelDocument level)
{
    private const int Up = -1;
    private const int Down = 1;

    /// <summary>Entry, exit, entry, exit; a last cell without a partner is left out.</summary>
    private readonly List<CellPosition> _ends = [.. level.Teleports.Take(level.Teleports.Count / 2 * 2)];

    /// <summary>The entry of a teleport whose candies would fall back into it, if there is one.</summary>
    public CellPosition? FindRing()
    {
        for (int i = 0; i < _ends.Count; i++)
        {
            if (Grow(i) is null)
                return _ends[i - i % 2];
        }
        return null;
    }

    /// <summary>The longest chain through each teleport, shortest first. Rings are left out.</summary>
    public List<List<CellPosition>> Join()
    {
        var chains = Enumerable.Range(0, _ends.Count).Select(Grow).OfType<List<CellPosition>>().OrderBy(static chain => chain.Count).ToList();
        return [.. chains.Where((chain, i) => !chains.Skip(i + 1).Any(other => other.Intersect(chain).Any()))];
    }

    /// <summary>All cells along which candies fall through a chain, from the top.</summary>
    public IEnumerable<CellPosition> PathOf(List<CellPosition> chain)
    {
        var path = FreeCells(chain[0], Up).Reverse().ToList();
        for (int i = 0; i < chain.Count; i += 2)
            path.AddRange([chain[i], chain[i + 1], .. FreeCells(chain[i + 1], Down)]);
        return path;
    }

    /// <summary>The chain upwards from an entry or downwards from an exit; null when it comes back to one of its cells.</summary>
    private List<CellPosition>? Grow(int start)
    {
        int step = start % 2 == 0 ? Up : Down;
        var chain = new List<CellPosition>();
        for (int end = start; end >= 0; end = Neighbour(end, step))
        {
            chain.InsertRange(step == Up ? 0 : chain.Count, _ends.GetRange(end - end % 2, 2));
            if (chain.Distinct().Count() < chain.Count)
                return null;
        }
        return chain;
    }

    /// <summary>The far end of the teleport that joins this end in its column, or -1.</summary>
    private int Neighbour(int end, int step)
    {
        var cell = _ends[end];
        int found = _ends.IndexOf(cell with { Row = cell.Row + step * (FreeCells(cell, step).Count() + 1) });
        return found >= 0 && found % 2 != end % 2 ? found + step : -1;
    }

    /// <summary>The cells above or below one, up to the next teleport or the edge of the board.</summary>
    private IEnumerable<CellPosition> FreeCells(CellPosition cell, int step)
    {
        for (int row = cell.Row + step; row >= 0 && row < level.Grid.Rows && !_ends.Contains(cell with { Row = row }); row += step)
            yield return cell with { Row = row };
    }
}
