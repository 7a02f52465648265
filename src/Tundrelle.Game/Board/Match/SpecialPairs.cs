using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// What two specials do together when neither is a colour bomb. Both are plain from the start, so that none of them fires
/// by itself as well; the cell that was dragged to is the centre unless stated otherwise.
/// </summary>
internal sealed class SpecialPairs(GamePlay board, SwappedPair pair) : PairEffect(board, pair)
{
    /// <summary>Seconds in which the two become one candy and gather strength. The board darkens a little later.</summary>
    private const float ChargeSeconds = 0.8f;
    private const float DimDelay = 0.2f;

    /// <summary>Seconds for which the board stays dark between two blasts, unless the pair is done sooner.</summary>
    private const float LongestDim = 3;

    /// <summary>Clears a row and a column.</summary>
    public IEnumerator<Wait> TwoStripes()
    {
        Board.Counters.stripeStripe++;
        Board.Counters.stripeCounter += 2;
        Begin(3500);
        Blast(GamePlaySounds.pairLines, isStripe: true, Pair.Second._Candy);
        Board.GetEntireLineByBlock(Pair.Second, LineDirection.RowAndColumn);
        yield return Board.Start(Board.DestructionPass.Run());
    }

    /// <summary>Clears three columns, then three rows.</summary>
    public IEnumerator<Wait> StripeAndWrapped()
    {
        Board.Counters.stripeWrap++;
        Board.Counters.stripeCounter++;
        Board.Counters.wrapCounter++;
        Begin(7000);
        yield return Board.Start(Fuse(Pair.Second));
        yield return Board.Start(BigCross(showsColor: true, pause: 0.5f));
    }

    /// <summary>Clears three columns, then three rows.</summary>
    public IEnumerator<Wait> TwoPlus()
    {
        Board.Counters.stripeWrap++;
        Board.Counters.stripeCounter++;
        Board.Counters.wrapCounter++;
        Begin(12500);
        yield return Board.Start(Fuse(Pair.Second));
        yield return Board.Start(BigCross(showsColor: true, pause: 0.5f));
    }

    /// <summary>Clears three columns, then three rows.</summary>
    public IEnumerator<Wait> AnyAndFreezeBlast()
    {
        Begin(7000);
        Board.BlackBgAnim();
        return BigCross(showsColor: false, pause: 0.5f);
    }

    /// <summary>Clears three columns, then three rows with the square of five.</summary>
    public IEnumerator<Wait> TwoFreezeBlasts()
    {
        Begin(7000);
        Board.BlackBgAnim();
        return BigCross(showsColor: false, pause: 0.1f, withSquare: true);
    }

