namespace Tundrelle.Game.Level.Documents;

/// <summary>One row or column that shifts.</summary>
/// <param name="Line">The number of the row or column.</param>
/// <param name="Direction">0 is left or up, 1 is right or down.</param>
public sealed record Conveyor(int Line, int Direction, int Interval);
