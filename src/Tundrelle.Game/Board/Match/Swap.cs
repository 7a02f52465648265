namespace Tundrelle.Game.Board.Match;

/// <summary>Exchanges two candies. The cells change at once; what follows is only shown.</summary>
internal sealed class Swap(GamePlay board)
{
    private const float MoveSeconds = 0.2f;
    private const float WaitSeconds = 0.3f;

    public IEnumerator<Wait> Run(BlockManager startBlock, BlockManager endBlock, bool doCheckForMatch, bool doReswipe)
    {
        using var moving = board.Pending.Moving();
        board.setVarBeforeMove();
        board.Work.TouchSwipeDirection = (int)(startBlock._ColumnID == endBlock._ColumnID ? SpecialType.StripeUp : SpecialType.StripeSide);
        var start = startBlock._Candy;
        var end = endBlock._Candy;
        if (start is not null)
            start.Object.Position -= new Vector3(0, 0, 0.1f);
        Show(start, 1.5f);
        Show(end, 0.5f);
        board.SetObjectInBlock(start, endBlock, MoveSeconds);
        board.SetObjectInBlock(end, startBlock, MoveSeconds);
        startBlock._Candy = end;
        endBlock._Candy = start;
        board.Motion.Swap(start, end, startBlock, endBlock, isRefused: doReswipe && IsUseless(startBlock, endBlock));
        if (doCheckForMatch)
            board.PlayClip(GamePlaySounds.iceCreamDrag);
        yield return Wait.Seconds(WaitSeconds);

        if (doCheckForMatch && startBlock._Candy is not null && endBlock._Candy is not null)
            board.Start(new SwapResolution(board).Run(startBlock, endBlock, doReswipe));
        else
            board.Start(board.EndOfMove.Run(countMove: false, affected: true));
    }

    /// <summary>Will two plain candies have to go back? Only the animation needs to know this early.</summary>
    private bool IsUseless(BlockManager first, BlockManager second)
    {
        if (board.World.IsHeadless || first._Candy is not { IsPlain: true } || second._Candy is not { IsPlain: true })
            return false;
        return board.ForeseeMatch(first).Count == 0 && board.ForeseeMatch(second).Count == 0;
    }

    /// <summary>The candy in front grows, the other shrinks, and both are themselves again when they arrive.</summary>
    private static void Show(Candy? candy, float scale)
    {
        candy?.Object.ScaleTo(scale, 0.15f).Only(Axes.XY);
        candy?.Object.ScaleTo(1, 0.1f).Only(Axes.XY).After(0.15f);
    }
}
