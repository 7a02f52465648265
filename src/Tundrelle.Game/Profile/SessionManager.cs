using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Profile;

/// <summary>Counts how often the player has come to play. A short absence is no new visit.</summary>
public sealed class SessionManager : Singleton<SessionManager>
{
    private const string StoredCount = "SessionCount";
    private const string StoredTotal = "NewSessionCount";

    /// <summary>Seconds that the player may be away.</summary>
    private const double SessionDuration = 120;

    private sealed class Shared
    {
        public Action<int>? SessionBegan;
    }

    private DateTime _leftAt;

    /// <summary>A session has begun, at the start or after a long absence; with its number.</summary>
    public static event Action<int> SessionBegan
    {
        add => World.Current.Shared<Shared>().SessionBegan += value;
        remove => World.Current.Shared<Shared>().SessionBegan -= value;
    }

    /// <summary>The number of the present session, from 1 on.</summary>
    public int SessionCount { get; private set; }

    /// <summary>All sessions of the player; the number of the present one may begin again.</summary>
    public int GetNewSessionsCount() => World.Preferences.GetInt(StoredTotal);

    protected override void OnCreate()
    {
        base.OnCreate();
        StartSession();
    }

    protected override void OnEnable() => OrientationDetector.OnAppPauseResumeHandle += OnAppPauseResumeHandle;

    protected override void OnDisable() => OrientationDetector.OnAppPauseResumeHandle -= OnAppPauseResumeHandle;

    private void OnAppPauseResumeHandle(bool IsPaused)
    {
        if (IsPaused)
            _leftAt = World.UtcNow;
        else if ((World.UtcNow - _leftAt).TotalSeconds > SessionDuration)
            StartSession();
    }

    private void StartSession()
    {
        SessionCount = World.Preferences.GetInt(StoredCount) + 1;
        World.Preferences.SetInt(StoredCount, SessionCount);
        World.Preferences.SetInt(StoredTotal, GetNewSessionsCount() + 1);
        World.Shared<Shared>().SessionBegan?.Invoke(SessionCount);
    }
}
