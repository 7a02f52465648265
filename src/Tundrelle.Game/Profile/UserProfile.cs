using System.Globalization;

namespace Tundrelle.Game.Profile;

/// <summary>
/// The player's progress and possessions: the documents that keep them and what the game reads from them. Level records, coins and
/// powers are there from the first frame after the profile's creation. A second profile removes its own object.
/// </summary>
public sealed partial class UserProfile : Component
{
    private static readonly (string Key, int Value)[] s_valuesOfEachStart =
    [
        ("FBLoginScreenValue", 0),
        ("ClickedQuenlowLifeController", 0),
        ("ClickedMarrowindLifeController", 0),
        ("StoryStep1Completed", 1),
        ("ShopScreenType", 0),
    ];

    private sealed partial class Shared
    {
        public string UniqueId = "";
        public int CurrentLevel = 1;
        public DateTime FirstPlayingDay;
    }

    public static UserProfile? instance => Only<UserProfile>.Instance;

    /// <summary>The player's unique id; empty until the cloud has given one.</summary>
    public static string uniqueId
    {
        get => Static.UniqueId;
        set => Static.UniqueId = value;
    }

    /// <summary>The level that is played or about to be played.</summary>
    public static int CurrentLevel
    {
        get => Static.CurrentLevel;
        set => Static.CurrentLevel = value;
    }

    /// <summary>When the game was first played, in universal time.</summary>
    public static DateTime firstPlayingDay => Static.FirstPlayingDay;

    private static Shared Static => World.Current.Shared<Shared>();

    protected override void OnCreate()
    {
        if (!Only<UserProfile>.Enter(this))
        {
            Enabled = false;
            return;
        }
        foreach (var (key, value) in s_valuesOfEachStart)
            World.Preferences.SetInt(key, value);
        ReadEpisodes();
        uniqueId = World.Preferences.GetString("UserUniqueId", uniqueId);
        OpenDocuments();
        SetSPLRetryData();
    }

    protected override void OnFirstFrame()
    {
        LoadLevelData();
        UpdateLevelIfCompelteAll();
        UpdateLevelXmlIfNeeded(true);
        AddNewPowerElements();
        LoadUserData();
        Static.FirstPlayingDay = ReadPlayingDay();
        if (IsFirstTime("IsPlayingDaySet") && firstPlayingDay == default)
            SetPlayingDay(World.UtcNow);
        AnnounceLoaded();
    }

    protected override void OnEnable() => OnCurrencyUpdated += NoteBalance;

    protected override void OnDisable() => OnCurrencyUpdated -= NoteBalance;

    public void SetPlayingDay(DateTime time)
    {
        Static.FirstPlayingDay = time;
        xdoc_userData.Root?.Element("PlayingDay")?.SetAttributeValue("value", time.ToString(CultureInfo.InvariantCulture));
        xdoc_userData.Save();
    }

    /// <returns>The earliest day there is when the document has none.</returns>
    private DateTime ReadPlayingDay()
    {
        DateTime.TryParse(
            xdoc_userData.Root?.Element("PlayingDay")?.Attribute("value")?.Value,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var day);
        return day;
    }
}
