namespace Tundrelle.Game.Level.Documents;

/// <summary>A cell of the board; row 0 is the top row, column 0 the leftmost one.</summary>
public readonly record struct CellPosition(int Row, int Column);
