using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.Network;

/// <summary>Holds one ad of a unit and takes it through load, retry, expiry, show and outcome, as its <see cref="AdRules"/> say.</summary>
public sealed class AdSlot : Component
{
    private const float ExpiryCheckSeconds = 60;

    private AdRules _rules = null!;
    private Func<bool> _mayLoad = null!;
    private DateTime _loadedAt;
    private bool _isRewarded;
    private bool _isClosed;

    /// <summary>Counts requests and discards, so that the answer to an abandoned request is dropped.</summary>
    private int _request;

    public event Action? Requested;

    public event Action? Loaded;

    public event Action<AdError>? FailedToLoad;

    public event Action? Expired;

    public event Action? Opened;

    public event Action? Rewarded;

    public event Action? Closed;

    public event Action<AdError>? FailedToShow;

    /// <summary>Raised exactly once for each full-screen show, even for one that fails: true if the reward was earned.</summary>
    public event Action<bool>? Decided;

    public IAd? Ad { get; private set; }

    public bool IsRequested { get; private set; }

    /// <summary>An ad can be shown. A banner stays loaded while it shows.</summary>
    public bool IsLoaded => Ad is not null && !IsShowing;

    /// <summary>A full-screen ad was shown and its outcome is pending.</summary>
    public bool IsShowing { get; private set; }

    public bool AdsBlockerDetected { get; private set; }

    /// <summary>Failed loads in a row.</summary>
    public int Failures { get; set; }

    /// <summary>The time since the held ad was loaded.</summary>
    public TimeSpan Age => World.UtcNow - _loadedAt;

    /// <summary>Makes a slot that outlives the scenes.</summary>
    /// <param name="mayLoad">The unit's own conditions, asked before each request.</param>
    public static AdSlot Create(AdRules rules, Func<bool> mayLoad)
    {
        var holder = new SceneObject(World.Current, $"AdSlot {rules.UnitKey}");
        holder.KeepAcrossScenes();
        var slot = holder.Add<AdSlot>();
        (slot._rules, slot._mayLoad) = (rules, mayLoad);
        return slot;
    }

    /// <summary>Requests an ad, unless one is held or requested, or the rules forbid it.</summary>
    public void Load()
    {
        if (!AdClient.IsOnline || !_mayLoad() || IsRequested || Ad is not null || AdsBlockerDetected || Failures >= _rules.MostFailures)
            return;
        IsRequested = true;
        int request = ++_request;
        Requested?.Invoke();
        AdClient.Current.Load(_rules.Kind, _rules.Unit, (ad, error) =>
        {
            if (request != _request)
                ad?.Dispose();
            else if (ad is not null)
                Hold(ad);
            else
                Fail(error!);
        });
    }

    /// <summary>Schedules <see cref="Load"/> in place of a pending one. Null schedules nothing.</summary>
    public void LoadAfter(float? seconds)
    {
        if (seconds is not { } delay)
            return;
        CancelCalls(nameof(Load));
        Later(delay, Load);
    }

    /// <returns>False when no ad is loaded; no event follows then.</returns>
    public bool Show()
    {
        if (!IsLoaded)
            return false;
        (IsShowing, _isRewarded, _isClosed) = (_rules.Kind != AdKind.Banner, false, false);
        CancelCalls(nameof(CheckExpiry));
        Ad!.Show();
        return true;
    }

    /// <summary>Drops the held ad as too old. One that is showing is left to its outcome.</summary>
    public void Expire()
    {
        if (IsShowing)
            return;
        Discard();
        Expired?.Invoke();
        LoadAfter(_rules.ReloadAfterExpiry);
    }

    /// <summary>Destroys the held ad and abandons a request, without an event.</summary>
    public void Discard()
    {
        var ad = Ad;
        (Ad, IsRequested, IsShowing) = (null, false, false);
        _request++;
        CancelCalls(nameof(CheckExpiry));
        CancelCalls(nameof(Decide));
        ad?.Dispose();
    }

    protected override void OnEnable() => World.Quitting += OnQuitting;

    protected override void OnDisable() => World.Quitting -= OnQuitting;

    protected override void OnDestroy() => Discard();

    /// <summary>A reward that the ad has announced is paid even if the game is closed during it.</summary>
    private void OnQuitting()
    {
        if (IsShowing && _isRewarded)
            Decide();
    }

    private void Hold(IAd ad)
    {
        (Ad, IsRequested, Failures, _loadedAt) = (ad, false, 0, World.UtcNow);
        ad.Opened += () => WhileHeld(() => Opened?.Invoke());
        ad.Rewarded += () => WhileHeld(OnRewarded);
        ad.Closed += () => WhileHeld(() => End(Closed));
        ad.FailedToShow += error => WhileHeld(() => End(() => FailedToShow?.Invoke(error)));
        if (_rules.Lifetime is not null)
            Later(ExpiryCheckSeconds, CheckExpiry, ExpiryCheckSeconds);
        if (_rules.CrashKey is { } key)
        {
            FirebaseController.Instance.LogCrashlyticsCustomKeys($"{key}_response_id", ad.ResponseId);
            FirebaseController.Instance.LogCrashlyticsCustomKeys($"{key}_adapter", ad.Adapter);
        }
        Loaded?.Invoke();

        void WhileHeld(Action handle)
        {
            if (Ad == ad)
                handle();
        }
    }

    private void Fail(AdError error)
    {
        IsRequested = false;
        Failures++;
        AdsBlockerDetected |= _rules.StopsForAdBlocker && error.IsAdBlocker;
        FailedToLoad?.Invoke(error);
        if (error.Code != AdError.NetworkError)
            LoadAfter(_rules.RetryDelay);
    }

    private void CheckExpiry()
    {
        // The extra second keeps rounding between game time and the clock from postponing it by a minute.
        if (Age + TimeSpan.FromSeconds(1) >= _rules.Lifetime!())
            Expire();
    }

    private void OnRewarded()
    {
        _isRewarded = true;
        Rewarded?.Invoke();
    }

    private void End(Action? report)
    {
        if (_isClosed)
            return;
        _isClosed = true;
        if (IsShowing)
            Later(_rules.OutcomeDelay, Decide);
        report?.Invoke();
    }

    private void Decide()
    {
        Discard();
        LoadAfter(_rules.ReloadAfterOutcome);
        Decided?.Invoke(_isRewarded);
    }
}
