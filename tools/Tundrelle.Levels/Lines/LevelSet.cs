namespace Tundrelle.Levels.Lines;

/// <summary>The levels of one bundle in their order, with the curve of their difficulties.</summary>
public sealed record LevelSet(string Name, IReadOnlyList<Slot> Slots)
{
    public const int LevelsPerEpisode = 20;

    /// <summary>Ends the name of a hard level's special variant.</summary>
    public const string SpecialSuffix = "_SPL";

    private const int Episodes = 251;
    private const int ThemeLevels = 30;
    private const int ThemeOpensAfter = 10;

    /// <summary>The places of an episode's two hard levels, taken in turn.</summary>
    private static readonly int[] s_firstHard = [12, 10, 8, 11, 9];
    private static readonly int[] s_secondHard = [18, 19, 19, 20];

    /// <summary>The hard levels of the last episode; the last one ends the road.</summary>
    private static readonly (int First, int Second) s_ending = (17, 20);

    /// <summary>The map's levels with a lesson; <c>check</c> compares them with the table of lessons.</summary>
    public static IReadOnlyList<int> LessonLevels { get; } =
    [
        1, 2, 3, 4, 7, 9, 10, 16, 18, 21, 22, 27, 41, 51, 81, 82, 121, 161, 241, 301, 381, 441, 501, 581, 681, 741, 801, 881, 1021, 1101, 1221, 1401,
        1601, 1761, 1921, 2121, 2301, 2501, 2821, 3261, 3861,
    ];

    public static LevelSet Normal { get; } = new("normal", [.. Enumerable.Range(1, Episodes * LevelsPerEpisode).Select(MapSlot)]);

    public static LevelSet Event { get; } = new("event", [.. EventSet.All.SelectMany(static set => set.Slots(isRepeat: false).Concat(set.Slots(isRepeat: true)))]);

    public static LevelSet Theme { get; } = new("theme", [.. Enumerable.Range(1, ThemeLevels).Select(ThemeSlot)]);

    public static IReadOnlyList<LevelSet> All { get; } = [Normal, Event, Theme];

    /// <summary>The name of its bundle, and of the folder of its hand-made levels.</summary>
    public string Bundle => $"level-{Name}";

    private static Slot MapSlot(int number) => new($"{number}", number, number, OnCurve(number));

    private static Slot ThemeSlot(int number)
        => new($"{number}_THM_1", number, ThemeOpensAfter, number % 5 == 0 ? Difficulty.MediumPlus : number % 5 < 3 ? Difficulty.EasyMedium : Difficulty.Medium);

    /// <summary>An episode rises twice to a hard level, at places that shift from one episode to the next, and eases after each.</summary>
    private static Difficulty OnCurve(int number)
    {
        if (LessonLevels.Contains(number))
            return Difficulty.Easy;
        var (episode, index) = Math.DivRem(number - 1, LevelsPerEpisode);
        if (episode == 0)
            return number < 12 ? Difficulty.EasyMedium : Difficulty.Medium;
        var (firstHard, secondHard) = episode == Episodes - 1 ? s_ending : (s_firstHard[episode % s_firstHard.Length], s_secondHard[episode % s_secondHard.Length]);
        int place = index + 1;
        if (place == firstHard || place == secondHard)
            return Difficulty.Hard;
        if (place <= 2 || place == firstHard + 1 || place > secondHard)
            return Difficulty.EasyMedium;
        int toHard = (place < firstHard ? firstHard : secondHard) - place;
        return toHard is 2 or 3 ? Difficulty.MediumPlus : Difficulty.Medium;
    }
}
