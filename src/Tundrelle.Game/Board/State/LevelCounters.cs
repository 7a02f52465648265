using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.State;

/// <summary>What has been reached in this level so far: the score, and the count of each thing that a level can order.</summary>
public sealed class LevelCounters
{
    private readonly int[] _byOrder = new int[OrderKind.Last + 1];
    private readonly int[] _shownColors = new int[Candy.Colors];

    public int levelScore { get; set; }

    /// <summary>Moves left; 0 in a timed level. <see cref="GamePlay.SetMoves"/> also shows them.</summary>
    public int moveCount { get; set; }

    /// <summary>The moves that the level began with, plus those added since; -1 in a timed level.</summary>
    public int totalMoves { get; set; }

    public int MovesMade => totalMoves - moveCount;

    /// <summary>Seconds left in a timed level.</summary>
    public int timeCounter { get; set; } = -1;

    /// <summary>What is left of each objective that is counted down, by its number.</summary>
    public int[] Left { get; } = new int[Enum.GetValues<Objective>().Length];

    public int jellyCounter { get => Left[(int)Objective.Jelly]; set => Left[(int)Objective.Jelly] = value; }

    public int stoneCounter { get => Left[(int)Objective.Stone]; set => Left[(int)Objective.Stone] = value; }

    public int stripeStripe { get => _byOrder[OrderKind.TwoStripes]; set => _byOrder[OrderKind.TwoStripes] = value; }

    public int stripeWrap { get => _byOrder[OrderKind.StripeAndWrapped]; set => _byOrder[OrderKind.StripeAndWrapped] = value; }

    public int stripeChoc { get => _byOrder[OrderKind.StripeAndBomb]; set => _byOrder[OrderKind.StripeAndBomb] = value; }

    public int stripeSpec { get => _byOrder[OrderKind.StripeAndSpecial]; set => _byOrder[OrderKind.StripeAndSpecial] = value; }

    public int wrapWrap { get => _byOrder[OrderKind.TwoWrapped]; set => _byOrder[OrderKind.TwoWrapped] = value; }

    public int wrapChoc { get => _byOrder[OrderKind.WrappedAndBomb]; set => _byOrder[OrderKind.WrappedAndBomb] = value; }

    public int wrapSpec { get => _byOrder[OrderKind.WrappedAndSpecial]; set => _byOrder[OrderKind.WrappedAndSpecial] = value; }

    public int chocChoc { get => _byOrder[OrderKind.TwoBombs]; set => _byOrder[OrderKind.TwoBombs] = value; }

    public int chocSpec { get => _byOrder[OrderKind.BombAndSpecial]; set => _byOrder[OrderKind.BombAndSpecial] = value; }

    public int specSpec { get => _byOrder[OrderKind.TwoSpecials]; set => _byOrder[OrderKind.TwoSpecials] = value; }

    public int stripeCounter { get => _byOrder[OrderKind.Stripe]; set => _byOrder[OrderKind.Stripe] = value; }

    public int wrapCounter { get => _byOrder[OrderKind.Wrapped]; set => _byOrder[OrderKind.Wrapped] = value; }

    public int chocolateCounter { get => _byOrder[OrderKind.ColorBomb]; set => _byOrder[OrderKind.ColorBomb] = value; }

    /// <summary>The next stretch of moves with colours of its own.</summary>
    public int moveInterval { get; set; } = 1;

    /// <summary>Blasts of wrapped candies. Nothing reads it.</summary>
    public int wrapBlast { get; set; }

    /// <summary>Candies that a swap has set off and that are neither striped, wrapped nor a colour bomb. Nothing reads it.</summary>
    public int specialCounter { get; set; }

    /// <summary>Swap resolutions started.</summary>
    public int match3Counts { get; set; }

    /// <summary>Moves in a row that made a special.</summary>
    public int contPowerCount { get; set; }

    /// <summary>Moves in a row that removed the same colour, from 1 to 4. Nothing reads it but the next move.</summary>
    public int contCandyCount { get; set; } = 1;

    /// <summary>The colour removed last by a swap.</summary>
    public int lastCandyBreak { get; set; } = -1;

    /// <summary>How much of an order kind has been reached; kinds 0 to 6 are the colours 1 to 7.</summary>
    public int Reached(int orderKind) => _byOrder[orderKind];

    public void Count(int orderKind, int more = 1) => _byOrder[orderKind] += more;

    public void Count(LevelGoal order, int more = 1) => Count(order.OrderKind, more);

    /// <summary>The count that the HUD shows: a colour counts there once the candy has arrived.</summary>
    public int Shown(int orderKind) => OrderKind.IsColor(orderKind) ? _shownColors[orderKind] : _byOrder[orderKind];

    public void ShowColor(int color) => _shownColors[color - 1] = _byOrder[color - 1];
}
