using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Services;

/// <summary>
/// Starts analytics and the remote configuration, and takes the keys and lines that help to explain a crash. Every world has
/// one. Until it is initialised all reports are dropped, and the remote values are those of the last run.
/// </summary>
public sealed class FirebaseController
{
    private const float StartDelay = 2.5f;
    private const float UserPropertyDelay = 2;
    private const float LogInterval = 10;

    private static readonly (RunningEvents Kind, string Suffix)[] s_suffixes =
    [
        (RunningEvents.Trophy, "_trophy"), (RunningEvents.Blast, "_blast"), (RunningEvents.Star, "_star"),
        (RunningEvents.Season, "_season"), (RunningEvents.Gift, "_gift"),
    ];

    private readonly Analytics _analytics = new();
    private readonly List<Func<RunningEvents>> _eventSources = [];
    private RemoteConfig? _remoteConfig;
    private Action? _whenInitialised;
    private bool _hasBegun;

    public static FirebaseController Instance => World.Current.Shared<FirebaseController>();

    public static Analytics analytics => Instance._analytics;

    public static RemoteConfig remoteConfig => Instance._remoteConfig ??= new RemoteConfig(World.Current);

    /// <summary>The fetched remote values are active.</summary>
    [Dormant("nobody waits for it")]
    public static event Action OnFirebaseRemoteConfigServiceReady
    {
        add => remoteConfig.Ready += value;
        remove => remoteConfig.Ready -= value;
    }

    /// <summary>Initialises analytics with the local log and fetches the remote values, both once the busiest seconds of the start are over.</summary>
    /// <param name="host">Lives as long as the game.</param>
    public void Begin(Component host)
    {
        _hasBegun = true;
        host.Later(StartDelay, () => Initialise(host));
    }

    /// <summary>Runs the action now if reports are taken, else as soon as they are. Never in a world whose game has not begun.</summary>
    public void WhenInitialised(Action action)
    {
        if (_analytics.IsInitialised)
            action();
        else if (_hasBegun)
            _whenInitialised += action;
    }

    public void LogCrashlyticsCustomKeys(string key, string value)
    {
        if (key.Length > 0 && value.Length > 0)
            _analytics.Sink?.Write(new Report(ReportKind.CrashKey, key, value));
    }

    public void LogCrashlyticsLogs(string text)
    {
        if (text.Length > 0)
            _analytics.Sink?.Write(new Report(ReportKind.CrashLine, text));
    }

    /// <summary>Reports the player's stored consent choices as user properties.</summary>
    public void UpdateAnalyticsEvent()
    {
        var preferences = World.Current.Preferences;
        _analytics.SetUserProperty(UserProperty.Ads_UserType, preferences.GetInt(nameof(GDPR_Data.ads_personalized_status), 1) == 1 ? "Personalize" : "NonPersonalize");
        _analytics.SetUserProperty(UserProperty.GDPR_UserType, preferences.GetInt(nameof(GDPR_Data.GDPR_user)) == 1 ? "GDPRUser" : "NonGDPRUser");
    }

    /// <summary>Lets a timed event say whether it is running, for the two methods below.</summary>
    public void AddEventSource(Func<RunningEvents> source) => _eventSources.Add(source);

    /// <summary>The prefix and a suffix for each running event, such as "rescue_trophy_gift".</summary>
    public string CurrentRunningTournaments(string prefix) => prefix + Suffixes(Running);

    /// <summary>The prefix and the suffixes for a level of a level tournament, where trophy and gift events do not count.</summary>
    public string CurrentRunningTournaments_LevelEvent(string prefix)
        => prefix + (Running.HasFlag(RunningEvents.Level_5) ? "_level5" : "_level10") + Suffixes(Running & ~(RunningEvents.Trophy | RunningEvents.Gift));

    private RunningEvents Running => _eventSources.Aggregate(RunningEvents.None, static (all, source) => all | source());

    private void Initialise(Component host)
    {
        if (!_analytics.IsInitialised)
        {
            var log = new AnalyticsLog(host.World);
            host.Later(LogInterval, log.Save, LogInterval);
            host.World.Ended += log.Save;
            _analytics.Sink = log;
        }
        host.Later(UserPropertyDelay, UpdateAnalyticsEvent);
        remoteConfig.Fetch();
        SessionManager.SessionBegan += static _ =>
        {
            if (!remoteConfig.isServiceReady)
                remoteConfig.Fetch();
        };
        _whenInitialised?.Invoke();
        _whenInitialised = null;
    }

    private static string Suffixes(RunningEvents running)
        => string.Concat(s_suffixes.Where(row => running.HasFlag(row.Kind)).Select(static row => row.Suffix));
}
