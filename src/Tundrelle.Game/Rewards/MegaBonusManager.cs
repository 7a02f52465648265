using System.Globalization;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Rewards;

/// <summary>Decides when the daily bonus and the milestones of the mega bonus fall due. Times are Unix seconds of the device's clock.</summary>
public sealed class MegaBonusManager : Component
{
    private const string DailyStampKey = "DailyBonusTimeStamp";
    private const string LaunchKey = "MegaBonusLaunchTimeStamp";
    private const string CompletedKey = "CompletedBonus";
    private const float ResumeDelay = 1;

    /// <summary>Made from its template, which holds the interval and the milestones.</summary>
    public static MegaBonusManager instance
        => Only<MegaBonusManager>.Instance ?? World.Current.Spawn("Parts/Rewards/MegaBonusManager").Get<MegaBonusManager>()!;

    /// <summary>The daily bonus has fallen due.</summary>
    public event Action<bool>? DailybonusActivated;

    /// <summary>The last milestone is completed.</summary>
    [Dormant("nobody waits for it")]
    public event Action<bool>? MegabonusStatus;

    /// <summary>Seconds between two daily bonuses.</summary>
    public int DailyBonusDuration { get; set; }

    /// <summary>The milestones in whole days since the first run, ascending.</summary>
    public List<int> megaBonusDays { get; set; } = [];

    /// <summary>The daily bonus is due. Its popup clears this as it opens; a game that ends before that has missed the bonus.</summary>
    public bool ShowDailyBonus { get; internal set; }

    /// <summary>The gift of <see cref="CurrentMegaBonus"/> is waiting.</summary>
    public bool ShowMegaBonus => CurrentMegaBonus > 0 && !IsCompleted(CurrentMegaBonus);

    /// <summary>The latest milestone that the calendar has reached; 0 before the first.</summary>
    public int CurrentMegaBonus => megaBonusDays.LastOrDefault(day => day <= CurrentDay);

    /// <summary>The latest milestone whose gift was claimed or given up.</summary>
    internal int CompletedBonus
    {
        get => World.Preferences.GetInt(CompletedKey);
        set => World.Preferences.SetInt(CompletedKey, value);
    }

    /// <summary>Whole days since the first run.</summary>
    internal int CurrentDay => (int)((GetCurrentTimeStamp() - Stamp(LaunchKey)) / TimeSpan.SecondsPerDay);

    /// <summary>0 or less once the interval is over.</summary>
    public long SecondsToDailyBonus => Stamp(DailyStampKey) + DailyBonusDuration - GetCurrentTimeStamp();

    public long GetCurrentTimeStamp() => World.UtcNow.ToUnixSeconds();

    /// <summary>Checks if the daily bonus is due. The next interval counts from the check that found it due.</summary>
    public void CheckForMegaBonus()
    {
        if (SecondsToDailyBonus > 0)
            return;
        ShowDailyBonus = true;
        StampNow(DailyStampKey);
        DailybonusActivated?.Invoke(true);
    }

    /// <summary>Seconds to the first milestone that is not completed: negative once it has passed, 0 when there is none.</summary>
    public float TimeDiffernce()
        => megaBonusDays.Find(day => !IsCompleted(day)) is > 0 and var next
            ? Stamp(LaunchKey) + next * TimeSpan.SecondsPerDay - GetCurrentTimeStamp()
            : 0;

    /// <summary>The preference that is 1 once the gift of a milestone is claimed.</summary>
    internal static string ClaimKeyOf(int day) => $"ClaimedMegabonusReward_{day}";

    /// <summary>The gift of this milestone will not be offered any more.</summary>
    internal bool IsCompleted(int day) => day <= CompletedBonus || World.Preferences.GetInt(ClaimKeyOf(day)) == 1;

    public void MegabonusFinishedEvent() => MegabonusStatus?.Invoke(true);

    protected override void OnCreate()
    {
        if (!Only<MegaBonusManager>.Enter(this))
            return;
        Object.KeepAcrossScenes();
        if (World.Preferences.GetString(DailyStampKey, "0") == "0")
            StampNow(DailyStampKey);
        // A launch in the future was stamped while the clock was ahead.
        if (Stamp(LaunchKey) == 0 || Stamp(LaunchKey) > GetCurrentTimeStamp())
            StampNow(LaunchKey);
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnAppPauseResumeHandle += OnAppPauseResumeHandle;
        CheckForMegaBonus();
    }

    protected override void OnDisable() => OrientationDetector.OnAppPauseResumeHandle -= OnAppPauseResumeHandle;

    private void OnAppPauseResumeHandle(bool isPaused)
    {
        if (!isPaused)
            Later(ResumeDelay, CheckForMegaBonus);
    }

    private long Stamp(string key) => long.TryParse(World.Preferences.GetString(key), CultureInfo.InvariantCulture, out long stamp) ? stamp : 0;

    private void StampNow(string key) => World.Preferences.SetString(key, GetCurrentTimeStamp().ToString(CultureInfo.InvariantCulture));
}
