using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Hints;

/// <summary>Keeps hints from spending a special that an order wants to be swapped with another one.</summary>
internal sealed class OrderedPairs(GamePlay board)
{
    /// <summary>Is a pair of specials still ordered?</summary>
    public bool Any => board.Rules.orderNo.Exists(OrderKind.IsPair);

    /// <summary>Does the move spend one that is wanted for a pair, without being that pair?</summary>
    public bool AreSpoiltBy(MatchMaker move)
    {
        bool spoils = false;
        foreach (int order in board.Rules.orderNo)
        {
            if (Members(order) is not var (one, other))
                continue;
            var first = TypeOf(move.CurrentBlock);
            if (move.MatchingBlocks is null && TypeOf(move.SwapingBlock) is var second && ((first, second) == (one, other) || (second, first) == (one, other)))
                return false;
            spoils |= Wants(first) || (move.MatchingBlocks?.Any(cell => Wants(TypeOf(cell))) ?? Wants(TypeOf(move.SwapingBlock)));

            bool Wants(CandyKind kind) => kind == one || kind == other;
        }
        return spoils;
    }

    /// <summary>Both kinds of stripes count as one.</summary>
    private static CandyKind TypeOf(BlockManager? cell) => cell?._Candy?.Kind switch
    {
        CandyKind.StripeUp or CandyKind.StripeSide => CandyKind.StripeUp,
        { } kind => kind,
        null => CandyKind.Plain,
    };

    private static (CandyKind, CandyKind)? Members(int order) => order switch
    {
        OrderKind.TwoStripes => (CandyKind.StripeUp, CandyKind.StripeUp),
        OrderKind.StripeAndWrapped => (CandyKind.StripeUp, CandyKind.Wrapped),
        OrderKind.StripeAndBomb => (CandyKind.StripeUp, CandyKind.ColorBomb),
        OrderKind.StripeAndSpecial => (CandyKind.StripeUp, CandyKind.Special),
        OrderKind.TwoWrapped => (CandyKind.Wrapped, CandyKind.Wrapped),
        OrderKind.WrappedAndBomb => (CandyKind.Wrapped, CandyKind.ColorBomb),
        OrderKind.WrappedAndSpecial => (CandyKind.Wrapped, CandyKind.Special),
        OrderKind.TwoBombs => (CandyKind.ColorBomb, CandyKind.ColorBomb),
        OrderKind.BombAndSpecial => (CandyKind.ColorBomb, CandyKind.Special),
        OrderKind.TwoSpecials => (CandyKind.Special, CandyKind.Special),
        _ => null,
    };
}
