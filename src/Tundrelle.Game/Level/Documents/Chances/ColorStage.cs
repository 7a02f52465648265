using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Level.Documents;

/// <summary>The chances of the candy colours from one move of the level to another.</summary>
/// <param name="LastMove">The move with which the stage ends.</param>
/// <param name="Percents">One chance for each of the seven colours.</param>
public sealed record ColorStage(int LastMove, IReadOnlyList<int> Percents)
{
    /// <summary>Why new candies would match each other without end; null for sound shares.</summary>
    internal string? FindFault(LevelDocument level)
    {
        if (Percents.Max() > 100)
            return "a share is at most 100";
        var shares = Percents.Where(static percent => percent > 0).Select(static percent => (float)percent).ToList();
        // The colours that the level needs come in any case, and others may join until it has its number of colours.
        int colors = Enumerable.Range(1, Candy.Colors).Where(color => Percents[color - 1] != 0).Union(ColorPlan.NeededBy(level)).Count();
        int open = Math.Max(colors, level.Colors.OthersJoin ? level.Limits.Colors : 0) - shares.Count;
        float rest = 100 - shares.Sum();
        if (rest > 0)
            shares.AddRange(Enumerable.Repeat(rest / Math.Max(1, open), open));
        return shares.Count < LevelLimits.FewestColors || shares.Max() > shares.Sum() / 2 + 0.01f
            ? $"the board would never settle: at least {LevelLimits.FewestColors} colours need a share, and none more than half of all"
            : null;
    }
}
