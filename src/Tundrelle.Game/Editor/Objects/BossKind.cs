using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>What tells the windows of the two bosses apart.</summary>
/// <param name="Title">Of its window with the rockets.</param>
/// <param name="Switch">The label of its objective.</param>
public sealed record BossKind(string Name, string Title, string Switch, Objective Objective, LevelValue<Boss> Settings)
{
    public static BossKind Mole { get; } = new("Mole", "Boss1 - Mole", "Boss", Objective.FirstBoss, LevelValue.Mole);

    public static BossKind Yeti { get; } = new("Yeti", "Boss2 - Yeti", "Boss2", Objective.SecondBoss, LevelValue.Yeti);

    public static IReadOnlyList<BossKind> Both { get; } = [Mole, Yeti];

    public Icon Icon => this == Mole ? Icon.Of("mole/mole") : Icon.Of("yeti/yeti");

    public bool IsIn(LevelDocument level) => level.Objectives.Has(Objective);

    /// <summary>Says whether the boss fights in the level, and where that is set.</summary>
    public string StateIn(LevelDocument level)
        => IsIn(level) ? $"{Name} fights in this level." : $"{Name} is not in this level. Switch on \"{Switch}\" under Objectives.";
}
