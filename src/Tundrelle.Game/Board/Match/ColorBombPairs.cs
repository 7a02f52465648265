using Tundrelle.Game.Board.Areas;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// What a colour bomb does together with another candy. It picks the candies of a colour, or of two when it shows one of
/// its own; the rest of the board is dimmed while trails fly to them.
/// </summary>
internal sealed class ColorBombPairs(GamePlay board, SwappedPair pair) : PairEffect(board, pair)
{
    private const float FlightSeconds = 1;
    private const int ScoreForEach = 50;

    /// <summary>Clears the whole board.</summary>
    public IEnumerator<Wait> Two()
    {
        Board.Counters.chocChoc++;
        Board.Counters.chocolateCounter += 2;
        Board.Pass.isFromTwoRainbow = true;
        BeginPair(15000);
        Queue([Pair.Second]);
        Board.PlayClip(GamePlaySounds.fivePlusFive);
        Board.BlackBgAnimForButterfly1();
        Board.Effects.BombsMeet(Pair.First, Pair.Second);
        yield return Wait.Seconds(1.1f);

        var all = new List<BlockManager>();
        foreach (var cell in Board.Cells)
        {
            if (cell._BlockType.IsPlayable && (cell._Candy is not { } candy || candy.Kind.Has(Trait.TakenByBombs)))
                all.Add(cell);
            Board.DowngradeBlockEnergy(cell, checkForAdjacent: false, fromSwap: false);
        }
        Queue(all);
        Board.Effects.StrikeAround(Board.Middle, all);
        yield return Wait.Seconds(0.3f);
        yield return Board.Start(Board.DestructionPass.Run());
    }

    /// <summary>Clears all candies of the other's colour, then those of the colour that the bomb shows.</summary>
    public IEnumerator<Wait> WithPlain()
    {
        Board.Counters.chocolateCounter++;
        Pair.SwapsBack = false;
        Cheer();
        var bomb = Pair.CellOf(CandyKind.ColorBomb);
        int color = Pair.Other(bomb)._Candy!.Color;
        int own = OwnColor(bomb, color);
        List<BlockManager> first = bomb._Candy!.ShowsColor ? [] : [bomb];
        List<BlockManager> second = [bomb];
        Disarm(bomb);
        Board.BlackBgAnimForButterfly();
        if (own != 0)
            Pick(own, first);
        Pick(color, own != 0 ? second : first);
        Board.Effects.DimAllBut(first, second, Trait.StaysInView | Trait.StaysBesidePlain);
        if (first.Count > 1)
            Board.PlayClip(GamePlaySounds.match5TrailSound);
        yield return Board.Start(DestroyColor(bomb, first, isLast: own == 0));
        if (own != 0)
        {
            Board.PlayClip(GamePlaySounds.match5TrailSound);
            yield return Board.Start(DestroyColor(bomb, second, isLast: true));
        }
    }

    /// <summary>All plain candies of the colour become stripes.</summary>
    public IEnumerator<Wait> WithStripe()
    {
        Board.Counters.stripeChoc++;
        Board.Counters.stripeCounter++;
        return Convert(1500, _ => Board.AnyStripe());
    }

    /// <summary>All plain candies of the colour become wrapped.</summary>
    public IEnumerator<Wait> WithWrapped()
    {
        Board.Counters.wrapChoc++;
        Board.Counters.wrapCounter++;
        return Convert(1500, static _ => SpecialType.Wrapped);
    }

    /// <summary>All plain candies of the colour become plus candies.</summary>
    public IEnumerator<Wait> WithPlus()
    {
        Board.Counters.wrapCounter++;
        return Convert(15000, static _ => SpecialType.Plus);
    }

