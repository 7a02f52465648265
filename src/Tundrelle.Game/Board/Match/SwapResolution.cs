using Tundrelle.Game.Board.Gravity;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// Decides what a swap does. Two specials swapped together have a joint effect; one swapped with a plain candy fires in the
/// line it lands in; then each of the two cells makes its match. A swap that achieves nothing goes back.
/// </summary>
internal sealed class SwapResolution(GamePlay board)
{
    public IEnumerator<Wait> Run(BlockManager first, BlockManager second, bool swapsBack)
    {
        using var moving = board.Pending.Moving();
        board.Turn.shouldGenerateSquareMatch = true;
        board.Counters.match3Counts++;
        var pair = new SwappedPair(first, second, swapsBack);
        var matches = new SwapMatches(board);
        if (Combination(pair) is { } combination)
        {
            if (IsColoredBomb(first) || IsColoredBomb(second))
                board.World.Preferences.SetInt("RainbowUsedChangedSprite", 1);
            yield return board.Start(combination);
            if (!pair.KeepsBadges)
                board.resetCountEntireBoard();
            board.Effects.ShowAll();
        }
        else if (Shot(pair) is { } special)
        {
            yield return board.Start(matches.Fire(special));
        }
        if (pair.SeeksMatches && (pair.FirstKind.Has(Trait.SeeksMatches) || pair.SecondKind.Has(Trait.SeeksMatches)))
            yield return board.Start(matches.Run(pair));
        yield return board.Start(End(pair));
    }

    /// <summary>A colour bomb does nothing with a ghost or a special made of one.</summary>
    public static bool IsBombWithGhost(Candy? one, Candy? other)
        => one?.Kind == CandyKind.ColorBomb && other?.Look == CandyLook.Ghost || other?.Kind == CandyKind.ColorBomb && one?.Look == CandyLook.Ghost;

    /// <summary>What the two candies do together, whichever of them was dragged; null when they do nothing.</summary>
    private IEnumerator<Wait>? Combination(SwappedPair pair)
    {
        var low = (CandyKind)Math.Min((byte)pair.FirstKind, (byte)pair.SecondKind);
        var high = (CandyKind)Math.Max((byte)pair.FirstKind, (byte)pair.SecondKind);
        var specials = new SpecialPairs(board, pair);
        var bombs = new ColorBombPairs(board, pair);
        if (IsBombWithGhost(pair.First._Candy, pair.Second._Candy))
            return null;
        return (low, high) switch
        {
            (CandyKind.StripeUp or CandyKind.StripeSide, CandyKind.StripeUp or CandyKind.StripeSide) => specials.TwoStripes(),
            (CandyKind.StripeUp or CandyKind.StripeSide, CandyKind.Wrapped) => specials.StripeAndWrapped(),
            (CandyKind.StripeUp or CandyKind.StripeSide, CandyKind.Plus) => specials.StripeAndPlus(),
            (CandyKind.StripeUp or CandyKind.StripeSide, CandyKind.Special) => specials.StripeAndSpecial(),
            (CandyKind.Wrapped, CandyKind.Wrapped) => specials.TwoWrapped(),
            (CandyKind.Wrapped, CandyKind.Plus) => specials.WrappedAndPlus(),
            (CandyKind.Wrapped, CandyKind.Special) => specials.WrappedAndSpecial(),
            (CandyKind.Plus, CandyKind.Plus) => specials.TwoPlus(),
            (CandyKind.Special, CandyKind.Special) => specials.TwoSpecials(),
            (CandyKind.FreezeBlast, CandyKind.FreezeBlast) => specials.TwoFreezeBlasts(),
            (CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Wrapped or CandyKind.Plus, CandyKind.FreezeBlast) => specials.AnyAndFreezeBlast(),
            (CandyKind.ColorBomb, CandyKind.ColorBomb) => bombs.Two(),
            (CandyKind.Plain, CandyKind.ColorBomb) => bombs.WithPlain(),
            (CandyKind.ColorBomb, _) when high.Has(Trait.BesideBomb) => bombs.WithPlain(),
            (CandyKind.StripeUp or CandyKind.StripeSide, CandyKind.ColorBomb) => bombs.WithStripe(),
            (CandyKind.Wrapped, CandyKind.ColorBomb) => bombs.WithWrapped(),
            (CandyKind.ColorBomb, CandyKind.Plus) => bombs.WithPlus(),
            (CandyKind.ColorBomb, CandyKind.FreezeBlast) => bombs.WithFreezeBlast(),
            (CandyKind.ColorBomb, CandyKind.Special) => bombs.WithSpecial(),
            _ => null,
        };
    }

    /// <summary>The cell of a stripe or wrapped candy that was swapped with a plain one.</summary>
    private static BlockManager? Shot(SwappedPair pair)
    {
        if (IsLineSpecial(pair.FirstKind) && pair.SecondKind.Has(Trait.LetsFire))
            return pair.First;
        return IsLineSpecial(pair.SecondKind) && pair.FirstKind.Has(Trait.LetsFire) ? pair.Second : null;
    }

    private static bool IsColoredBomb(BlockManager cell) => cell._Candy is { Kind: CandyKind.ColorBomb, ShowsColor: true };

    private static bool IsLineSpecial(CandyKind kind) => kind is CandyKind.StripeUp or CandyKind.StripeSide or CandyKind.Wrapped;

    private IEnumerator<Wait> End(SwappedPair pair)
    {
        if (board.Work.affectedColumns.Count > 0)
        {
            // The first blast of two wrapped candies may have won the level, and the move is counted by now.
            if (!board.Move.finishMoveCalled)
                board.Hud.updateMovesCountText();
            yield return board.Start(new GravityPass(board).Run(finishMove: true));
        }
        else if (!pair.SwapsBack)
        {
            board.Start(board.EndOfMove.Run(countMove: false, affected: true));
        }
        else
        {
            board.PlayClip(GamePlaySounds.WrongMatchClip);
            yield return Wait.Seconds(0.1f);
            board.Start(new Swap(board).Run(pair.First, pair.Second, doCheckForMatch: false, doReswipe: false));
        }
    }
}
