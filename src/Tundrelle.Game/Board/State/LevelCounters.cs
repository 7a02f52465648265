using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.State;

/// <summary>What was reached in this level so far: the score, and how often each thing happened that a level can order.</summary>
public sealed class LevelCounters
{
    /// <summary>Order kinds run from 0 to 49.</summary>
    public const int OrderKinds = 50;

    private readonly int[] _byOrder = new int[OrderKinds];
    private readonly int[] _shownColors = new int[Candy.Colors];

    public int levelScore { get; set; }

    /// <summary>Snow layers still to clear.</summary>
    public int jellyCounter { get; set; }

    /// <summary>Walnut layers still to break.</summary>
    public int stoneCounter { get; set; }

    public int stripeStripe { get => _byOrder[7]; set => _byOrder[7] = value; }

    public int stripeWrap { get => _byOrder[8]; set => _byOrder[8] = value; }

    public int stripeChoc { get => _byOrder[9]; set => _byOrder[9] = value; }

    public int stripeSpec { get => _byOrder[10]; set => _byOrder[10] = value; }

    public int wrapWrap { get => _byOrder[11]; set => _byOrder[11] = value; }

    public int wrapChoc { get => _byOrder[12]; set => _byOrder[12] = value; }

    public int wrapSpec { get => _byOrder[13]; set => _byOrder[13] = value; }

    public int chocChoc { get => _byOrder[14]; set => _byOrder[14] = value; }

    public int chocSpec { get => _byOrder[15]; set => _byOrder[15] = value; }

    public int specSpec { get => _byOrder[16]; set => _byOrder[16] = value; }

    public int stripeCounter { get => _byOrder[17]; set => _byOrder[17] = value; }

    public int wrapCounter { get => _byOrder[18]; set => _byOrder[18] = value; }

    public int chocolateCounter { get => _byOrder[19]; set => _byOrder[19] = value; }

    /// <summary>The next stretch of moves with colours of its own.</summary>
    public int moveInterval { get; set; } = 1;

    public int wrapBlast { get; set; }

    public int specialCounter { get; set; }

    /// <summary>Swap resolutions started.</summary>
    public int match3Counts { get; set; }

    /// <summary>Moves in a row that made a special.</summary>
    public int contPowerCount { get; set; }

    public int contCandyCount { get; set; } = 1;

    /// <summary>The colour removed last by a swap.</summary>
    public int lastCandyBreak { get; set; } = -1;

    /// <summary>How often the thing that an order kind names was reached; kinds 0 to 6 are the colours 1 to 7.</summary>
    public int Reached(int orderKind) => _byOrder[orderKind];

    public void Count(int orderKind, int more = 1) => _byOrder[orderKind] += more;

    public static bool IsColor(int orderKind) => orderKind < Candy.Colors;

    /// <summary>The same as the HUD shows it: colours follow when the candies have arrived there.</summary>
    public int Shown(int orderKind) => IsColor(orderKind) ? _shownColors[orderKind] : _byOrder[orderKind];

    public void ShowColor(int color) => _shownColors[color - 1] = _byOrder[color - 1];
}
