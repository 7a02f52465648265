namespace Tundrelle.Game.Level.Documents;

/// <summary>One boss: how often it attacks, with what, and what it takes to beat it.</summary>
public sealed record Boss
{
    /// <summary>The moves after which it attacks; the last one is an interval. A first entry of 0 means never, -1 after every move.</summary>
    public IReadOnlyList<int> AttackIntervals { get; init; } = [];

    public int? Health { get; init; }
    public IReadOnlyList<WeightedId> Attacks { get; init; } = [];

    /// <summary>The colours whose candies hurt the boss, with a value each.</summary>
    public IReadOnlyList<WeightedId> Colors { get; init; } = [];

    internal static Boss Read(LevelSource source, in BossNames names) => new()
    {
        AttackIntervals = source.Numbers(names.Interval, -1),
        Health = source.Number(names.Health, -1),
        Attacks = source.WeightedIds(names.Attacks, names.Attacks + "Prob", 0, names.LastAttack),
        Colors = source.Group(names.Colors) is { } colors ? colors.WeightedColors(names.ColorNo, names.ColorPercent) : [],
    };

    internal void Write(LevelTarget target, in BossNames names)
    {
        target.List(names.Interval, AttackIntervals);
        target.Number(names.Health, Health);
        if (Colors.Count > 0)
            target.Group(names.Colors).WeightedColors(names.ColorNo, names.ColorPercent, Colors);
        target.WeightedIds(names.Attacks, names.Attacks + "Prob", Attacks);
    }
}

/// <summary>The elements that hold one boss.</summary>
internal readonly record struct BossNames(
    string Interval, string Health, string Attacks, int LastAttack, string Colors, string ColorNo, string ColorPercent)
{
    public static readonly BossNames Mole = new(
        "BossAttackInterval", "bossHealthCount", "bossAttacksList", 29, "ColorToDisplayForBoss", "ColorNoForBoss", "ColorProbForBoss");

    public static readonly BossNames Yeti = new(
        "BossAttackInterval2", "bossHealthCount2", "boss2AttacksList", 3, "ColorToDisplayForBoss2", "ColorNoForBoss2", "ColorProbForBoss2");
}
