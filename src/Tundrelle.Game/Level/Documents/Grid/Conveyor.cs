namespace Tundrelle.Game.Level.Documents;

/// <summary>One row or column that shifts.</summary>
/// <param name="Line">The number of the row or column.</param>
/// <param name="Direction">0 is left or up, any other number right or down.</param>
/// <param name="Interval">The moves or seconds between two shifts, whatever its sign; with 0 it never shifts.</param>
public sealed record Conveyor(int Line, int Direction, int Interval);
