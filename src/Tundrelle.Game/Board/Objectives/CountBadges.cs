namespace Tundrelle.Game.Board.Objectives;

/// <summary>
/// Candies of a colour that the level asks for gather the matches beside them and count for more when they go.
/// What they gathered lasts for one move.
/// </summary>
internal sealed class CountBadges(GamePlay board)
{
    /// <summary>With so many a candy goes by itself.</summary>
    private const int Full = 7;

    private readonly HashSet<BlockManager> _counted = [];

    /// <param name="match">One match; a candy beside several of its cells gathers it once.</param>
    /// <param name="fromSwap">The player's own swap made the match.</param>
    public void Count(List<BlockManager> match, bool fromSwap)
    {
        if (fromSwap)
            Reset(cell => !match.Contains(cell) && !board.Move.incrementedBlocks.Contains(cell));
        if (board.Outcome.gameComplete || board.Rules.orderNo.Count == 0)
            return;
        _counted.Clear();
        foreach (var cell in match)
        {
            Offer(cell._UpAdjacentBlock, match);
            Offer(cell._RightAdjacentBlock, match);
            Offer(cell._DownAdjacentBlock, match);
            Offer(cell._LeftAdjacentBlock, match);
            Offer(cell._LeftUpperAdjacentBlock, match);
            Offer(cell._RightUpperAdjacentBlock, match);
            Offer(cell._LeftDownAdjacentBlock, match);
            Offer(cell._RightDownAdjacentBlock, match);
        }
    }

    public void Reset(Predicate<BlockManager> isLost)
    {
        foreach (var cell in board.Cells)
        {
            if (cell is { _BlockType.IsPlayable: true, _Candy: { IsPlain: true, Count: > 0 } candy } && isLost(cell))
                candy.Count = 0;
        }
    }

    private void Offer(BlockManager? cell, List<BlockManager> match)
    {
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { IsPlain: true } candy } || match.Contains(cell)
            || board.Pass.downgradedBlocks.Contains(cell) || !board.Rules.IsOrdered(candy) || !_counted.Add(cell))
        {
            return;
        }
        board.Move.incrementedBlocks.Add(cell);
        candy.Count++;
        if (!board.Pass.isCountIncreaseSoundPlayed)
        {
            board.Pass.isCountIncreaseSoundPlayed = true;
            board.PlayClip(GamePlaySounds.countIncrease);
        }
        board.SpawnEffect("count increase", candy.Object.Position with { Z = -5 });
        if (candy.Count >= Full)
            board.Start(board.DestroyThisCandy(cell));
    }
}
