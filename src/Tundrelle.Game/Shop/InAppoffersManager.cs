using System.Globalization;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Shop.Sales.Themes;
using Tundrelle.Game.Shop.Sales.Timed;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop;

/// <summary>
/// The timed offer, made once to a player with at most one purchase who ran short of coins, came back and is stuck at a level.
/// It ends for good when it is bought, when its time is up, or when the clock is set back in the background or to before its start.
/// </summary>
public sealed class InAppoffersManager : Singleton<InAppoffersManager>
{
    public const int NonPaying = 1;
    public const int Paying = 2;

    /// <summary>Seconds.</summary>
    public const int offerTimeout = 48 * 3600;

    /// <summary>An absence of more seconds than this starts a new session.</summary>
    private const int SessionTimeout = 1800;
    private const int SessionCountToCheck = 3;
    private const int RetryCountToCheck = 3;
    private const int ClockTolerance = 5;
    private const float LaunchCheckDelay = 0.2f;

    private const string FinishedFor = StoredKeys.OfferFinishedFor;
    private const string Sessions = "sessionCountForInappOffer";
    private const string LastSession = "LastSessionTimeStamp";
    private const string LastTime = "lastTime";

    /// <summary>Whether the offer runs, and for whom: <see cref="NonPaying"/> or <see cref="Paying"/>.</summary>
    public event Action<bool, int>? InAppOfferStatus;

    /// <summary>An offer that has not started has all its time left.</summary>
    public TimeSpan Left => TimeSpan.FromSeconds(StartedFor == 0 ? offerTimeout : Math.Max(0, Stamp(StartKey(StartedFor)) + offerTimeout - GetCurrentTimeStamp()));

    /// <summary>More time left than it ever had shows that the clock has been set back.</summary>
    public bool HasEnded => World.Preferences.GetInt(FinishedFor) != 0 || Left.TotalSeconds is 0 or > offerTimeout + ClockTolerance;

    private bool IsEligible => World.Preferences.GetInt(StoredKeys.NotEnoughConditionTriggered) == 1 && World.Preferences.GetInt(FinishedFor) == 0;

    private int StartedFor => HasStarted(Paying) ? Paying : HasStarted(NonPaying) ? NonPaying : 0;

    /// <summary>Opens the offer's popup.</summary>
    /// <param name="lastScreen">"RescueScreen" or "RescueScreen-Ad" when that popup has closed for it.</param>
    /// <param name="reopenRescue">Runs when the popup closes, or after the success popup of a purchase.</param>
    public static void OpenSuperSale(string lastScreen = "", Action? reopenRescue = null)
    {
        var popup = StackManager.instance.SpawnUIScreen("SuperSaleShopScreen")!.Get<SuperSale>()!;
        (popup.lastScreen, popup.ReopenRescue) = (lastScreen, reopenRescue);
    }

    /// <summary>For whom the offer runs; 0 when it does not.</summary>
    public int IsOfferActive() => HasEnded ? 0 : StartedFor;

    /// <summary>Reports or ends a started offer, or starts it when it is due.</summary>
    public void CheckOffers()
    {
        if (!IsEligible)
            return;
        if (StartedFor == 0)
            StartOffer();
        else if (HasEnded)
            Finish();
        else
            InAppOfferStatus?.Invoke(true, StartedFor);
    }

    internal void OnOfferinappDone() => Finish();

    internal void CalculateSession(bool FromAppLaunch)
    {
        if (!IsEligible)
            return;
        if (GetCurrentTimeStamp() - Stamp(LastSession) > SessionTimeout)
            World.Preferences.AddInt(Sessions);

        // A killed program stores no end time, and a quick restart is not a new session.
        StampSession();
        if (FromAppLaunch)
            Later(LaunchCheckDelay, CheckOffers);
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnAppPauseResumeHandle += OnAppPauseResume;
        World.Quitting += StampSession;
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnAppPauseResumeHandle -= OnAppPauseResume;
        World.Quitting -= StampSession;
    }

    private static string StartKey(int kind) => kind == Paying ? "payingOfferStartTime" : "nonPayingOfferStartTime";

    private bool HasStarted(int kind) => World.Preferences.GetString(StartKey(kind), "0") != "0";

    private void StartOffer()
    {
        if (UserProfile.instance is not { } profile || profile.GetTotalInAppCount() > 1 || ThemeSales.IsOn)
            return;
        int retries = profile.GetLevelData(UserProfile.lastUnlokedLevel, "")?.LevelRetry ?? 0;
        if (World.Preferences.GetInt(Sessions) >= SessionCountToCheck && retries >= RetryCountToCheck)
            SetStamp(StartKey(profile.GetTotalInAppCount() == 1 ? Paying : NonPaying), GetCurrentTimeStamp());
    }

    private void Finish()
    {
        int kind = Math.Max(StartedFor, NonPaying);
        World.Preferences.SetInt(FinishedFor, kind);
        InAppOfferStatus?.Invoke(false, kind);
    }

    private void OnAppPauseResume(bool isPaused)
    {
        long now = GetCurrentTimeStamp();
        if (isPaused)
        {
            StampSession();
            SetStamp(LastTime, now - ClockTolerance);
        }
        else if (IsOfferActive() > 0 && now < Stamp(LastTime))
        {
            Finish();
        }
        else
        {
            CalculateSession(FromAppLaunch: false);
        }
    }

    private void StampSession() => SetStamp(LastSession, GetCurrentTimeStamp());

    private long GetCurrentTimeStamp() => World.UtcNow.ToUnixSeconds();

    /// <summary>0 when the preference holds no number.</summary>
    private long Stamp(string key) => uint.TryParse(World.Preferences.GetString(key), CultureInfo.InvariantCulture, out uint seconds) ? seconds : 0;

    private void SetStamp(string key, long seconds) => World.Preferences.SetString(key, seconds.ToString(CultureInfo.InvariantCulture));
}
