namespace Tundrelle.Game.Level.Documents;

/// <summary>Which colours new candies, yogurts and double counters take. Colours count from 1 to 7.</summary>
public sealed record ColorOdds
{
    private const int Unset = WeightedId.Unset;

    /// <summary>Empty in a level whose colours are all equally likely.</summary>
    public IReadOnlyList<ColorStage> Stages { get; init; } = [];

    /// <summary>The stage lists only some colours; random others are added until the level has its number of colours.</summary>
    public bool OthersJoin { get; init; }

    public IReadOnlyList<DoubleCounterColor> DoubleCounters { get; init; } = [];
    public IReadOnlyList<WeightedId> IceCreams { get; init; } = [];

    internal static ColorOdds Read(LevelSource source)
    {
        var odds = new ColorOdds
        {
            DoubleCounters = source.Group("ColorToDisplayDC") is { } doubles ? ReadDoubleCounters(doubles) : [],
            IceCreams = source.Group("IceCreamList") is { } iceCreams ? iceCreams.WeightedIds("ColorNo", "ColorProb", Unset, Candy.Colors) : [],
        };
        if (source.Group("ColorToDisplay") is not { } stages)
            return odds;
        return stages.Has("ColorNo") && stages.Has("ColorProb")
            ? odds with { Stages = [ReadOnlyStage(stages)], OthersJoin = true }
            : odds with { Stages = ReadStages(stages) };
    }

    /// <summary>Refuses shares with which the board would never settle.</summary>
    internal static void Check(LevelSource source, LevelDocument level)
    {
        if (level.Colors.Stages.Select(stage => stage.FindFault(level)).FirstOrDefault(static fault => fault is not null) is { } reason)
            throw source.Group("ColorToDisplay")!.Fault(level.Colors.OthersJoin ? "ColorProb" : "Probability", reason);
    }

    internal void Write(LevelTarget target)
    {
        if (Stages.Count > 0)
            WriteStages(target.Group("ColorToDisplay"));
        if (DoubleCounters.Count > 0)
        {
            var doubles = target.Group("ColorToDisplayDC");
            doubles.List("ColorNoDC", DoubleCounters.Select(color => color.Color));
            doubles.List("ColorProbDC", DoubleCounters.Select(color => color.Percent));
            doubles.List("ColorCountDC", DoubleCounters.Select(color => color.Count));
        }
        if (IceCreams.Count > 0)
            target.Group("IceCreamList").WeightedIds("ColorNo", "ColorProb", IceCreams);
    }

    private static IReadOnlyList<DoubleCounterColor> ReadDoubleCounters(LevelSource doubles)
    {
        var colors = doubles.RequiredNumbers("ColorNoDC", 1, Candy.Colors);
        var percents = doubles.Partner("ColorNoDC", colors.Count, "ColorProbDC", doubles.RequiredNumbers("ColorProbDC"));
        var counts = doubles.Partner("ColorNoDC", colors.Count, "ColorCountDC", doubles.RequiredNumbers("ColorCountDC"));
        return [.. colors.Select((color, i) => new DoubleCounterColor(color, percents[i], counts[i]))];
    }

    private static ColorStage ReadOnlyStage(LevelSource stages)
    {
        int[] percents = new int[Candy.Colors];
        foreach (var color in stages.WeightedColors("ColorNo", "ColorProb"))
            percents[color.Id - 1] = (int)color.Percent;
        return new(0, percents);
    }

    private static IReadOnlyList<ColorStage> ReadStages(LevelSource stages)
    {
        int[][] percents = [.. stages.GroupsBelow("Probability").Select(stage => stage.OwnNumbers(Unset, 100))];
        if (percents.Length == 0)
            return [];
        var lastMoves = stages.RequiredNumbers("ProbCount", 0);
        if (percents.Length != lastMoves.Count || percents.Any(stage => stage.Length != Candy.Colors))
            throw stages.Fault("Probability", $"one list of {Candy.Colors} chances is needed for each of the {lastMoves.Count} items of ProbCount");
        return [.. lastMoves.Zip(percents, (lastMove, stage) => new ColorStage(lastMove, stage))];
    }

    private void WriteStages(LevelTarget stages)
    {
        if (OthersJoin)
        {
            int[] colors = [.. Enumerable.Range(1, Candy.Colors).Where(color => Stages[0].Percents[color - 1] != 0)];
            stages.List("ColorNo", colors);
            stages.List("ColorProb", colors.Select(color => Stages[0].Percents[color - 1]));
            return;
        }
        stages.List("ProbCount", Stages.Select(stage => stage.LastMove));
        foreach (var stage in Stages)
            stages.List("Probability", stage.Percents);
    }
}
