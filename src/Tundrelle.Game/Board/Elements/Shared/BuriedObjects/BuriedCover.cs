namespace Tundrelle.Game.Board.Elements.Shared.BuriedObjects;

/// <summary>The lowest cover of a cell over a rocket or a worm. The cell's code counts its layers, and other layers may come on top.</summary>
public abstract class BuriedCover : Cover
{
    public override string? Picture => null;

    public override int JellyLayers(CellCode code) => code.JellyLayers;

    public override int StoneLayers(CellCode code) => code.StoneLayers;

    /// <summary>Leaves the cell with the code that it has now.</summary>
    public virtual void Lift()
    {
        Beneath = Cell._BlockType;
        Board.SetBlockType(Cell);
    }
}
