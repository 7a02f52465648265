using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

/// <summary>
/// The player's progress and possessions, and the documents that store them. Coins, powers and identity are loaded at creation, the
/// level records in the first frame. A second profile removes its own object.
/// </summary>
public sealed partial class UserProfile : Component
{
    private static readonly (string Key, int Value)[] s_valuesOfEachStart =
    [
        ("FBLoginScreenValue", 0),
        ("ClickedQuenlowLifeController", 0),
        ("ClickedMarrowindLifeController", 0),
        (StoredKeys.StoryStep1Completed, 1),
        ("ShopScreenType", 0),
    ];

    private sealed partial class Shared
    {
        public int CurrentLevel = 1;
    }

    public static UserProfile? instance => Only<UserProfile>.Instance;

    /// <summary>The level that is played or about to be played.</summary>
    public static int CurrentLevel
    {
        get => Static.CurrentLevel;
        set => Static.CurrentLevel = value;
    }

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
        if (GameMode.withCreator)
            Constants.AWSSync = Constants.FirebaseEnable = false;
        ReadEpisodes();
        ParseDataFiles();
        LoadUserData();
        LoadIdentity();
        SetSPLRetryData();
        World.Preferences.SetString("CurrentAppVersion", AppVersion);
    }

    protected override void OnFirstFrame()
    {
        LoadLevelData();
        UpdateLevelIfCompelteAll();
        UpdateLevelXmlIfNeeded(true);
        UpdateThemeLevelXmlIfNeeded(true);
        MarkPastEpisodeRewardsPaid();
        AnnounceLoaded();
    }

    protected override void OnEnable() => OnCurrencyUpdated += OnCurrencyUpdatedEvent;

    protected override void OnDisable() => OnCurrencyUpdated -= OnCurrencyUpdatedEvent;

    /// <summary>True once for each key: sets the key when it was not set.</summary>
    private bool IsFirstTime(string key)
    {
        if (World.Preferences.GetInt(key) != 0)
            return false;
        World.Preferences.SetInt(key, 1);
        return true;
    }
}
