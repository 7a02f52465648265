namespace Tundrelle.Game.Shop;

/// <summary>The language that a store's currency or country suggests.</summary>
public sealed partial class InAppDataManager
{
    /// <returns>Empty for a currency that suggests no single language.</returns>
    [Dormant("the system names the language")]
    public static string getLanguageFromCurrancyCode(string? currency) => currency switch
    {
        "IDR" => "IN",
        "DKK" or "MYR" or "HUF" or "SEK" or "JPY" or "RON" or "CZK" or "RUB" or "NOK" or "KRW" or "TRY" or "VND" or "PLN" or "CNY"
            => GetcountryFromAlphaCode(currency[..2]),
        _ => "",
    };

    /// <returns>Empty for a country without a language of the game.</returns>
    public static string GetcountryFromAlphaCode(string? alpha2Code) => alpha2Code switch
    {
        "PL" or "ES" or "TR" or "DE" or "PT" or "NL" or "NO" or "ID" or "SK" or "VN" or "IT" or "RU" or "HU" or "FR" or "FI" or "RO" => alpha2Code,
        "KR" => "KO",
        "JP" => "JA",
        "DK" => "DA",
        "SE" => "SV",
        "GR" => "EL",
        "CZ" => "CS",
        "MY" or "SG" => "MS",
        "CN" => "ZHsi",
        _ => "",
    };
}
