using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board;

/// <summary>From a swap to the matches that it makes, and those that follow.</summary>
public sealed partial class GamePlay
{
    private MatchFinder Matches => field ??= new(this);

    /// <summary>Exchanges the candies of two neighbouring cells, then tests for matches or ends the move.</summary>
    public IEnumerator<Wait> SwipeThisCandys(BlockManager startBlock, BlockManager endBlock, bool doCheckForMatch, bool doReswipe)
        => new Swap(this).Run(startBlock, endBlock, doCheckForMatch, doReswipe);

    /// <summary>Decides what a swap does: a combination, matches, or back again.</summary>
    /// <param name="startBlock">Where the drag began; the candies have changed places already.</param>
    /// <param name="doReSwipe">They return when the swap achieves nothing.</param>
    [Dormant("the board runs SwapResolution itself")]
    public IEnumerator<Wait> CheckMatchingForSwipedBlocks(BlockManager startBlock, BlockManager endBlock, bool doReSwipe)
        => new SwapResolution(this).Run(startBlock, endBlock, doReSwipe);

    /// <summary>What lines up with the candy on a cell, without that cell.</summary>
    public List<List<BlockManager>> GetAllMatchedAdjacentCandys(BlockManager endBlock) => Matches.Find(endBlock);

    /// <summary>Finds for an effect what lines up with the candy on a cell. The turn does not remember the search.</summary>
    internal List<List<BlockManager>> ForeseeMatch(BlockManager cell)
    {
        var (square, mayBeSquare) = (Turn.generateSquareMatch, Turn.shouldGenerateSquareMatch);
        var match = Matches.Find(cell);
        (Turn.generateSquareMatch, Turn.shouldGenerateSquareMatch) = (square, mayBeSquare);
        return match;
    }

    /// <summary>One step of the chain reaction after candies have landed.</summary>
    public IEnumerator<Wait> CheckMatchingAutoUpdatedBlocks(bool finishMove) => new Cascade(this).Run(finishMove);
}
