using Tundrelle.Levels.Elements;

namespace Tundrelle.Levels;

/// <summary>
/// Chooses the loading tips of the map, level by level from the first one on. What is new comes first, then what matters most in the
/// level, then what was explained longest ago.
/// </summary>
public sealed class LevelTips
{
    /// <summary>A tip comes back after this many levels, unless the level introduces what it explains or can be ended by it.</summary>
    private const int Rest = 10;

    /// <summary>The weight of what can end a level. Other elements have less, and general tips the least.</summary>
    private const int Deadly = 2;
    private const int General = -1;

    /// <summary>The tips that explain no element.</summary>
    private static readonly Tip[] s_general =
    [
        new(1, 1), new(30, 2), new(23, 3), new(9, 4), new(18, 5),
        new(31, 5, Fits: static facts => !facts.IsTimed),
        new(36, 5, Fits: static facts => !facts.IsTimed),
        new(19, 10), new(39, 12),
        // Whoever does not let candies count double falls short of such an order.
        new(16, 9, Weight: 1, static facts => facts.OrdersColor),
    ];

    /// <summary>The level that showed each tip last.</summary>
    private readonly Dictionary<int, int> _shown = [];

    /// <summary>The level's tip. Call it for the levels in order.</summary>
    public int Next(int number, LevelFacts facts)
    {
        int next = facts.Held.Where(static element => element.Tip > 0).Select(static element => new Tip(element.Tip, element.FirstLevel, element.Danger))
            .Concat(s_general.Where(tip => tip.FirstLevel <= number && tip.Fits?.Invoke(facts) != false))
            .MinBy(tip => (tip.FirstLevel != number, tip.Weight < Deadly && number - LastOf(tip) < Rest, -tip.Weight, LastOf(tip)))!.Number;
        _shown[next] = number;
        return next;
    }

    private int LastOf(Tip tip) => _shown.GetValueOrDefault(tip.Number, -Rest);

    /// <param name="Fits">Whether the tip is true of a level; null when it is true of all.</param>
    private sealed record Tip(int Number, int FirstLevel, int Weight = General, Predicate<LevelFacts>? Fits = null);
}
