using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Games;

/// <summary>Scores cells and moves for the simple player by how much they help the level's goals.</summary>
internal sealed class GoalSense(GamePlay board)
{
    private const int Five = 40;
    private const int Corner = 25;
    private const int Four = 18;
    private const int Square = 14;

    /// <summary>Firing a special by itself spends a move.</summary>
    private const int Tap = 4;

    private const int Spoilt = -40;

    private const int OrderedSpecial = 30;

    private const int Layer = 6;
    private const int InTheWay = 4;
    private const int OrderedCandy = 4;
    private const int OrderedPair = 200;
    private const int Stirred = 2;

    /// <summary>The fewer layers are left, the more each one is worth.</summary>
    private const int LastLayers = 50;

    private const int Unknown = int.MinValue;

    private readonly PairSense _pairs = new(board);
    private readonly int[] _cleared = AllUnknown(board);
    private readonly int[] _stirsFrom = FindStirring(board);
    private readonly int _jelly = Worth(board, Objective.Jelly, board.Counters.jellyCounter);
    private readonly int _walnut = Worth(board, Objective.Stone, board.Counters.stoneCounter);

    /// <summary>The shapes that make specials, biggest first.</summary>
    public int FiveInARow => Five + Ordered(board, OrderKind.ColorBomb) + _pairs.WorthOfMaking(2);

    public int CornerOrCross => Corner + Ordered(board, OrderKind.Wrapped) + _pairs.WorthOfMaking(1);

    public int FourInARow => Four + Ordered(board, OrderKind.Stripe) + _pairs.WorthOfMaking(0);

    public int SquareOfFour => Square;

    /// <summary>The value of clearing the cell by a blast or a match.</summary>
    public int Cleared(BlockManager cell)
    {
        // Many moves clear the same cells.
        ref int known = ref _cleared[cell._RowID * board.TotalColumnCount + cell._ColumnID];
        return known != Unknown ? known : known = ValueOf(cell);
    }

    private int ValueOf(BlockManager cell)
    {
        int value = 1 + Color(cell) + (cell._RowID >= _stirsFrom[cell._ColumnID] ? Stirred : 0);
        foreach (var element in board.Elements.Present)
            value += element.Worth(cell);
        if (cell.StoneLayers > 0)
            return value + Math.Max(_walnut, InTheWay);
        if (cell.JellyLayers > 0)
            value += _jelly;
        return cell._BlockType.IsWired ? value + InTheWay : value;
    }

    /// <summary>The value of the damage that a match of that colour on the cell does to its neighbours.</summary>
    public int Beside(BlockManager cell, int color)
    {
        int value = 0;
        foreach (var other in cell._AdjacentBlocks)
        {
            if (other.StoneLayers > 0)
                value += Math.Max(_walnut, InTheWay);
            foreach (var element in board.Elements.Present)
                value += element.WorthBeside(other, color);
        }
        return value;
    }

    /// <summary>The level orders the candy on the cell, or something collects its colour.</summary>
    public int Color(BlockManager cell)
    {
        if (cell._Candy is not { IsPlain: true } candy)
            return 0;
        bool isCollected = board.Elements.Wants(candy.Color) || board.Elements.Attracting(candy.Color) is not null;
        return isCollected || board.Rules.IsOrdered(candy) ? OrderedCandy * (candy.Count + 1) : 0;
    }

    /// <summary>The value of tapping a special. While the level orders pairs, specials are saved for them.</summary>
    public int WorthOfTap(BlockManager cell)
    {
        if (board.Rules.orderNo.Exists(OrderKind.IsPair))
            return Spoilt;
        return Tap + (PairSense.RankOf(cell._Candy!.Kind) is var rank and >= 0 ? Ordered(board, OrderKind.Stripe + rank) : 0);
    }

    /// <summary>
    /// The value of swapping two specials, or a colour bomb and a candy. While the level orders pairs, no other swap may spend what they need.
    /// </summary>
    public int WorthOfPair(BlockManager one, BlockManager other)
        => board.Rules.orderNo.Contains(OrderOf(one._Candy!.Kind, other._Candy!.Kind)) ? OrderedPair
            : board.Rules.orderNo.Exists(OrderKind.IsPair) ? -OrderedPair : 0;

    /// <summary>What a match does to the pair that the level orders.</summary>
    public int WorthForPair(MatchMaker match) => _pairs.WorthOf(match);

    private static int[] AllUnknown(GamePlay board)
    {
        int[] values = new int[board.TotalRowCount * board.TotalColumnCount];
        Array.Fill(values, Unknown);
        return values;
    }

    private static int Ordered(GamePlay board, int kind) => board.Rules.orderNo.Contains(kind) ? OrderedSpecial : 0;

    private static int Worth(GamePlay board, Objective objective, int left)
        => board.Rules.IsOpen(objective) ? Layer + LastLayers / Math.Max(1, left) : 0;

    /// <summary>
    /// For each column, the topmost row in which a clear changes the candies around a layer. Clears in lower rows
    /// do too.
    /// </summary>
    private static int[] FindStirring(GamePlay board)
    {
        int[] from = new int[board.TotalColumnCount];
        Array.Fill(from, int.MaxValue);
        foreach (var cell in board.Cells)
        {
            if (cell.JellyLayers == 0 && cell.StoneLayers == 0)
                continue;
            for (int column = Math.Max(0, cell._ColumnID - 2); column <= cell._ColumnID + 2 && column < from.Length; column++)
                from[column] = Math.Min(from[column], cell._RowID);
        }
        return from;
    }

    /// <summary>The order kind that counts such pairs, or -1.</summary>
    private static int OrderOf(CandyKind one, CandyKind other) => (PairSense.RankOf(one), PairSense.RankOf(other)) switch
    {
        (0, 0) => OrderKind.TwoStripes,
        (0, 1) or (1, 0) => OrderKind.StripeAndWrapped,
        (0, 2) or (2, 0) => OrderKind.StripeAndBomb,
        (1, 1) => OrderKind.TwoWrapped,
        (1, 2) or (2, 1) => OrderKind.WrappedAndBomb,
        (2, 2) => OrderKind.TwoBombs,
        (0, _) or (_, 0) when one == CandyKind.Plus || other == CandyKind.Plus => OrderKind.StripeAndSpecial,
        _ when one != CandyKind.Special && other != CandyKind.Special => -1,
        (0, _) or (_, 0) => OrderKind.StripeAndSpecial,
        (1, _) or (_, 1) => OrderKind.WrappedAndSpecial,
        (2, _) or (_, 2) => OrderKind.BombAndSpecial,
        _ => one == other ? OrderKind.TwoSpecials : -1,
    };
}
