namespace Tundrelle.Game.Board.Cells;

/// <summary>How often each colour comes during a stretch of moves.</summary>
/// <param name="candyProbability">Percent for each colour, the first for colour 1.</param>
/// <param name="averageCandyPerMove">How many new candies a move is expected to bring.</param>
public sealed record BoardProbability(int startMoveIndex, int endMoveIndex, IReadOnlyList<float> candyProbability, int averageCandyPerMove);
