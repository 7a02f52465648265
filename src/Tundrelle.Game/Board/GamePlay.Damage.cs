using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>Hits a cell, at most once in a step of the cascade, and lets gravity look at it again.</summary>
    /// <param name="checkForAdjacent">Blockers and objects beside the cell are hit too.</param>
    /// <param name="fromSwap">The hit comes from a match.</param>
    /// <param name="fromSwipe">The player's own swap made the match.</param>
    public void DowngradeBlockEnergy(BlockManager? Block, bool checkForAdjacent, bool fromSwap = true, bool fromSwipe = false, bool isFromHammer = false)
    {
        if (Block is null || !Pass.downgradedBlocks.Add(Block) || !Block._BlockType.IsPlayable)
            return;
        if (!Work.affectedBlockTemp.Contains(Block))
            Work.affectedBlockTemp.Add(Block);
        Work.MarkColumn(Block._ColumnID);
    }
}
