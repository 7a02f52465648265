using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The effects that the seasonal theme puts in place of the board's regular ones.</summary>
internal static class SeasonalEffects
{
    /// <summary>The orange candy is a pumpkin, with effects and a sound of its own.</summary>
    public static bool IsPumpkin(int color) => SeasonalTheme.IsThemedCandy(color) && SeasonalTheme.Is(SeasonalTheme.Halloween);

    /// <summary>Rises from a ghost that others gather on.</summary>
    public static string GoodiesTrail => $"Christmas_trail_{SeasonalTheme.GoodiesShown}";

    public static string Crumbs(int color)
        => SeasonalTheme.IsThemedCandy(color) && SeasonalTheme.PictureSet != "christmas" ? "theme_basic_candy" : $"CandyBasicParticle{color}";

    public static string Blast(Candy candy)
        => candy.Look == CandyLook.Ghost ? "christmas_blast" : IsPumpkin(candy.Color) ? "soda blast-theme" : $"soda_blast_{candy.Color}";

    public static string Ray(Candy? candy, int color, bool isColumn)
    {
        string kind = candy?.Look == CandyLook.Ghost ? SeasonalTheme.Is(SeasonalTheme.Valentine) ? "Valentine" : "Christmas"
            : IsPumpkin(color) ? "stripe_theme"
            : "stripe-blast";
        return $"{kind}-{(isColumn ? "verticle" : "horizontal")}";
    }

    /// <param name="regular">The effect of a walnut's or a wafer's layer outside the season.</param>
    public static string Stone(string regular) => regular switch
    {
        "wafer_ThreeLater" => Wafer(regular),
        "double layer plate" when SeasonalTheme.Is(SeasonalTheme.Halloween) => "halloween-two-layer-plate",
        "chocolate blast new" when SeasonalTheme.Is(SeasonalTheme.Halloween) => "halloween-parpal-dot",
        _ => regular,
    };

    private static string Wafer(string regular)
    {
        if (SeasonalTheme.Is(SeasonalTheme.Christmas))
            return "tripple_layer_christmas";
        if (SeasonalTheme.Is(SeasonalTheme.Valentine))
            return "tripple_layer_theme";
        return SeasonalTheme.Is(SeasonalTheme.Halloween) ? "tripple_layer_halloween" : regular;
    }
}
