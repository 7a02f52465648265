namespace Tundrelle.Game.Board.Gravity.Top;

/// <summary>A new candy on its way from the top; it belongs to its cell already.</summary>
/// <param name="Path">The cells that it comes down, from the top: its column, or its way through teleports.</param>
public readonly record struct TopArrival(Candy Candy, BlockManager Cell, IReadOnlyList<BlockManager> Path)
{
    public int Column => Cell._ColumnID;
}
