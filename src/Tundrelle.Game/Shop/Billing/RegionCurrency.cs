namespace Tundrelle.Game.Shop.Billing;

/// <summary>The currency of the system's region. The program runs with invariant globalization, so the framework does not know it.</summary>
internal static class RegionCurrency
{
    private const string EuroRegions = "AD AT BE BG CY DE EE ES FI FR GR HR IE IT LT LU LV MC ME MT NL PT SI SK SM";

    /// <summary>Each of these codes begins with its region.</summary>
    private const string OwnCurrencies =
        "ARS AUD BRL CAD CHF CNY CZK DKK GBP HKD HUF IDR ILS INR ISK JPY KRW MXN MYR NOK NZD PHP PLN RON RUB SEK SGD THB TRY TWD UAH VND ZAR";

    /// <param name="locale">Such as "de-DE", "zh-Hant-TW" or "sv_SE.UTF-8". One without a known region gives "USD".</param>
    public static string Of(string locale)
    {
        string? region = locale.Split('.', '@')[0].Split('-', '_').Skip(1).FirstOrDefault(static part => part.Length == 2)?.ToUpperInvariant();
        if (region is null)
            return "USD";
        return EuroRegions.Split(' ').Contains(region)
            ? "EUR"
            : OwnCurrencies.Split(' ').FirstOrDefault(code => code.StartsWith(region, StringComparison.Ordinal)) ?? "USD";
    }
}
