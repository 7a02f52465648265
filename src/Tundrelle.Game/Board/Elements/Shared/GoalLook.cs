using Tundrelle.Engine.Binding;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements;

/// <summary>A goal that an element serves.</summary>
/// <param name="Picture">Its icon in the HUD; empty for a goal that has no slot there.</param>
/// <param name="IsReachable">False when no rule counts towards it, so that a level that asks for it cannot be won.</param>
public sealed record GoalLook(LevelGoal Goal, [NamesContent(ContentKind.Picture, "Game-Objectives/")] string Picture, bool IsReachable = true)
{
    /// <summary>Its icon in a level whose pieces all have this colour; the usual one stands for pieces of any colour.</summary>
    public Func<int, string>? InColor { get; init; }

    /// <summary>The id of the line above the goals of a level that asks for it; null if the other goals decide. The line must be true of them, too.</summary>
    public string? Message { get; init; }

    /// <summary>A sweet for the mascot's table. It brings the mascot and has an entry of its own in a level's record.</summary>
    public bool IsForTable { get; init; }
}
