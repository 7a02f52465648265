namespace Tundrelle.Game.Level.Documents;

/// <summary>Which colours new candies, yogurts and double counters take. Colours count from 1 to 7.</summary>
public sealed record ColourOdds
{
    public const int Colours = 7;

    private const int Unset = WeightedId.Unset;

    /// <summary>Empty in a level whose colours are all equally likely.</summary>
    public IReadOnlyList<ColourStage> Stages { get; init; } = [];

    /// <summary>The stage only names some of the colours: random others join until the level has its number of colours.</summary>
    public bool OthersJoin { get; init; }

    public IReadOnlyList<DoubleCounterColour> DoubleCounters { get; init; } = [];
    public IReadOnlyList<WeightedId> IceCreams { get; init; } = [];

    internal static ColourOdds Read(LevelSource source)
    {
        var odds = new ColourOdds
        {
            DoubleCounters = source.Group("ColorToDisplayDC") is { } doubles ? ReadDoubleCounters(doubles) : [],
            IceCreams = source.Group("IceCreamList") is { } iceCreams ? iceCreams.WeightedIds("ColorNo", "ColorProb", Unset, Colours) : [],
        };
        if (source.Group("ColorToDisplay") is not { } stages)
            return odds;
        return stages.Has("ColorNo") && stages.Has("ColorProb")
            ? odds with { Stages = [ReadOnlyStage(stages)], OthersJoin = true }
            : odds with { Stages = ReadStages(stages) };
    }

    internal void Write(LevelTarget target)
    {
        if (Stages.Count > 0)
            WriteStages(target.Group("ColorToDisplay"));
        if (DoubleCounters.Count > 0)
        {
            var doubles = target.Group("ColorToDisplayDC");
            doubles.List("ColorNoDC", DoubleCounters.Select(colour => colour.Colour));
            doubles.List("ColorProbDC", DoubleCounters.Select(colour => colour.Percent));
            doubles.List("ColorCountDC", DoubleCounters.Select(colour => colour.Count));
        }
        if (IceCreams.Count > 0)
            target.Group("IceCreamList").WeightedIds("ColorNo", "ColorProb", IceCreams);
    }

    private static IReadOnlyList<DoubleCounterColour> ReadDoubleCounters(LevelSource doubles)
    {
        var colours = doubles.RequiredNumbers("ColorNoDC", 1, Colours);
        var percents = doubles.Partner("ColorNoDC", colours.Count, "ColorProbDC", doubles.RequiredNumbers("ColorProbDC"));
        var counts = doubles.Partner("ColorNoDC", colours.Count, "ColorCountDC", doubles.RequiredNumbers("ColorCountDC"));
        return [.. colours.Select((colour, i) => new DoubleCounterColour(colour, percents[i], counts[i]))];
    }

    private static ColourStage ReadOnlyStage(LevelSource stages)
    {
        int[] percents = new int[Colours];
        foreach (var colour in stages.WeightedColours("ColorNo", "ColorProb"))
            percents[colour.Id - 1] = (int)colour.Percent;
        return new(0, percents);
    }

    private static IReadOnlyList<ColourStage> ReadStages(LevelSource stages)
    {
        int[][] percents = [.. stages.GroupsBelow("Probability").Select(stage => stage.OwnNumbers(Unset, 100))];
        if (percents.Length == 0)
            return [];
        var lastMoves = stages.RequiredNumbers("ProbCount", 0);
        if (percents.Length != lastMoves.Count || percents.Any(stage => stage.Length != Colours))
            throw stages.Fault("Probability", $"one list of {Colours} chances is needed for each of the {lastMoves.Count} items of ProbCount");
        return [.. lastMoves.Zip(percents, (lastMove, stage) => new ColourStage(lastMove, stage))];
    }

    private void WriteStages(LevelTarget stages)
    {
        if (OthersJoin)
        {
            int[] colours = [.. Enumerable.Range(1, Colours).Where(colour => Stages[0].Percents[colour - 1] != 0)];
            stages.List("ColorNo", colours);
            stages.List("ColorProb", colours.Select(colour => Stages[0].Percents[colour - 1]));
            return;
        }
        stages.List("ProbCount", Stages.Select(stage => stage.LastMove));
        foreach (var stage in Stages)
            stages.List("Probability", stage.Percents);
    }
}
