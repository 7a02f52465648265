using Tundrelle.Levels.Elements;

namespace Tundrelle.Play.Making;

/// <summary>What a player sets out to do. Goals of one kind are met by the same plan.</summary>
[Flags]
internal enum TaskKinds
{
    None = 0,

    /// <summary>Clear the jelly from the floor.</summary>
    Floor = 1,

    /// <summary>Break what lies over the candies or stands between them.</summary>
    Walls = 1 << 1,

    /// <summary>Hit certain pieces until they open.</summary>
    Pieces = 1 << 2,

    /// <summary>Fill what collects candies, pretzels or drops.</summary>
    Feed = 1 << 3,

    /// <summary>Match things in their own colour or with their like.</summary>
    Match = 1 << 4,

    /// <summary>Bring something down, or catch what walks.</summary>
    Bring = 1 << 5,

    /// <summary>Gather candies of a colour.</summary>
    Gather = 1 << 6,

    /// <summary>Make specials and fire them, alone or in pairs.</summary>
    Specials = 1 << 7,

    /// <summary>Stop what spreads.</summary>
    Spread = 1 << 8,

    /// <summary>Fight a boss.</summary>
    Boss = 1 << 9,

    /// <summary>Score points.</summary>
    Score = 1 << 10,

    /// <summary>Beat the clock, whatever else is asked for.</summary>
    Clock = 1 << 11,
}

/// <summary>Reads the tasks of levels from their goals.</summary>
internal static class Tasks
{
    public static IReadOnlyList<TaskKinds> All { get; } = [.. Enum.GetValues<TaskKinds>().Where(static kind => kind != TaskKinds.None)];

    /// <summary>The marks of the goals, as the table of elements has them.</summary>
    private static readonly Dictionary<string, TaskKinds> s_byGoal = Table(
        (TaskKinds.Floor, "G1"),
        (TaskKinds.Walls, "G3 O21 O34 O42"),
        (TaskKinds.Pieces, "G4 O23 O24 O25 O27 O28 O29 O39"),
        (TaskKinds.Feed, "G6 O22 O26 O33 O43 O48"),
        (TaskKinds.Match, "G7 O30 O31 O32 O46"),
        (TaskKinds.Bring, "G5 O40 O45 O47"),
        (TaskKinds.Gather, "candy"),
        (TaskKinds.Specials, "O7 O8 O9 O11 O12 O14 O17 O18 O19"),
        (TaskKinds.Spread, "O49"),
        (TaskKinds.Boss, "G8 G9 G10"),
        (TaskKinds.Score, "G0"));

    public static TaskKinds Of(LevelFacts facts) => facts.Goal.Split(' ').Aggregate(facts.IsTimed ? TaskKinds.Clock : TaskKinds.None,
        static (tasks, goal) => tasks | s_byGoal.GetValueOrDefault(goal));

    public static IEnumerable<TaskKinds> Each(this TaskKinds tasks) => All.Where(kind => tasks.HasFlag(kind));

    private static Dictionary<string, TaskKinds> Table(params (TaskKinds Kind, string Goals)[] rows)
        => rows.SelectMany(static row => row.Goals.Split(' ').Select(goal => (goal, row.Kind))).ToDictionary();
}
