namespace Tundrelle.Game.Level.Documents;

/// <summary>The chances of the candy colours from one move of the level to another.</summary>
/// <param name="LastMove">The move with which the stage ends.</param>
/// <param name="Percents">One chance for each of the seven colours.</param>
public sealed record ColorStage(int LastMove, IReadOnlyList<int> Percents);
