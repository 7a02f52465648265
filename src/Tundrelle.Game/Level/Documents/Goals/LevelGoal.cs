namespace Tundrelle.Game.Level.Documents;

/// <summary>One thing that the player sees counted: an objective, or one of the level's orders.</summary>
/// <param name="OrderKind">The kind of an order; -1 for the other objectives.</param>
public readonly record struct LevelGoal(Objective Objective, int OrderKind = -1)
{
    public static LevelGoal Order(int kind) => new(Objective.Orders, kind);

    public static implicit operator LevelGoal(Objective objective) => new(objective);
}
