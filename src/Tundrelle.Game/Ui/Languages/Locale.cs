using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Ui.Languages;

/// <summary>A language of the game.</summary>
/// <param name="languageName">Its English name, by which the player's choice is stored.</param>
/// <param name="languageTitle">Its name in the language itself.</param>
/// <param name="languageLocale">Its code, which names its text table: "EN", "ZHsi".</param>
/// <param name="isAvailable">Whether the language screens offer it.</param>
public sealed record Locale(string languageName, string languageTitle, string languageLocale, bool isAvailable = true)
{
    public Picture? languageFlag => FlagOf(languageLocale);

    /// <summary>A globe for a language whose flag is not drawn.</summary>
    public static Picture? FlagOf(string code)
        => World.Current.Content.Pictures.Find($"flags/{code}") ?? World.Current.Content.Pictures.Find("ui/icon_language");

    /// <summary>The game's code for a system locale such as "pt-BR" or "zh_TW.UTF-8", whether or not the game has that language.</summary>
    public static string CodeOf(string systemLocale)
    {
        return systemLocale.ToUpperInvariant().Split('-', '_', '.', '@') switch
        {
            ["ZH", "HANT" or "TW" or "HK" or "MO", ..] => "ZHtr",
            ["ZH", "HANS" or "CN" or "SG" or "MY", ..] => "ZHsi",
            ["ID", ..] => "IN",
            ["NB" or "NN", ..] => "NO",
            var parts => parts[0],
        };
    }
}
