namespace Tundrelle.Game.Level.Documents;

/// <summary>A kind of moving object that enters the board.</summary>
/// <param name="Count">How many enter.</param>
/// <param name="Intervals">The moves between two arrivals, used in turn; the last one repeats.</param>
/// <param name="AddedMoves">The moves without an arrival after which one comes anyway; none when the level gives no number.</param>
public sealed record MovingObject(int Kind, int Count, IReadOnlyList<int> Intervals, int? AddedMoves);
