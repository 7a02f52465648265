using Tundrelle.Levels.Elements;

namespace Tundrelle.Levels;

/// <summary>Chooses the loading tip of each level of the map.</summary>
public static class LevelTips
{
    /// <summary>A level whose number is a multiple of this gets a general tip, unless it introduces an element.</summary>
    private const int GeneralEvery = 3;

    /// <summary>The tips that explain no element.</summary>
    private static readonly GeneralTip[] s_general =
    [
        new(1, 1), new(30, 2), new(23, 3), new(9, 4), new(18, 5),
        new(31, 5, static facts => !facts.IsTimed),
        new(36, 5, static facts => !facts.IsTimed),
        new(16, 9, static facts => facts.OrdersColor),
        new(19, 10), new(39, 12),
    ];

    /// <summary>What is new in the level comes first; otherwise its latest elements and the general tips take turns.</summary>
    public static int Of(int number, LevelFacts facts)
    {
        var explained = facts.Held.Where(static element => element.Tip > 0).ToList();
        var latest = explained.FindAll(element => element.FirstLevel == explained[0].FirstLevel);
        if (latest is [var first, ..] && first.FirstLevel == number)
            return first.Tip;
        var general = Array.FindAll(s_general, tip => tip.FirstLevel <= number && tip.Fits?.Invoke(facts) != false);
        if (Array.Find(general, tip => tip.FirstLevel == number) is { } fresh)
            return fresh.Tip;
        return latest.Count > 0 && number % GeneralEvery != 0
            ? latest[number / GeneralEvery % latest.Count].Tip
            : general[number / GeneralEvery % general.Length].Tip;
    }

    /// <param name="Fits">Whether the tip is true of a level; null when it is true of all.</param>
    private sealed record GeneralTip(int Tip, int FirstLevel, Predicate<LevelFacts>? Fits = null);
}
