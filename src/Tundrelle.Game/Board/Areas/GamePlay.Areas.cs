using Tundrelle.Game.Board.Areas;

namespace Tundrelle.Game.Board;

/// <summary>
/// What an effect reaches: lines, squares, one colour. The cells that it takes are returned; those that it passes have
/// already been hit.
/// </summary>
public sealed partial class GamePlay
{
    private Admission Admission => field ??= new(this);

    private LineArea Lines => field ??= new(this);

    private SquareArea Squares => field ??= new(this);

    private SameColor SameColor => field ??= new(this);

    /// <summary>The lines through a cell, that cell first; also queued for the destruction pass.</summary>
    /// <param name="particle">The rays have the colour of the cell's candy.</param>
    public List<BlockManager> GetEntireLineByBlock(BlockManager b, LineDirection Direction, bool particle = true)
        => Lines.Collect(b, Direction, particle);

    /// <summary>The column and the row of a cell for the player's bomb; also queued. A special on the cell itself still fires.</summary>
    public List<BlockManager> GetCrossForPower(BlockManager b) => Lines.CollectForPower(b);

    /// <summary>The square around a cell, 3 or 5 wide; also queued for the destruction pass.</summary>
    /// <param name="isBlastParticle">Show the blast and the waves that it sends out.</param>
    /// <param name="destroySelf">The cell's own candy goes first, as a plain one.</param>
    public List<BlockManager> GetSquareMatrix(BlockManager b, int MatrixSize, bool isBlastParticle, bool destroySelf)
        => Squares.Collect(b, MatrixSize, isBlastParticle, destroySelf);

    /// <summary>A cell and all others with its candy's colour. The cell's candy becomes a plain one.</summary>
    public List<BlockManager> GetAllSameTypedObject(BlockManager block) => SameColor.Collect(block);

    /// <summary>All candies of a colour and a look.</summary>
    /// <param name="isFromPower">For a power of the player: cells are not hit.</param>
    public List<BlockManager> GetAllSameTypedObject(int color, bool isFromPower, CandyLook look = CandyLook.None)
    {
        var found = new List<BlockManager>();
        SameColor.Add(color, found, isFromPower, look);
        return found;
    }

    /// <summary>Offers a cell to an effect: what may be taken joins the list, and the cell is hit.</summary>
    public void AddToListIfValid(BlockManager block, List<BlockManager> CurrentList, bool isFromPower)
        => Admission.Offer(block, CurrentList, isFromPower);

    /// <summary>Does the cell stop a square blast?</summary>
    public bool isPrincessBlock(BlockManager b) => b._BlockType == CellCode.Frozen || b.Cover?.StopsSquares == true;

    /// <summary>Adds the cells of an effect to those that the destruction pass removes.</summary>
    internal void Queue(List<BlockManager> area)
    {
        foreach (var cell in area)
            Work.matchedBlock.AddOnce(cell);
    }
}
