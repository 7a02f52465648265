namespace Tundrelle.Game.Board.Objectives;

/// <summary>
/// Candies of a colour that the level wants gather the matches beside them and count for more when they go. Pieces that
/// gather do so for the player's own matches only. What they gathered lasts for one move.
/// </summary>
internal sealed class CountBadges(GamePlay board)
{
    /// <summary>At this count a plain candy goes by itself.</summary>
    private const int Full = 7;

    /// <summary>A badge above this rises no more.</summary>
    private const int Highest = 8;

    private readonly CellSet _counted = new();

    /// <param name="match">One match; a candy beside several of its cells gathers it once.</param>
    /// <param name="fromSwap">The player's own swap made the match.</param>
    public void Count(List<BlockManager> match, bool fromSwap)
    {
        if (fromSwap)
            Reset(cell => !match.Contains(cell) && !board.Move.incrementedBlocks.Contains(cell));
        if (board.Outcome.gameComplete || board.Rules.orderNo.Count == 0 && !board.Elements.Any)
            return;
        _counted.Clear();
        foreach (var cell in match)
        {
            Offer(cell._UpAdjacentBlock, match, fromSwap);
            Offer(cell._RightAdjacentBlock, match, fromSwap);
            Offer(cell._DownAdjacentBlock, match, fromSwap);
            Offer(cell._LeftAdjacentBlock, match, fromSwap);
            Offer(cell._LeftUpperAdjacentBlock, match, fromSwap);
            Offer(cell._RightUpperAdjacentBlock, match, fromSwap);
            Offer(cell._LeftDownAdjacentBlock, match, fromSwap);
            Offer(cell._RightDownAdjacentBlock, match, fromSwap);
        }
    }

    public void Reset(Predicate<BlockManager> isLost)
    {
        foreach (var cell in board.Cells)
        {
            if (cell is { _BlockType.IsPlayable: true, _Candy: { Count: > 0 } candy } && candy.Kind.Has(Trait.Gathers) && isLost(cell))
                candy.Count = 0;
        }
    }

    public void Raise(BlockManager cell, int more, List<BlockManager>? collected)
    {
        if (cell._Candy is not { Count: <= Highest } candy || !candy.Kind.Has(Trait.Gathers) && candy.Piece?.Units is null)
            return;
        candy.Count += more;
        board.PlayClip(GamePlaySounds.countIncrease, limit: true);
        board.SpawnEffect("count increase", candy.Object.Position with { Z = -5 });
        if (!candy.IsPlain)
            candy.Piece?.OnGathered(cell, collected);
        else if (candy.Count >= Full)
            board.Pending.Run(board.DestroyThisCandy(cell));
    }

    private void Offer(BlockManager? cell, List<BlockManager> match, bool fromSwap)
    {
        if (cell is not { _BlockType.IsPlayable: true, _Candy: { } candy } || !Gathers(candy, fromSwap) || match.Contains(cell)
            || board.Pass.downgradedBlocks.Contains(cell) || !_counted.Add(cell))
        {
            return;
        }
        board.Move.incrementedBlocks.Add(cell);
        Raise(cell, 1, collected: null);
    }

    private bool Gathers(Candy candy, bool fromSwap)
        => candy.IsPlain ? board.Rules.IsOrdered(candy) || board.Elements.Wants(candy.Color) : fromSwap && candy.Kind.Has(Trait.Gathers);
}
