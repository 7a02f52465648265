namespace Tundrelle.Game.Ui.Languages.Meshes;

/// <summary>
/// The older locale manager, for texts in the scene. It takes its language from the device once and ignores the player's choice.
/// Its tables are those of <see cref="LocaleManager"/>, each completed with the English texts.
/// </summary>
public sealed class LocaleManager_Quenlow : Singleton<LocaleManager_Quenlow>
{
    /// <summary>The values are stored.</summary>
    public enum Locales { EN, DA, NL, FI, FR, DE, IT, JA, KO, NO, PT, RU, ZHsi, ZHtr, ES, SV, AR, CS, TH, IN, VI, HU, RO, SK, PL, EL, TR, HE, MS }

    private const string StoredLanguage = "LastSelectedLanguage";
    private const string StoredLaunch = "launchCount";

    private TextTable? _english;
    private TextTable? _texts;

    private event Action<Locales>? Changed;

    public static event Action<Locales> OnLocaleChangedEvent
    {
        add => instance.Changed += value;
        remove => instance.Changed -= value;
    }

    public Locales currentLocale { get; private set; }

    /// <summary>The size of the current language's texts, in percent.</summary>
    public int currentLocaleScale => currentLocale switch
    {
        Locales.EN or Locales.NO or Locales.ZHtr or Locales.TH or Locales.HE => 100,
        Locales.DA or Locales.NL or Locales.FR or Locales.KO or Locales.PT or Locales.ZHsi or Locales.SV or Locales.AR or Locales.IN or Locales.RO => 90,
        _ => 80,
    };

    public int totalLanguage { get; } = Enum.GetValues<Locales>().Length;

    /// <summary>Creates the manager unless it exists.</summary>
    [Dormant("no label uses the second language system")]
    public static void init() => _ = instance;

    /// <summary>Breaks the line after the word at that position, counted from 1.</summary>
    [Dormant("no label uses the second language system")]
    public static string WrapBySpace(string comparingText, int placeToBreakLine)
    {
        string[] words = comparingText.Split(' ');
        return placeToBreakLine > 0 && placeToBreakLine < words.Length
            ? $"{string.Join(' ', words[..placeToBreakLine])}\n{string.Join(' ', words[placeToBreakLine..])}"
            : comparingText;
    }

    /// <summary>With a malformed table the previous texts stay and no event is raised.</summary>
    public void ChangeLocale(Locales locale)
    {
        World.Preferences.SetInt(StoredLanguage, (int)locale);
        currentLocale = locale;
        if (!TextTable.TryLoad(World, locale.ToString(), out var texts))
            return;
        _texts = texts;
        Changed?.Invoke(locale);
    }

    [Dormant("no label uses the second language system")]
    public void ChangeToNextLocale() => ChangeLocale((Locales)(((int)currentLocale + 1) % totalLanguage));

    public Locales getSystemLanguage()
        => Enum.GetValues<Locales>().Except([Locales.AR, Locales.TH, Locales.HE, Locales.MS])
            .FirstOrDefault(locale => locale.ToString() == Locale.CodeOf(World.Options.Language));

    /// <summary>Null when there is no such text.</summary>
    public string? GetLocaleString(string txtID) => TableWith(txtID)?.TextOf(txtID);

    /// <summary>The factor by which an entry changes the size of its letters.</summary>
    internal float ScaleFactorOf(string txtID) => TableWith(txtID)?.ScaleFactorOf(txtID) ?? 1;

    protected override void OnCreate()
    {
        base.OnCreate();
        var stored = World.Preferences;
        if (stored.GetInt(StoredLaunch) == 0)
        {
            stored.SetInt(StoredLanguage, (int)getSystemLanguage());
            stored.SetInt(StoredLaunch, 1);
        }
        TextTable.TryLoad(World, nameof(Locales.EN), out _english);
        var locale = (Locales)stored.GetInt(StoredLanguage);
        ChangeLocale(Enum.IsDefined(locale) ? locale : Locales.EN);
    }

    private TextTable? TableWith(string id) => _texts?.TextOf(id).Length > 0 ? _texts : _english?.TextOf(id).Length > 0 ? _english : null;
}
