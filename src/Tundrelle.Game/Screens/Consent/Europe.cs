using Tundrelle.Game.Services;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>Tells whose privacy falls under the European rules, by the currency that they pay in.</summary>
internal static class Europe
{
    private static readonly (string Currency, string Regions)[] s_currencies =
    [
        ("EUR", "AD AT BE CY DE EE ES FI FR GR IE IT LT LU LV MC ME MT NL PT SI SK SM VA XK"),
        ("BGN", "BG"), ("CZK", "CZ"), ("DKK", "DK"), ("HRK", "HR"), ("HUF", "HU"), ("PLN", "PL"), ("RON", "RO"), ("SEK", "SE"), ("GBP", "GB"),
    ];

    public static bool HasCurrency(string code) => s_currencies.Any(row => row.Currency == code);

    /// <summary>The currency of the region in a system locale such as "de_AT.UTF-8"; empty outside Europe and without a region.</summary>
    public static string CurrencyOf(string locale)
    {
        string? region = SystemLocale.RegionOf(locale);
        return s_currencies.FirstOrDefault(row => row.Regions.Split(' ').Contains(region)).Currency ?? "";
    }
}
