using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

/// <summary>One value of a level: how to read it and how to replace it.</summary>
public sealed record LevelValue<T>(Func<LevelDocument, T> Get, Func<LevelDocument, T, LevelDocument> Set)
{
    /// <summary>A value inside this one.</summary>
    public LevelValue<TInner> Then<TInner>(Func<T, TInner> get, Func<T, TInner, T> set)
        => new(level => get(Get(level)), (level, inner) => Set(level, set(Get(level), inner)));

    /// <summary>Sets the value to that of the empty level.</summary>
    public LevelDocument Clear(LevelDocument level) => Set(level, Get(LevelDraft.Empty));

    /// <summary>Takes the value out of a level that has no use for it. What the loaded file held without use stays as it was.</summary>
    public LevelDocument LeaveOutUnless(Func<LevelDocument, bool> isUsed, LevelDocument level, LevelDocument original)
        => isUsed(level) ? level : isUsed(original) ? Clear(level) : Set(level, Get(original));
}

/// <summary>The groups of a level's values, from which <see cref="LevelValue{T}.Then"/> reaches the single ones.</summary>
public static class LevelValue
{
    public static LevelValue<LevelObjectives> Objectives { get; } = new(static level => level.Objectives, static (level, value) => level with { Objectives = value });

    public static LevelValue<Prizes> Prizes { get; } = new(static level => level.Prizes, static (level, value) => level with { Prizes = value });

    public static LevelValue<ColorOdds> Colors { get; } = new(static level => level.Colors, static (level, value) => level with { Colors = value });

    public static LevelValue<CandyCounters> Counters { get; } = new(static level => level.Counters, static (level, value) => level with { Counters = value });

    public static LevelValue<Diamonds> Diamonds { get; } = new(static level => level.Diamonds, static (level, value) => level with { Diamonds = value });

    public static LevelValue<BossRules> Bosses { get; } = new(static level => level.Bosses, static (level, value) => level with { Bosses = value });

    public static LevelValue<Boss> Mole { get; } = Bosses.Then(static bosses => bosses.Mole, static (bosses, value) => bosses with { Mole = value });

    public static LevelValue<Boss> Yeti { get; } = Bosses.Then(static bosses => bosses.Yeti, static (bosses, value) => bosses with { Yeti = value });
}
