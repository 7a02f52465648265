using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Hints;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>Deals a board without moves anew, or loses the level when that is impossible.</summary>
    public IEnumerator<Wait> ShuffleBoard() => new BoardShuffle(this).Run();

    /// <summary>Does a bar stand between two neighbouring cells?</summary>
    public bool StickInbetween(BlockManager firstBlock, BlockManager secondBlock) => StickBetween(firstBlock, secondBlock) is not null;

    /// <summary>The bar between two neighbouring cells, if there is one.</summary>
    public StickManager? StickBetween(BlockManager firstBlock, BlockManager secondBlock)
    {
        foreach (var stick in Rules.groupOfStick)
        {
            if (stick.Joins(firstBlock, secondBlock))
                return stick;
        }
        return null;
    }
}