    /// <summary>Clears a row, a column and the square of five.</summary>
    public IEnumerator<Wait> WrappedAndPlus()
    {
        Board.Counters.wrapWrap++;
        Begin(7500);
        Board.Hud.updateMovesCountText();
        yield return Board.Start(Fuse(Pair.Second));
        Blast(GamePlaySounds.pairSquare, isStripe: false, Pair.Second._Candy);
        Board.GetEntireLineByBlock(Pair.Second, LineDirection.RowAndColumn);
        Board.GetSquareMatrix(Pair.Second, 5, isBlastParticle: true, destroySelf: true);
        yield return Board.Start(Destroy([Pair.First]));
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Clears three lines the way the stripe points.</summary>
    public IEnumerator<Wait> StripeAndPlus()
    {
        Board.Counters.stripeSpec++;
        Board.Counters.specialCounter++;
        Board.Counters.stripeCounter++;
        return TripleLine(Pair.CellOf(CandyKind.Plus), 5000);
    }

    /// <summary>Clears three lines the way the stripe points.</summary>
    public IEnumerator<Wait> StripeAndSpecial()
    {
        Board.Counters.stripeSpec++;
        Board.Counters.specialCounter++;
        Board.Counters.stripeCounter++;
        var special = Pair.CellOf(CandyKind.Special);
        Board.SpawnEffect("special candy arrow power_v2", Pair.Other(special)._Block.Position - 2 * Vector3.UnitZ);
        return TripleLine(special, 1100);
    }

    /// <summary>Removes only the two.</summary>
    public IEnumerator<Wait> WrappedAndSpecial()
    {
        Board.Counters.wrapSpec++;
        Board.Counters.specialCounter++;
        Board.Counters.wrapCounter++;
        Pair.KeepsBadges = true;
        Begin(100, isCheered: false);
        TakeBack(Pair.CellOf(CandyKind.Special));
        return Destroy([Pair.First, Pair.Second]);
    }

    /// <summary>Clears every candy of the board.</summary>
    public IEnumerator<Wait> TwoSpecials()
    {
        Board.Counters.specSpec++;
        Board.Counters.specialCounter += 2;
        Pair.KeepsBadges = true;
        Begin(5200, isCheered: false);
        TakeBack(Pair.First);
        TakeBack(Pair.Second);
        List<BlockManager> all = [Pair.First, Pair.Second];
        foreach (var cell in Board.Cells)
        {
            if (cell._Candy is { Kind: <= CandyKind.Licorice } && cell._BlockType.CanMatch)
                all.AddOnce(cell);
        }
        return Destroy(all);
    }

    /// <summary>Clears the square of five. The second candy survives it, falls with the board and blasts once more where it lands.</summary>
    public IEnumerator<Wait> TwoWrapped()
    {
        Board.Counters.wrapWrap++;
        Board.Counters.wrapCounter += 2;
        var survivor = Pair.Second._Candy!;
        Begin(10000);
        Board.Hud.updateMovesCountText();
        Board.Effects.Fuse(Pair.First._Candy!, survivor, Pair.Second, ChargeSeconds);
        Board.Effects.DimForBlast(LongestDim);
        yield return Wait.Seconds(ChargeSeconds);

        Blast(GamePlaySounds.pairSquare, isStripe: false, Pair.Second._Candy);
        survivor.Sprite.Enabled = true;
        // It has burst, although its cell is cleared after the others.
        Board.Motion.Leave(Pair.First._Candy!);
        List<BlockManager> cells = [Pair.First, .. Board.GetSquareMatrix(Pair.Second, 5, isBlastParticle: true, destroySelf: false)];
        cells.Remove(Pair.Second);
        // Armed, it matches nothing, and the destruction pass leaves it where it is.
        var look = survivor.Look;
        survivor.Kind = CandyKind.Rock;
        survivor.Look = CandyLook.Armed;
        yield return Board.Start(Destroy(cells));
        yield return Board.Start(new GravityPass(Board).Run(finishMove: false));

        survivor.Kind = CandyKind.Plain;
        survivor.Look = look;
        yield return Wait.NextFrame;
        Board.Motion.Play(survivor, new Charge(ChargeSeconds));
        Board.PlayClip(GamePlaySounds.wrapCharge);
        Board.Effects.DimForBlast(ChargeSeconds);
        yield return Wait.Seconds(ChargeSeconds);

        Board.powerBlastSounds(isStripe: false, survivor);
        if (Board.GetBlockFromCandy(survivor) is not { } landed)
            yield break;
        Board.GetSquareMatrix(landed, 3, isBlastParticle: true, destroySelf: false);
        yield return Board.Start(Board.DestructionPass.Run());
    }

    private void Begin(int score, bool isCheered = true)
    {
        BeginPair(score, isCheered);
        Disarm(Pair.First);
        Disarm(Pair.Second);
    }

    /// <summary>Shows the blast of the candy in the centre, with more weight than it has alone.</summary>
    /// <param name="weight">The sound that lies under that of the candy.</param>
    private void Blast([NamesContent(ContentKind.Sound)] string weight, bool isStripe, Candy? centre)
    {
        Board.powerBlastSounds(isStripe, centre);
        Board.PlayClip(weight);
        Board.Effects.Blow();
    }

    /// <summary>The two become one candy over a cell, which then blasts.</summary>
    private IEnumerator<Wait> Fuse(BlockManager centre)
    {
        Board.Effects.Fuse(Pair.First._Candy!, Pair.Second._Candy!, centre, ChargeSeconds);
        yield return Wait.Seconds(DimDelay);
        Board.Effects.DimForBlast(ChargeSeconds - DimDelay);
        yield return Wait.Seconds(ChargeSeconds - DimDelay);
    }

    private IEnumerator<Wait> BigCross(bool showsColor, float pause, bool withSquare = false)
    {
        Blast(GamePlaySounds.pairCross, isStripe: true, Pair.Second._Candy);
        Board.Effects.DimForBlast(pause);
        Board.GetEntireLineByBlock(Pair.Second, LineDirection.ThreeColumns, showsColor);
        yield return Wait.Seconds(pause);
        Board.powerBlastSounds(isStripe: true, Pair.Second._Candy);
        Board.GetEntireLineByBlock(Pair.Second, LineDirection.ThreeRows, showsColor);
        if (withSquare)
            Board.GetSquareMatrix(Pair.Second, 5, isBlastParticle: true, destroySelf: true);
        yield return Board.Start(Board.DestructionPass.Run());
        yield return Wait.Seconds(0.1f);
    }

    private IEnumerator<Wait> TripleLine(BlockManager other, int score)
    {
        var centre = Pair.Other(other);
        bool isUp = centre._Candy!.Kind == CandyKind.StripeUp;
        Begin(score, isCheered: false);
        TakeBack(other);
        yield return Board.Start(Fuse(centre));
        Blast(GamePlaySounds.pairLines, isStripe: true, centre._Candy);
        Board.GetEntireLineByBlock(centre, isUp ? LineDirection.ThreeColumns : LineDirection.ThreeRows);
        yield return Board.Start(Destroy([other]));
    }
}
