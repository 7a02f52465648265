namespace Tundrelle.Game.Board.Elements.Wafer;

/// <summary>A wafer around a walnut of two layers. All three count as walnut layers.</summary>
public sealed class WaferElement : Element
{
    private const int First = 53;

    /// <summary>The walnut inside each of the codes: over a candy or not, on two, one or no layers of jelly.</summary>
    private static readonly CellCode[] s_inside = [9, 10, 11, 27, 28, 29];

    public override IEnumerable<int> CellCodes => Range(First, First + s_inside.Length - 1);

    public override void Place(BlockManager cell) => Lay(cell, cell._BlockType);

    /// <summary>The code replaces what the cell was, its jelly too.</summary>
    public void Lay(BlockManager cell, CellCode code) => Board.Lay(cell, new WaferCover(), code, beneath: s_inside[code - First]);
}
