using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements;

/// <summary>What soak runs and the computer player ask of an element. No rule depends on it.</summary>
public abstract partial class Element
{
    /// <summary>Adds its settings to a random level for a soak run, which has scattered its codes already. Asked of the blank instance.</summary>
    public virtual LevelDocument Vary(LevelDocument level, Chance chance) => level;

    /// <summary>What is wrong with it on a board that lies still, or null; for soak runs.</summary>
    public virtual string? FindFault() => null;

    /// <summary>What clearing this cell is worth to a computer player; a layer of a goal is about 10.</summary>
    public virtual int Worth(BlockManager cell) => 0;

    /// <summary>What a match of that colour beside this cell is worth to a computer player.</summary>
    public virtual int WorthBeside(BlockManager cell, int color) => 0;

    /// <summary>The usual worth of hitting an uncovered piece: much while the level orders it, else a little for the room that it frees.</summary>
    protected int WorthOf<T>(BlockManager cell, LevelGoal order) where T : Piece
        => cell is not { _BlockType.IsPlayable: true, _Candy.Piece: T } ? 0 : Board.Goals.IsOpen(order) ? 14 : 2;

    /// <summary>From one to <paramref name="most"/> random places, each with one of the first shapes.</summary>
    protected static IEnumerable<Placement> AnyPlaces(LevelGrid grid, Chance chance, int shapes, int most = 3)
        => from _ in Enumerable.Range(0, chance.Range(1, most + 1))
           let shape = ObjectSize.Shape(chance.Range(1, shapes + 1))
           select new Placement(new CellPosition(chance.Range(0, grid.Rows), chance.Range(0, grid.Columns)), shape, shape);
}
