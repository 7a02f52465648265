namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>
/// The moves after which a boss attacks. All entries but the last are move numbers; the last one is an interval, which
/// applies once they are past. An attack that was missed is not made up for.
/// </summary>
public sealed class AttackSchedule(IEnumerable<int> entries)
{
    private readonly List<int> _intervals = [.. entries];

    public long State => _intervals.Count == 0 ? 0 : _intervals.Count << 12 ^ _intervals[0];

    /// <param name="move">The number of the move, from 1.</param>
    public bool IsDue(int move)
    {
        if (_intervals is [] or [0, ..])
            return false;
        for (int i = 0; i < _intervals.Count - 1; i++)
        {
            if (_intervals[i] >= move)
                return _intervals[i] == move;
        }
        return _intervals[^1] is var interval and not 0 && move % interval == 0;
    }

    /// <summary>The boss has attacked after this move: that uses up the next move number.</summary>
    public void Use(int move)
    {
        while (_intervals is [> 0 and var first, _, ..] && first < move)
            _intervals.RemoveAt(0);
        if (_intervals is [not 0, _, ..])
            _intervals.RemoveAt(0);
    }

    /// <summary>Replaces the next attack by one that comes some moves after this one.</summary>
    public void SetNext(int move, int movesAhead)
    {
        Use(move);
        _intervals.Insert(0, move + movesAhead);
    }
}
