using System.Numerics;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board;

/// <summary>
/// What an effect reaches: lines, squares, one colour. The cells that it takes are returned; those that it passes have
/// their hit already.
/// </summary>
public sealed partial class GamePlay
{
    private readonly Admission _admission;
    private readonly LineArea _lines;
    private readonly SquareArea _squares;
    private readonly SameColor _sameColor;

    /// <summary>The lines through a cell, that cell first; also queued for the destruction pass.</summary>
    /// <param name="particle">The rays have the colour of the cell's candy.</param>
    public List<BlockManager> GetEntireLineByBlock(BlockManager b, LineDirection Direction, bool particle = true)
        => _lines.Collect(b, Direction, particle);

    /// <summary>The square about a cell, 3 or 5 wide; also queued for the destruction pass.</summary>
    /// <param name="isBlastParticle">Show the blast and the waves that it sends out.</param>
    /// <param name="destroySelf">The cell's own candy goes first, as a plain one.</param>
    public List<BlockManager> GetSquareMatrix(BlockManager b, int MatrixSize, bool isBlastParticle, bool destroySelf)
        => _squares.Collect(b, MatrixSize, isBlastParticle, destroySelf);

    /// <summary>A cell and all others with its candy's colour. The cell's candy becomes a plain one.</summary>
    public List<BlockManager> GetAllSameTypedObject(BlockManager block) => _sameColor.Collect(block);

    /// <summary>All candies of a colour.</summary>
    /// <param name="isFromPower">For a power of the player: cells are not hit.</param>
    public List<BlockManager> GetAllSameTypedObject(int color, bool isFromPower)
    {
        var found = new List<BlockManager>();
        _sameColor.Add(color, found, isFromPower);
        return found;
    }

    /// <summary>Offers a cell to an effect: what may be taken joins the list, and the cell is hit.</summary>
    public void AddToListIfValid(BlockManager block, List<BlockManager> CurrentList, bool isFromPower)
        => _admission.Offer(block, CurrentList, isFromPower);

    /// <summary>Does the cell stop a square blast?</summary>
    public bool isPrincessBlock(BlockManager b) => b._BlockType == CellCode.Frozen;

    /// <summary>Queues cells for the next destruction pass and hits each once.</summary>
    /// <param name="checkForAdjacent">Blockers beside the cells are hit too.</param>
    /// <param name="matchFromSwiped">The player's own swap brought them there.</param>
    public void addToMatchedBlock(List<BlockManager> blockToAdd, bool checkForAdjacent, bool matchFromSwiped = false, bool isFromHammer = false)
    {
        foreach (var cell in blockToAdd)
        {
            if (Work.matchedBlock.Contains(cell))
                continue;
            if (!cell._BlockType.IsWired)
                Work.matchedBlock.Add(cell);
            DowngradeBlockEnergy(cell, checkForAdjacent, fromSwap: true, matchFromSwiped, isFromHammer && !matchFromSwiped);
        }
    }

    /// <summary>Hits a bar, at most once in a step of the cascade.</summary>
    /// <returns>Whether it broke; the caller then takes it out of <see cref="State.LevelRules.groupOfStick"/>.</returns>
    public bool downgradStick(StickManager sm)
    {
        if (!Rules.isStickUsed || !sm._Breakable || !Pass.downgradedSticks.Add(sm))
            return false;
        sm._BreakCount--;
        if (sm._BreakCount > 1)
            return false;
        bool isBroken = sm._BreakCount <= 0;
        if (sm._Stick is { } stick)
        {
            SpawnEffect(isBroken ? "breakable stick_wood" : "breakable stick", stick.Position - new Vector3(0, 0, 0.001f));
            if (isBroken)
                stick.Destroy();
            else if (stick.Get<Sprite>() is { } sprite)
                sprite.PictureName = "stickBreakable1";
        }
        AddScore(isBroken ? 250 : 500);
        PlayClip(isBroken ? GamePlaySounds.TwoLayerStickBreakingSound : GamePlaySounds.OneLayerStickBreakingSound);
        return isBroken;
    }

    /// <summary>The cells of an effect join those that the destruction pass removes.</summary>
    internal void Queue(List<BlockManager> area)
    {
        foreach (var cell in area)
        {
            if (!Work.matchedBlock.Contains(cell))
                Work.matchedBlock.Add(cell);
        }
    }
}
