using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Cells;

/// <summary>The names of the pictures that candies show, made once.</summary>
internal static class CandyPictures
{
    private static readonly string[] s_plain = Names("");
    private static readonly string[] s_stripeUp = Names("_Stripe_Up");
    private static readonly string[] s_stripeSide = Names("_Stripe_Side");
    private static readonly string[] s_wrapped = Names("_Wrapper");
    private static readonly string[] s_coloredBomb = Names("_Fish_Wrapper");
    private static readonly string[] s_plus = Names("_Wrapper_Plus");

    public static string Of(Candy candy) => candy.Kind switch
    {
        CandyKind.StripeUp => s_stripeUp[candy.Color],
        CandyKind.StripeSide => s_stripeSide[candy.Color],
        CandyKind.Wrapped => s_wrapped[candy.Color],
        CandyKind.ColorBomb => candy.ShowsColor ? s_coloredBomb[candy.Color] : "butterflyMain",
        CandyKind.Plus => s_plus[candy.Color],
        CandyKind.PlusPower => "plus-power",
        CandyKind.FreezeBlast => "freez-blast",
        CandyKind.Special => "SpecialCandy",
        _ => s_plain[candy.Color],
    };

    /// <summary>The picture of a special not yet on a candy.</summary>
    public static string Of(SpecialType type, int color) => type switch
    {
        SpecialType.StripeUp => s_stripeUp[color],
        SpecialType.StripeSide => s_stripeSide[color],
        SpecialType.Wrapped => s_wrapped[color],
        SpecialType.ColorBomb => "butterflyMain",
        _ => s_plus[color],
    };

    private static string[] Names(string suffix)
        => [.. Enumerable.Range(0, Candy.Colors + 1).Select(color => $"Candy_{color}{suffix}")];
}
