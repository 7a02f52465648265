using System.Xml.Linq;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Ui.Languages;

/// <summary>
/// The current language and its texts. Missing texts fall back to English. The languages are listed in
/// content/texts/Locale.xml, their texts in content/texts/Locales.
/// </summary>
public sealed class LocaleManager : Singleton<LocaleManager>
{
    private const string StoredName = "CurrentLanguage";
    private const string StoredChoice = "systemLanguageOnLaunch";
    private const string DefaultCode = "EN";

    private TextTable? _texts;
    private TextTable? _english;

    private event Action<Locale>? Changed;

    /// <summary>Raised after a change of language, once the new texts are loaded.</summary>
    public static event Action<Locale> OnLocaleChangedEvent
    {
        add => instance.Changed += value;
        remove => instance.Changed -= value;
    }

    /// <summary>The languages in the order of the language menu.</summary>
    public IReadOnlyList<Locale> locales { get; private set; } = [];

    /// <summary>Those that the language screens offer.</summary>
    public IReadOnlyList<Locale> Offered => [.. locales.Where(static locale => locale.isAvailable)];

    public Locale? currentLocale { get; private set; }

    public void ChangeLocale(Locale? locale)
    {
        if (locale is null)
            return;
        World.Preferences.SetString(StoredName, locale.languageName);
        if (Load(locale.languageLocale) is not { } texts)
            return;
        (_texts, currentLocale) = (texts, locale);
        Changed?.Invoke(locale);
    }

    /// <param name="languageName">The English name; one that is not in the list changes nothing.</param>
    public void ChangeLocale(string languageName) => ChangeLocale(GetLocaleFromName(languageName));

    public Locale? GetLocaleFromName(string LanguageName) => locales.FirstOrDefault(locale => locale.languageName == LanguageName);

    /// <param name="code">Case-insensitive; an unknown code gives null.</param>
    public Locale? GetLocaleFromCode(string code)
        => locales.FirstOrDefault(locale => locale.languageLocale.Equals(code, StringComparison.OrdinalIgnoreCase));

    /// <summary>The text of that id in the player's language, or an empty one.</summary>
    public string GetTextFromID([NamesContent(ContentKind.Text)] string txtID)
        => _texts?.TextOf(txtID) is { Length: > 0 } text ? text : _english?.TextOf(txtID) ?? "";

    /// <summary>The text of that id in the player's language, with its placeholders replaced.</summary>
    public string GetFormattedTextFromID([NamesContent(ContentKind.Text)] string txtID, params ReadOnlySpan<TextFormation> formations)
        => TextFormation.Apply(GetTextFromID(txtID), formations);

    /// <summary>Finds the id of a displayed text, in English, as templates are, or else in the current language; empty when there is none.</summary>
    public string GetIDFromText(string text)
        => _english?.IdOf(text) is { Length: > 0 } id ? id : _texts?.IdOf(text) ?? "";

    /// <summary>A picture with words in it, drawn for the player's language; null when there is none.</summary>
    public Picture? GetSpriteFromID(string folderName, string imgID)
        => World.Content.Pictures.Find($"{folderName}/{imgID}_{currentLocale?.languageLocale}");

    /// <summary>The code of the system's language, or that of English.</summary>
    public string getSystemLanguage() => GetLocaleFromCode(Locale.CodeOf(World.Options.Language))?.languageLocale ?? DefaultCode;

    /// <summary>Changes the language as the player's own choice, which the system's language no longer overrides.</summary>
    public void Choose(Locale? locale)
    {
        if (locale is null)
            return;
        World.Preferences.SetInt(StoredChoice, 1);
        ChangeLocale(locale);
    }

    /// <summary>Switches to the system's language, unless that is English or the player has chosen one.</summary>
    public void FollowSystemLanguage()
    {
        if (World.Preferences.GetInt(StoredChoice) == 0 && getSystemLanguage() is not DefaultCode and var code)
            ChangeLocale(GetLocaleFromCode(code));
    }

    protected override void OnEnable()
    {
        locales = World.Content.Files.Parsed("Locale", static (content, _) => XDocument.Parse(content).Descendants("locale")
            .Select(static l => new Locale(
                (string)l.Attribute("name")!, (string)l.Attribute("title")!, (string)l.Attribute("code")!, (bool?)l.Attribute("available") ?? true)).ToArray()) ?? [];
        _english = Load(DefaultCode);
        ChangeLocale(GetLocaleFromName(World.Preferences.GetString(StoredName))
            ?? GetLocaleFromCode(getSystemLanguage()) ?? GetLocaleFromCode(DefaultCode));
    }

    private TextTable? Load(string code) => TextTable.TryLoad(World, code, out var table) ? table : null;
}
