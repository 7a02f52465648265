namespace Tundrelle.Game.Level.Documents;

/// <summary>When candies catch fire. The game has no such rule; the values are only preserved when a level is rewritten.</summary>
/// <param name="Condition">1 or 2.</param>
public sealed record FireRule(int Condition, int? Matches);
