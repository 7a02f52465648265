using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Damage;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    private readonly LayerDamage _damage;

    /// <summary>Hits a cell, at most once in a step of the cascade, and lets gravity look at it again.</summary>
    /// <param name="checkForAdjacent">Blockers beside the cell are hit too.</param>
    /// <param name="fromSwap">The hit comes from a match.</param>
    /// <param name="fromSwipe">The player's own swap made the match.</param>
    public void DowngradeBlockEnergy(BlockManager? Block, bool checkForAdjacent, bool fromSwap = true, bool fromSwipe = false, bool isFromHammer = false)
        => _damage.Hit(Block, checkForAdjacent, fromSwap);
}
