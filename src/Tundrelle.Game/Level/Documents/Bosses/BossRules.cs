namespace Tundrelle.Game.Level.Documents;

/// <summary>The bosses of a level and the rockets that help against them.</summary>
public sealed record BossRules
{
    public Boss Mole { get; init; } = new();
    public Boss Yeti { get; init; } = new();

    /// <summary>The moves between two jumps of each small yeti; empty when the level has none.</summary>
    public IReadOnlyList<int> SmallYetiMoves { get; init; } = [];
    public float? YetiHealthToReduce { get; init; }

    public int? SmallRocketHealth { get; init; }
    public int? LargeRocketHealth { get; init; }

    /// <summary>The attacks of whichever boss fights: the mole's list, or else the yeti's.</summary>
    public IReadOnlyList<WeightedId> Attacks => Mole.Attacks.Count > 0 ? Mole.Attacks : Yeti.Attacks;

    /// <summary>The colours that hurt whichever boss fights: the yeti's list, or else the mole's.</summary>
    public IReadOnlyList<WeightedId> Colors => Yeti.Colors.Count > 0 ? Yeti.Colors : Mole.Colors;

    internal static BossRules Read(LevelSource source) => new()
    {
        Mole = Boss.Read(source, BossNames.Mole),
        Yeti = Boss.Read(source, BossNames.Yeti),
        SmallYetiMoves = source.Numbers("smallYetiMoveCount", 1),
        YetiHealthToReduce = source.Fraction("yetiHealthToReduce"),
        SmallRocketHealth = source.Number("rocket2x2Health", 0),
        LargeRocketHealth = source.Number("rocket3x3Health", 0),
    };

    internal void Write(LevelTarget target)
    {
        Mole.Write(target, BossNames.Mole);
        Yeti.Write(target, BossNames.Yeti);
        target.Number("rocket2x2Health", SmallRocketHealth);
        target.Number("rocket3x3Health", LargeRocketHealth);
        target.List("smallYetiMoveCount", SmallYetiMoves);
        target.Fraction("yetiHealthToReduce", YetiHealthToReduce);
    }
}
