namespace Tundrelle.Game.Level.Documents;

/// <summary>When candies catch fire. The game has no such rule; levels carry it along.</summary>
/// <param name="Condition">1 or 2.</param>
public sealed record FireRule(int Condition, int? Matches);
