using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Board.Match;

/// <summary>
/// What a colour bomb does together with another candy. It picks the candies of a colour, or of two when it shows one of
/// its own; the rest of the board hides while trails fly to them.
/// </summary>
internal sealed class ColorBombPairs(GamePlay board, SwappedPair pair)
{
    private const float FlightSeconds = 1;
    private const int ScoreForEach = 50;

    /// <summary>The whole board.</summary>
    public IEnumerator<Wait> Two()
    {
        board.Counters.chocChoc++;
        board.Counters.chocolateCounter += 2;
        board.Pass.isFromTwoRainbow = true;
        Begin(15000);
        Queue([pair.Second]);
        board.PlayClip(GamePlaySounds.fivePlusFive);
        board.BlackBgAnimForButterfly1();
        board.Effects.BombsMeet(pair.First, pair.Second);
        yield return Wait.Seconds(1.1f);

        var all = new List<BlockManager>();
        foreach (var cell in board.Cells)
        {
            if (cell._BlockType.IsPlayable && (cell._Candy is not { } candy || candy.Kind.Has(Trait.TakenByBombs)))
                all.Add(cell);
            board.DowngradeBlockEnergy(cell, checkForAdjacent: false, fromSwap: false);
        }
        Queue(all);
        yield return Wait.Seconds(0.3f);
        yield return board.Start(board.UpdateMatchBlocks());
    }

    /// <summary>All candies of the other's colour, then those of the colour that the bomb shows.</summary>
    public IEnumerator<Wait> WithPlain()
    {
        board.Counters.chocolateCounter++;
        pair.SwapsBack = false;
        Cheer();
        var bomb = pair.CellOf(CandyKind.ColorBomb);
        int color = pair.Other(bomb)._Candy!.Color;
        int own = OwnColor(bomb, color);
        List<BlockManager> first = bomb._Candy!.ShowsColor ? [] : [bomb];
        List<BlockManager> second = [bomb];
        Disarm(bomb);
        board.BlackBgAnimForButterfly();
        if (own != 0)
            Pick(own, first);
        Pick(color, own != 0 ? second : first);
        board.Effects.HideAllBut(first, second);
        if (first.Count > 1)
            board.PlayClip(GamePlaySounds.match5TrailSound);
        yield return board.Start(DestroyColor(bomb, first));
        if (own != 0)
        {
            board.PlayClip(GamePlaySounds.match5TrailSound);
            yield return board.Start(DestroyColor(bomb, second));
        }
    }

    /// <summary>All plain candies of the colour become stripes.</summary>
    public IEnumerator<Wait> WithStripe()
    {
        board.Counters.stripeChoc++;
        board.Counters.stripeCounter++;
        return Convert(1500, _ => board.World.Rules.Coin() ? SpecialType.StripeUp : SpecialType.StripeSide);
    }

    /// <summary>All plain candies of the colour become wrapped.</summary>
    public IEnumerator<Wait> WithWrapped()
    {
        board.Counters.wrapChoc++;
        board.Counters.wrapCounter++;
        return Convert(1500, static _ => SpecialType.Wrapped);
    }

    /// <summary>All plain candies of the colour become plus candies.</summary>
    public IEnumerator<Wait> WithPlus()
    {
        board.Counters.wrapCounter++;
        return Convert(15000, static _ => SpecialType.Plus);
    }

    /// <summary>The plain candies of the bomb's own colour become wrapped and stripes in turn; both swapped candies go.</summary>
    public IEnumerator<Wait> WithFreezeBlast()
    {
        Begin(1500);
        var bomb = pair.CellOf(CandyKind.ColorBomb);
        Disarm(pair.First);
        Disarm(pair.Second);
        board.Work.MarkCell(pair.First);
        board.Work.MarkCell(pair.Second);
        board.BlackBgAnimForButterfly();
        var targets = PlainOf(bomb._Candy!.Color, bomb);
        board.Effects.HideAllBut(targets, [pair.First, pair.Second]);
        board.PlayClip(GamePlaySounds.match5TrailSound);
        Send(bomb, targets, i => i % 2 == 0 ? SpecialType.Wrapped
            : board.World.Rules.Coin() ? SpecialType.StripeUp : SpecialType.StripeSide);
        yield return Wait.Seconds(FlightSeconds);
        board.Effects.ShowAll();
        Queue([pair.First, pair.Second]);
        yield return board.Start(board.UpdateMatchBlocks());
    }

