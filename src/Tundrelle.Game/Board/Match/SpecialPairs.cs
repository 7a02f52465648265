using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// What two specials do together when neither is a colour bomb. Both are plain from the start, so that none of them fires
/// by itself as well; the cell that was dragged to is the centre unless it says otherwise.
/// </summary>
internal sealed class SpecialPairs(GamePlay board, SwappedPair pair)
{
    /// <summary>The board stays dark until the pair is done.</summary>
    private const float LongestShow = 3;

    /// <summary>A row and a column.</summary>
    public IEnumerator<Wait> TwoStripes()
    {
        board.Counters.stripeStripe++;
        board.Counters.stripeCounter += 2;
        Begin(3500);
        board.powerBlastSounds(isStripe: true);
        board.GetEntireLineByBlock(pair.Second, LineDirection.RowAndColumn);
        yield return board.Start(board.UpdateMatchBlocks());
    }

    /// <summary>Three columns, then three rows.</summary>
    public IEnumerator<Wait> StripeAndWrapped()
    {
        board.Counters.stripeWrap++;
        board.Counters.stripeCounter++;
        board.Counters.wrapCounter++;
        var stripe = pair.Other(pair.CellOf(CandyKind.Wrapped));
        Begin(7000);
        yield return board.Start(Swell(stripe));
        yield return board.Start(BigCross(showsColor: true, pause: 0.5f));
    }

    /// <summary>Three columns, then three rows.</summary>
    public IEnumerator<Wait> TwoPlus()
    {
        board.Counters.stripeWrap++;
        board.Counters.stripeCounter++;
        board.Counters.wrapCounter++;
        Begin(12500);
        yield return board.Start(Swell(pair.Second));
        yield return board.Start(BigCross(showsColor: true, pause: 0.5f));
    }

    /// <summary>Three columns, then three rows.</summary>
    public IEnumerator<Wait> AnyAndFreezeBlast()
    {
        Begin(7000);
        board.BlackBgAnim();
        return BigCross(showsColor: false, pause: 0.5f);
    }

    /// <summary>Three columns, then three rows with the square of five.</summary>
    public IEnumerator<Wait> TwoFreezeBlasts()
    {
        Begin(7000);
        board.BlackBgAnim();
        return BigCross(showsColor: false, pause: 0.1f, withSquare: true);
    }

