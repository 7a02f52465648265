using Tundrelle.Game.Board.Damage;
using Tundrelle.Game.Board.Elements;

namespace Tundrelle.Game.Board;

/// <summary>How cells are hit and their candies queued for removal.</summary>
public sealed partial class GamePlay
{
    private LayerDamage Damage => field ??= new(this);

    /// <summary>Hits a cell, at most once in a step of the cascade, and lets gravity look at it again.</summary>
    /// <param name="checkForAdjacent">Blockers beside the cell are hit too.</param>
    /// <param name="fromSwap">The hit comes from a match.</param>
    /// <param name="fromSwipe">The player's own swap made the match.</param>
    /// <param name="isFromHammer">The player's hammer hits.</param>
    public void DowngradeBlockEnergy(BlockManager? Block, bool checkForAdjacent, bool fromSwap = true, bool fromSwipe = false, bool isFromHammer = false)
        => Damage.Damage(Block, new Hit { Spreads = checkForAdjacent, FromMatch = fromSwap, FromSwipe = fromSwipe, IsHammer = isFromHammer });

    /// <summary>Takes off the layer that a cell's code names, walnut, wire or jelly, with its points and effects; for covers that hold such a layer.</summary>
    public void TakeLayer(BlockManager cell) => Damage.TakeLayer(cell);

    /// <summary>For covers whose layers count as walnuts: counts, pays and shows one that has left a cell of that code.</summary>
    public void BreakStone(BlockManager cell, CellCode before, StoneBreak look) => Damage.BreakStone(cell, before, look);

    /// <summary>Queues cells for the next destruction pass and hits each once.</summary>
    /// <param name="checkForAdjacent">Blockers beside the cells are hit too.</param>
    /// <param name="matchFromSwiped">The player's own swap brought them there.</param>
    /// <param name="isFromHammer">The player's hammer hits.</param>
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
}
