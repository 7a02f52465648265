namespace Tundrelle.Game.Board.Areas;

/// <summary>The lines that an effect clears through a cell.</summary>
public enum LineDirection
{
    Column = 1,
    Row = 2,
    RowAndColumn = 3,
    ThreeColumns = 4,
    ThreeRows = 5,
    Diagonals = 6,
}