    /// <summary>A row, a column and the square of five.</summary>
    public IEnumerator<Wait> WrappedAndPlus()
    {
        board.Counters.wrapWrap++;
        var wrapped = pair.CellOf(CandyKind.Wrapped);
        Begin(7500);
        yield return board.Start(Swell(wrapped));
        board.powerBlastSounds(isStripe: false);
        board.GetEntireLineByBlock(pair.Second, LineDirection.RowAndColumn);
        board.GetSquareMatrix(pair.Second, 5, isBlastParticle: true, destroySelf: true);
        yield return board.Start(Destroy([pair.First]));
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Three lines the way the stripe points.</summary>
    public IEnumerator<Wait> StripeAndPlus()
    {
        board.Counters.stripeSpec++;
        board.Counters.specialCounter++;
        board.Counters.stripeCounter++;
        return TripleLine(pair.CellOf(CandyKind.Plus), 5000);
    }

    /// <summary>Three lines the way the stripe points.</summary>
    public IEnumerator<Wait> StripeAndSpecial()
    {
        board.Counters.stripeSpec++;
        board.Counters.specialCounter++;
        board.Counters.stripeCounter++;
        return TripleLine(pair.CellOf(CandyKind.Special), 1100);
    }

    /// <summary>Only the two go.</summary>
    public IEnumerator<Wait> WrappedAndSpecial()
    {
        board.Counters.wrapSpec++;
        board.Counters.specialCounter++;
        board.Counters.wrapCounter++;
        Begin(100, isCheered: false);
        TakeBack(pair.CellOf(CandyKind.Special));
        return Destroy([pair.First, pair.Second]);
    }

    /// <summary>Every candy of the board.</summary>
    public IEnumerator<Wait> TwoSpecials()
    {
        board.Counters.specSpec++;
        board.Counters.specialCounter += 2;
        Begin(5200, isCheered: false);
        TakeBack(pair.First);
        TakeBack(pair.Second);
        List<BlockManager> all = [pair.First, pair.Second];
        foreach (var cell in board.Cells)
        {
            if (cell._Candy is { Kind: <= CandyKind.Licorice } && cell._BlockType.CanMatch)
                all.AddOnce(cell);
        }
        return Destroy(all);
    }

    /// <summary>The square of five; the second candy survives it, falls with the board and blasts once more where it lands.</summary>
    public IEnumerator<Wait> TwoWrapped()
    {
        board.Counters.wrapWrap++;
        board.Counters.wrapCounter += 2;
        var survivor = pair.Second._Candy!;
        Begin(10000);
        GamePlayUI.instance.updateMovesCountText();
        board.Effects.DimOnce(LongestShow / 2);
        board.Effects.Charge(pair.First._Candy!, swells: true);
        yield return Wait.Seconds(0.8f);

        board.powerBlastSounds(isStripe: false);
        List<BlockManager> cells = [pair.First, .. board.GetSquareMatrix(pair.Second, 5, isBlastParticle: true, destroySelf: false)];
        cells.Remove(pair.Second);
        // Armed it matches nothing, and the destruction pass leaves it where it is.
        survivor.Kind = CandyKind.Rock;
        survivor.Look = CandyLook.Armed;
        yield return board.Start(Destroy(cells));
        yield return board.Start(board.CheckAllAffectedColumns(finishMove: false));

        survivor.Kind = CandyKind.Plain;
        survivor.Look = CandyLook.None;
        yield return Wait.NextFrame;
        board.Effects.DimOnce(LongestShow / 2);
        board.Effects.Charge(survivor, swells: false);
        yield return Wait.Seconds(0.8f);

        board.powerBlastSounds(isStripe: false);
        if (board.GetBlockFromCandy(survivor) is not { } landed)
            yield break;
        board.GetSquareMatrix(landed, 3, isBlastParticle: true, destroySelf: false);
        yield return board.Start(board.UpdateMatchBlocks());
    }

    /// <summary>Pays the pair and takes the power out of both candies.</summary>
    private void Begin(int score, bool isCheered = true)
    {
        pair.Begin();
        board.AddScore(score);
        if (isCheered)
            GamePlayUI.instance.PlayGirl("Girl_Extreme_Happy");
        pair.First._Candy!.Kind = CandyKind.Plain;
        pair.Second._Candy!.Kind = CandyKind.Plain;
    }

    /// <summary>A special that its pair uses up does not count as a candy of its colour.</summary>
    private void TakeBack(BlockManager cell)
    {
        board.UpdateCandyCounter(cell, increase: false);
        board.UpdateNewCandyCounter(cell);
        cell._Candy!.Look = CandyLook.None;
    }

    /// <summary>The board goes dark and one of the two grows over it.</summary>
    private IEnumerator<Wait> Swell(BlockManager cell)
    {
        var copy = board.Effects.Copy(cell._Candy!);
        yield return Wait.Seconds(0.2f);
        board.Effects.DimOnce(LongestShow);
        board.Effects.Swell(copy);
        yield return Wait.Seconds(0.6f);
        copy?.Destroy();
    }

    private IEnumerator<Wait> BigCross(bool showsColor, float pause, bool withSquare = false)
    {
        board.powerBlastSounds(isStripe: true);
        board.Effects.Heat(board.GetEntireLineByBlock(pair.Second, LineDirection.ThreeColumns, showsColor), pause);
        yield return Wait.Seconds(pause);
        board.powerBlastSounds(isStripe: true);
        board.GetEntireLineByBlock(pair.Second, LineDirection.ThreeRows, showsColor);
        if (withSquare)
            board.GetSquareMatrix(pair.Second, 5, isBlastParticle: true, destroySelf: true);
        yield return board.Start(board.UpdateMatchBlocks());
        yield return Wait.Seconds(0.1f);
    }

    private IEnumerator<Wait> TripleLine(BlockManager other, int score)
    {
        var centre = pair.Other(other);
        bool isUp = centre._Candy!.Kind == CandyKind.StripeUp;
        Begin(score, isCheered: false);
        TakeBack(other);
        yield return board.Start(Swell(centre));
        board.powerBlastSounds(isStripe: true);
        board.GetEntireLineByBlock(centre, isUp ? LineDirection.ThreeColumns : LineDirection.ThreeRows);
        yield return board.Start(Destroy([other]));
    }

    private IEnumerator<Wait> Destroy(List<BlockManager> cells)
    {
        board.addToMatchedBlock(cells, checkForAdjacent: false, matchFromSwiped: true);
        return board.UpdateMatchBlocks();
    }
}
