namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>
/// The moves after which a boss attacks. All entries but the last are move numbers; the last one is an interval, which
/// applies once they are past. An attack that was missed is not made up for.
/// </summary>
public sealed class AttackSchedule(IEnumerable<int> entries)
{
    private readonly List<int> bossAttackInterval = [.. entries];

    public long State => bossAttackInterval.Count == 0 ? 0 : bossAttackInterval.Count << 12 ^ bossAttackInterval[0];

    /// <param name="move">The number of the move, from 1.</param>
    public bool IsDue(int move)
    {
        if (bossAttackInterval is [] or [0, ..])
            return false;
        for (int i = 0; i < bossAttackInterval.Count - 1; i++)
        {
            if (bossAttackInterval[i] >= move)
                return bossAttackInterval[i] == move;
        }
        return bossAttackInterval[^1] is var interval and not 0 && move % interval == 0;
    }

    /// <summary>The boss has attacked after this move: that uses up the next move number.</summary>
    public void Use(int move)
    {
        while (bossAttackInterval is [> 0 and var first, _, ..] && first < move)
            bossAttackInterval.RemoveAt(0);
        if (bossAttackInterval is [not 0, _, ..])
            bossAttackInterval.RemoveAt(0);
    }

    /// <summary>Replaces the next attack by one that comes some moves after this one.</summary>
    public void SetNext(int move, int movesAhead)
    {
        Use(move);
        bossAttackInterval.Insert(0, move + movesAhead);
    }
}
