using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

/// <summary>What a save fills in for every level: an objective, the counters that its candies need, and the counts of layers.</summary>
internal static class SaveDefaults
{
    public const int UsualScore = 1000;

    private const int UsualCount = 5;
    private const int Tray = 48;
    private const int FirstWafer = 53;
    private const int LastWafer = 58;
    private const int WaferLayers = 3;

    private static readonly Counter[] s_counters =
    [
        One(CounterNeed.Bomb, static c => c.Bomb, static (c, n) => c with { Bomb = n }, usual: 9),
        One(CounterNeed.NegativeBug, static c => c.NegativeBugMoves, static (c, n) => c with { NegativeBugMoves = n }, usual: 1),
        One(CounterNeed.Rock, static c => c.Rock, static (c, n) => c with { Rock = n }),
        One(CounterNeed.AddedTime, static c => c.AddedTime, static (c, n) => c with { AddedTime = n }),
        One(CounterNeed.AddedMoves, static c => c.AddedMoves, static (c, n) => c with { AddedMoves = n }),
        new(CounterNeed.ColorBlast, static c => c.ColorBlasts, static c => c with { ColorBlasts = [UsualCount] }),
        new(CounterNeed.Jar, static c => c.Jars, static c => c with { Jars = [UsualCount] }),
        new(CounterNeed.CounterObject, static c => c.CounterObjects, static c => c with { CounterObjects = [UsualCount] }),
        new(CounterNeed.BigCounterObject, static c => c.BigCounterObjects, static c => c with { BigCounterObjects = [UsualCount] }),
        new(CounterNeed.Filler, static c => c.IceCreamFillers, static c => c with { IceCreamFillers = [UsualCount] }),
        new(CounterNeed.PartyPack, static c => c.PartyPacks, static c => c with { PartyPacks = [UsualCount] }),
    ];

    private sealed record Counter(CounterNeed Need, Func<CandyCounters, IReadOnlyList<int>> Get, Func<CandyCounters, CandyCounters> Fill);

    public static LevelDocument Apply(LevelDocument level, LevelDraft draft)
    {
        foreach (var (need, get, fill) in s_counters)
        {
            bool isAsLoaded = need.IsIn(draft.Original) && !draft.IsEdited(some => get(some.Counters));
            if (need.IsIn(level) && get(level.Counters) is [] or [0] && !isAsLoaded)
                level = level with { Counters = fill(level.Counters) };
        }
        if (level.Diamonds.OnBoard is [[0]] && draft.IsEdited(static some => some.Diamonds.OnBoard))
            level = level with { Diamonds = level.Diamonds with { OnBoard = [] } };
        var goals = WithScore(level.Objectives, draft);
        bool areLayersAsLoaded = goals.Set.SetEquals(draft.Original.Objectives.Set) && !draft.IsEdited(static some => some.Grid.Cells);
        return level with { Objectives = areLayersAsLoaded ? goals : CountLayers(goals, level.Grid) };
    }

    /// <summary>Drops the targets of objectives that are not set, unless the loaded file had them so.</summary>
    public static LevelDocument LeaveOutUnusedTargets(LevelDocument level, LevelDocument original)
    {
        var (goals, bosses) = (level.Objectives, level.Bosses);
        return level with
        {
            Objectives = goals with
            {
                TargetScore = IfUsed(Objective.Score, static some => some.Objectives.TargetScore),
                SpecialObjects = IfUsed(Objective.SpecialObject, static some => some.Objectives.SpecialObjects),
                JellyLayers = IfUsed(Objective.Jelly, static some => some.Objectives.JellyLayers),
                StoneLayers = IfUsed(Objective.Stone, static some => some.Objectives.StoneLayers),
                Flowers = IfUsed(Objective.Flower, static some => some.Objectives.Flowers),
            },
            Bosses = bosses with
            {
                Mole = bosses.Mole with { Health = IfUsed(Objective.FirstBoss, static some => some.Bosses.Mole.Health) },
                Yeti = bosses.Yeti with { Health = IfUsed(Objective.SecondBoss, static some => some.Bosses.Yeti.Health) },
            },
        };

        int? IfUsed(Objective objective, Func<LevelDocument, int?> target)
            => goals.Has(objective) ? target(level) : original.Objectives.Has(objective) ? null : target(original);
    }

    private static LevelObjectives WithScore(LevelObjectives goals, LevelDraft draft)
    {
        bool isAsLoaded = draft.Source is not null && !draft.IsEdited(static some => some.Objectives);
        if (isAsLoaded || goals.Set.Any(static objective => objective != Objective.Score))
            return goals;
        return goals.Adding(Objective.Score) with { TargetScore = goals.TargetScore is > 0 ? goals.TargetScore : UsualScore };
    }

    private static LevelObjectives CountLayers(LevelObjectives goals, LevelGrid grid)
    {
        return goals with
        {
            JellyLayers = Count(Objective.Jelly) ?? goals.JellyLayers,
            StoneLayers = Count(Objective.Stone) ?? goals.StoneLayers,
            Flowers = Count(Objective.Flower) ?? goals.Flowers,
        };

        int? Count(Objective objective) => goals.Has(objective) ? LayersOf(objective, grid) : null;
    }

    /// <summary>The layers of jelly, of walnuts or of trays on the board.</summary>
    internal static int LayersOf(Objective objective, LevelGrid grid) => grid.Cells.Sum(row => row.Sum(cell => objective switch
    {
        Objective.Jelly => JellyOf(cell.Code),
        Objective.Stone => cell.Code.Value is >= FirstWafer and <= LastWafer ? WaferLayers : cell.Code.StoneLayers,
        _ => cell.Code == Tray ? 1 : 0,
    }));

    /// <summary>Includes the jelly under jam and wafers, which their codes do not show.</summary>
    private static int JellyOf(CellCode code) => code.Value switch
    {
        18 or 36 or 53 or 56 => 2,
        19 or 37 or 54 or 57 => 1,
        _ => code.JellyLayers,
    };

    private static Counter One(CounterNeed need, Func<CandyCounters, int?> get, Func<CandyCounters, int, CandyCounters> set, int usual = UsualCount)
        => new(need, counters => get(counters) is { } count ? [count] : [], counters => set(counters, usual));
}
