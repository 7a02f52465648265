namespace Tundrelle.Game.Ui.Languages;

/// <summary>A language of the game.</summary>
/// <param name="languageName">Its English name, by which the player's choice is stored.</param>
/// <param name="languageTitle">Its name in the language itself.</param>
/// <param name="languageLocale">Its code, which names its text table: "EN", "ZHsi".</param>
public sealed record Locale(string languageName, string languageTitle, string languageLocale);
