namespace Tundrelle.Game.Services;

/// <summary>The currency of the system's region.</summary>
internal static class RegionCurrency
{
    private const string EuroRegions = "AD AT BE BG CY DE EE ES FI FR GR HR IE IT LT LU LV MC ME MT NL PT SI SK SM VA XK";

    /// <summary>Each of these codes begins with its region.</summary>
    private const string OwnCurrencies =
        "ARS AUD BRL CAD CHF CNY CZK DKK GBP HKD HUF IDR ILS INR ISK JPY KRW MXN MYR NOK NZD PHP PLN RON RUB SEK SGD THB TRY TWD UAH VND ZAR";

    /// <summary>A locale without a known region gives "USD".</summary>
    public static string Of(string locale)
    {
        string? region = SystemLocale.RegionOf(locale);
        if (region is null)
            return "USD";
        return EuroRegions.Split(' ').Contains(region)
            ? "EUR"
            : OwnCurrencies.Split(' ').FirstOrDefault(code => code.StartsWith(region, StringComparison.Ordinal)) ?? "USD";
    }
}
