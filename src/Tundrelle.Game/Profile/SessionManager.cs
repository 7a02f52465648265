using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Profile;

/// <summary>Counts play sessions: one at the start, and one after each long pause.</summary>
public sealed class SessionManager : Singleton<SessionManager>
{
    internal const string StoredCount = StoredKeys.SessionCount;

    private const string StoredTotal = StoredKeys.NewSessionCount;

    /// <summary>A pause longer than this many seconds begins a new session.</summary>
    private const double SessionDuration = 120;

    /// <summary>After the program has run this long, the adverts that it loaded are too old to show.</summary>
    private static readonly TimeSpan s_adLifetime = TimeSpan.FromHours(1);

    private sealed class Shared
    {
        public Action<int>? SessionBegan;
        public Action? AdsExpired;
    }

    private DateTime _startedAt;
    private DateTime? _leftAt;

    /// <summary>A session has begun, at the start or after a long absence; with its number.</summary>
    public static event Action<int> SessionBegan
    {
        add => World.Current.Shared<Shared>().SessionBegan += value;
        remove => World.Current.Shared<Shared>().SessionBegan -= value;
    }

    /// <summary>Loaded adverts are to be loaded again. Raised after <see cref="SessionBegan"/>.</summary>
    public static event Action OnAdsExpireEvent
    {
        add => World.Current.Shared<Shared>().AdsExpired += value;
        remove => World.Current.Shared<Shared>().AdsExpired -= value;
    }

    /// <summary>How long the program has run, absences included.</summary>
    public TimeSpan RunningTime => World.UtcNow - _startedAt;

    /// <summary>The present session began after an absence, not with the program.</summary>
    public bool IsResumed { get; private set; }

    /// <summary>The number of the present session, from 1 on.</summary>
    public int SessionCount { get; private set; }

    /// <summary>The total number of sessions. Unlike <see cref="SessionCount"/>, it is never reset.</summary>
    public int GetNewSessionsCount() => World.Preferences.GetInt(StoredTotal);

    protected override void OnCreate()
    {
        base.OnCreate();
        _startedAt = World.UtcNow;
        StartSession();
    }

    protected override void OnEnable() => OrientationDetector.OnAppPauseResumeHandle += OnAppPauseResumeHandle;

    protected override void OnDisable() => OrientationDetector.OnAppPauseResumeHandle -= OnAppPauseResumeHandle;

    private void OnAppPauseResumeHandle(bool isPaused)
    {
        if (isPaused)
            _leftAt = World.UtcNow;
        else if ((World.UtcNow - _leftAt)?.TotalSeconds > SessionDuration)
            UpdateSession();
    }

    private void UpdateSession()
    {
        IsResumed = true;
        StartSession();
        if (RunningTime >= s_adLifetime)
            World.Shared<Shared>().AdsExpired?.Invoke();
    }

    private void StartSession()
    {
        SessionCount = World.Preferences.GetInt(StoredCount) + 1;
        World.Preferences.SetInt(StoredCount, SessionCount);
        World.Preferences.SetInt(StoredTotal, GetNewSessionsCount() + 1);
        FirebaseController.analytics.Firebase_SetuserAdwatchCount(false);
        if (UserProfile.instance is { } profile)
            profile.RescueScreenPerSessionCount = profile.PowerComboPerSessionCount = 1;
        World.Shared<Shared>().SessionBegan?.Invoke(SessionCount);
    }
}
