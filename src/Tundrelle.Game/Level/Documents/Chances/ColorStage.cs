namespace Tundrelle.Game.Level.Documents;

/// <summary>The chances of the candy colours from one move of the level to another.</summary>
/// <param name="LastMove">The move with which the stage ends.</param>
/// <param name="Percents">One chance for each of the seven colours.</param>
public sealed record ColorStage(int LastMove, IReadOnlyList<int> Percents)
{
    /// <summary>Why new candies would match each other without end; null for sound shares.</summary>
    /// <param name="levelColors">The number of colours up to which unnamed ones join; 0 when none do.</param>
    internal string? FindFault(int levelColors)
    {
        if (Percents.Max() > 100)
            return "a share is at most 100";
        var shares = Percents.Where(static percent => percent > 0).Select(static percent => (float)percent).ToList();
        int open = Percents.Count(static percent => percent < 0) + Math.Max(0, levelColors - Percents.Count(static percent => percent != 0));
        float rest = 100 - shares.Sum();
        if (rest > 0)
            shares.AddRange(Enumerable.Repeat(rest / Math.Max(1, open), open));
        return shares.Count < LevelLimits.FewestColors || shares.Max() > shares.Sum() / 2 + 0.01f
            ? $"the board would never settle: at least {LevelLimits.FewestColors} colours need a share, and none more than half of all"
            : null;
    }
}