    /// <summary>Only the two go; the bomb does not fire.</summary>
    public IEnumerator<Wait> WithSpecial()
    {
        board.Counters.chocSpec++;
        board.Counters.specialCounter++;
        board.Counters.chocolateCounter++;
        Begin(100, isCheered: false);
        foreach (var cell in (ReadOnlySpan<BlockManager>)[pair.First, pair.Second])
        {
            Disarm(cell);
            board.UpdateCandyCounter(cell, increase: false);
            board.UpdateNewCandyCounter(cell);
        }
        Queue([pair.First, pair.Second]);
        return board.UpdateMatchBlocks();
    }

    /// <summary>The candies of the other special's colour take its power and stay on the board with it; only the bomb goes.</summary>
    private IEnumerator<Wait> Convert(int score, Func<int, SpecialType> power)
    {
        board.Counters.chocolateCounter++;
        Begin(score);
        var bomb = pair.CellOf(CandyKind.ColorBomb);
        var other = pair.Other(bomb);
        int color = other._Candy!.Color;
        int own = OwnColor(bomb, color);
        Disarm(bomb);
        board.Work.MarkCell(other);
        board.Work.MarkCell(bomb);
        board.BlackBgAnimForButterfly();
        var first = PlainOf(color, bomb);
        var second = own == 0 ? [] : PlainOf(own, bomb);
        board.Effects.HideAllBut(first, [.. second, bomb, other]);
        Send(bomb, first, power);
        if (first.Count > 0)
            yield return Wait.Seconds(FlightSeconds);
        if (own != 0)
        {
            board.PlayClip(GamePlaySounds.match5TrailSound);
            Send(bomb, second, power);
            yield return Wait.Seconds(FlightSeconds);
        }
        board.Effects.ShowAll();
        Queue([bomb]);
        yield return board.Start(board.UpdateMatchBlocks());
    }

    private void Begin(int score, bool isCheered = true)
    {
        pair.Begin();
        board.AddScore(score);
        if (isCheered)
            Cheer();
    }

    private static void Cheer() => GamePlayUI.instance.PlayGirl("Girl_Extreme_Happy");

    /// <summary>The second colour that a bomb picks: the one that it shows, unless the other candy has it too; 0 for none.</summary>
    private static int OwnColor(BlockManager bomb, int otherColor)
        => bomb._Candy is { ShowsColor: true } candy && candy.Color != otherColor ? candy.Color : 0;

    private static void Disarm(BlockManager cell)
    {
        cell._Candy!.Kind = CandyKind.Plain;
        cell._Candy.Look = CandyLook.None;
    }

    private void Pick(int color, List<BlockManager> cells)
    {
        foreach (var cell in board.GetAllSameTypedObject(color, isFromPower: false))
            cells.AddOnce(cell);
    }

    private List<BlockManager> PlainOf(int color, BlockManager bomb)
    {
        var found = new List<BlockManager>();
        foreach (var cell in board.Cells)
        {
            if (cell != bomb && cell._Candy is { IsPlain: true } && Admission.IsOfColor(cell, color))
                found.Add(cell);
        }
        return found;
    }

    private IEnumerator<Wait> DestroyColor(BlockManager bomb, List<BlockManager> cells)
    {
        board.Effects.Trails(bomb, cells);
        if (cells.Count > 1)
            yield return Wait.Seconds(FlightSeconds);
        board.AddScore(cells.Count * ScoreForEach);
        Queue(cells);
        yield return board.Start(board.UpdateMatchBlocks());
    }

    private void Send(BlockManager bomb, List<BlockManager> targets, Func<int, SpecialType> power)
    {
        board.Effects.Trails(bomb, targets);
        for (int i = 0; i < targets.Count; i++)
            board.Start(board.butterEndAnim(targets[i], power(i)));
    }

    private void Queue(List<BlockManager> cells) => board.addToMatchedBlock(cells, checkForAdjacent: false, matchFromSwiped: true);
}