    /// <summary>The plain candies of the bomb's own colour become wrapped and stripes in turn; both swapped candies go.</summary>
    public IEnumerator<Wait> WithFreezeBlast()
    {
        BeginPair(1500);
        var bomb = Pair.CellOf(CandyKind.ColorBomb);
        Disarm(Pair.First);
        Disarm(Pair.Second);
        Board.Work.MarkCell(Pair.First);
        Board.Work.MarkCell(Pair.Second);
        Board.BlackBgAnimForButterfly();
        var targets = PlainOf(bomb._Candy!.Color, bomb);
        Board.Effects.DimAllBut(targets, [Pair.First, Pair.Second]);
        yield return Board.Start(Send(bomb, targets, i => i % 2 == 0 ? SpecialType.Wrapped : Board.AnyStripe()));
        Board.Effects.ShowAll();
        yield return Board.Start(Destroy([Pair.First, Pair.Second]));
    }

    /// <summary>Removes only the two; the bomb does not fire.</summary>
    public IEnumerator<Wait> WithSpecial()
    {
        Board.Counters.chocSpec++;
        Board.Counters.specialCounter++;
        Board.Counters.chocolateCounter++;
        Pair.KeepsBadges = true;
        BeginPair(100, isCheered: false);
        TakeBack(Pair.First);
        TakeBack(Pair.Second);
        return Destroy([Pair.First, Pair.Second]);
    }

    /// <summary>The candies of the other special's colour take its power and stay on the board with it; only the bomb goes.</summary>
    private IEnumerator<Wait> Convert(int score, Func<int, SpecialType> power)
    {
        Board.Counters.chocolateCounter++;
        BeginPair(score);
        var bomb = Pair.CellOf(CandyKind.ColorBomb);
        var other = Pair.Other(bomb);
        int color = other._Candy!.Color;
        int own = OwnColor(bomb, color);
        // The colour that a bomb shows has a wave of its own, even if the first has taken all of it.
        bool hasTwoWaves = bomb._Candy!.ShowsColor;
        Disarm(bomb);
        Board.Work.MarkCell(other);
        Board.Work.MarkCell(bomb);
        Board.BlackBgAnimForButterfly();
        var first = PlainOf(color, bomb);
        var second = own == 0 ? [] : PlainOf(own, bomb);
        Board.Effects.DimAllBut(first, [.. second, bomb, other]);
        if (first.Count > 0)
            yield return Board.Start(Send(bomb, first, power));
        if (hasTwoWaves)
            yield return Board.Start(Send(bomb, second, power));
        Board.Effects.ShowAll();
        yield return Board.Start(Destroy([bomb]));
    }

    /// <summary>The second colour that a bomb picks: the one that it shows, unless the other candy has it too; 0 for none.</summary>
    private static int OwnColor(BlockManager bomb, int otherColor)
        => bomb._Candy is { ShowsColor: true } candy && candy.Color != otherColor ? candy.Color : 0;

    private void Pick(int color, List<BlockManager> cells)
    {
        foreach (var cell in Board.GetAllSameTypedObject(color, isFromPower: false))
            cells.AddOnce(cell);
    }

    private List<BlockManager> PlainOf(int color, BlockManager bomb)
    {
        var found = new List<BlockManager>();
        foreach (var cell in Board.Cells)
        {
            if (cell != bomb && cell._Candy is { IsPlain: true } && Admission.IsOfColor(cell, color))
                found.Add(cell);
        }
        return found;
    }

    private IEnumerator<Wait> DestroyColor(BlockManager bomb, List<BlockManager> cells, bool isLast)
    {
        Board.Effects.Trails(bomb, cells);
        if (isLast)
            Board.Effects.ShowAllIn(FlightSeconds);
        if (cells.Count > 1)
            yield return Wait.Seconds(FlightSeconds);
        Board.AddScore(cells.Count * ScoreForEach);
        Board.Effects.StrikeAround(bomb._Block.Position, cells);
        yield return Board.Start(Destroy(cells));
    }

    /// <summary>Trails bring the power to the targets and land with a blow.</summary>
    private IEnumerator<Wait> Send(BlockManager bomb, List<BlockManager> targets, Func<int, SpecialType> power)
    {
        Board.PlayClip(GamePlaySounds.match5TrailSound);
        Board.Effects.Trails(bomb, targets);
        for (int i = 0; i < targets.Count; i++)
            Board.Start(Board.butterEndAnim(targets[i], power(i)));
        yield return Wait.Seconds(FlightSeconds);
        Board.Effects.Blow();
    }
}
