using Tundrelle.Game.Board;

namespace Tundrelle.Game.Tutorials.Scripts;

/// <summary>One line of the table of lessons.</summary>
public sealed record LessonEntry(string Script)
{
    public int Line { get; init; }

    /// <summary>The lesson's level, or 0 if it has a board of its own. With <see cref="OnAnyFlowerLevel"/> the level on which it is tested.</summary>
    public int Level { get; init; }

    /// <summary>The lesson belongs to every level that offers the cookie-breaker power and has an uncovered flower.</summary>
    public bool OnAnyFlowerLevel { get; init; }

    /// <summary>The lesson is left out when all these preferences are set.</summary>
    public IReadOnlyList<string> Unless { get; init; } = [];

    /// <summary>The preference that is set when the lesson ends, and that keeps it from showing again.</summary>
    public string? Once { get; init; }

    /// <summary>The window that opens first, as long as the preference <see cref="StoryKey"/> is not set.</summary>
    public string? Story { get; init; }

    public string StoryKey { get; init; } = "";

    /// <summary>The lesson belongs to this level, whether or not the player still needs it.</summary>
    public bool BelongsTo(int level, GamePlay board) => OnAnyFlowerLevel
        ? !IsSet(Once) && board.Session.isCookieKidLevel && board.Cells.Any(IsOpenFlower)
        : level == Level;

    public bool IsKnown => IsSet(Once) || Unless.Count > 0 && Unless.All(IsSet);

    public bool IsStoryDue => Story is not null && !IsSet(StoryKey);

    private static bool IsSet(string? key) => key is not null && World.Current.Preferences.GetInt(key) != 0;

    private static bool IsOpenFlower(BlockManager cell) => cell is { _BlockType.IsPlayable: true, _Candy.Kind: CandyKind.Flower };
}

/// <summary>Which level has which lesson: content/lessons/LessonLevels.xml.</summary>
internal sealed record LessonTable(string File, IReadOnlyList<LessonEntry> Entries)
{
    /// <exception cref="LessonException" />
    public static LessonTable Load(GameContent content) => content.Files.Parsed("LessonLevels", Read) ?? new LessonTable("", []);

    private static LessonTable Read(string text, string file)
        => new(file, [.. Attributes.Parse(text, file).Elements().Select(line => ReadEntry(new Attributes(line, file)))]);

    private static LessonEntry ReadEntry(Attributes given)
    {
        var entry = new LessonEntry(given.Text("script") ?? throw given.Fault("the line names no script"))
        {
            Line = given.Line,
            Level = (int)(given.Number("level") ?? 0),
            OnAnyFlowerLevel = given.Flag("onAnyFlowerLevel") ?? false,
            Unless = given.Words("unless"),
            Once = given.Text("once"),
            Story = given.Text("story"),
            StoryKey = given.Text("storyKey") ?? "",
        };
        given.RefuseOthers();
        return entry is { Story: not null, StoryKey: "" } ? throw given.Fault("a story needs its storyKey") : entry;
    }
}
