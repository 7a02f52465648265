namespace Tundrelle.Game.Level.Documents;

/// <summary>The things that levels order, as their files number them. 0 to 6 are candies of the colours 1 to 7.</summary>
public static class OrderKind
{
    /// <summary>Pairs of specials that were swapped together.</summary>
    public const int TwoStripes = 7;
    public const int StripeAndWrapped = 8;
    public const int StripeAndBomb = 9;
    public const int StripeAndSpecial = 10;
    public const int TwoWrapped = 11;
    public const int WrappedAndBomb = 12;
    public const int WrappedAndSpecial = 13;
    public const int TwoBombs = 14;
    public const int BombAndSpecial = 15;
    public const int TwoSpecials = 16;

    /// <summary>Specials that fired, of any colour.</summary>
    public const int Stripe = 17;
    public const int Wrapped = 18;
    public const int ColorBomb = 19;

    public const int Last = 49;

    public static bool IsColor(int kind) => kind < Candy.Colors;

    public static bool IsPair(int kind) => kind is >= TwoStripes and <= TwoSpecials;
}
