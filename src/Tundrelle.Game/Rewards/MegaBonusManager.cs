using System.Globalization;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Rewards;

/// <summary>Decides when the daily bonus and the milestones of the mega bonus fall due. Times are Unix seconds of the device's clock.</summary>
public sealed class MegaBonusManager : Component
{
    private const string DailyStampKey = "DailyBonusTimeStamp";
    private const string DailyDueKey = "DailyBonusDue";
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

    /// <summary>The daily bonus is due. Stored until a box is chosen, so that leaving early does not lose it.</summary>
    public bool ShowDailyBonus
    {
        get => World.Preferences.GetInt(DailyDueKey) == 1;
        internal set => World.Preferences.SetInt(DailyDueKey, value ? 1 : 0);
    }

    /// <summary>The gift of <see cref="CurrentMegaBonus"/> is waiting.</summary>
    public bool ShowMegaBonus => CurrentMegaBonus > 0 && !IsCompleted(CurrentMegaBonus);

    /// <summary>The latest milestone that the calendar has reached; 0 before the first.</summary>
    public int CurrentMegaBonus => megaBonusDays.LastOrDefault(day => day <= CurrentDay);

    /// <summary>
    /// The latest milestone whose gift was claimed or given up. One that lies in the future was reached with the clock ahead: then the player is
    /// still on the way to the present one.
    /// </summary>
    internal int CompletedBonus
    {
        get => World.Preferences.GetInt(CompletedKey) is var day && day <= CurrentDay ? day : megaBonusDays.LastOrDefault(before => before < CurrentMegaBonus);
        set => World.Preferences.SetInt(CompletedKey, value);
    }

    /// <summary>Whole days since the first run.</summary>
    internal int CurrentDay => (int)((GetCurrentTimeStamp() - Stamp(LaunchKey)) / TimeSpan.SecondsPerDay);

    /// <summary>0 or less once the interval is over.</summary>
    public long SecondsToDailyBonus => Stamp(DailyStampKey) + DailyBonusDuration - GetCurrentTimeStamp();

    public long GetCurrentTimeStamp() => World.UtcNow.ToUnixSeconds();

    /// <summary>The due test of the daily bonus. The next interval counts from the test that found it due.</summary>
    public void CheckForMegaBonus()
    {
        CorrectStamps();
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
        if (Stamp(LaunchKey) == 0)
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

    /// <summary>A stamp in the future was made while the clock was ahead, and would hold the bonuses back until that date.</summary>
    private void CorrectStamps()
    {
        foreach (string key in (string[])[DailyStampKey, LaunchKey])
        {
            if (Stamp(key) > GetCurrentTimeStamp())
                StampNow(key);
        }
    }

    private long Stamp(string key) => long.TryParse(World.Preferences.GetString(key), CultureInfo.InvariantCulture, out long stamp) ? stamp : 0;

    private void StampNow(string key) => World.Preferences.SetString(key, GetCurrentTimeStamp().ToString(CultureInfo.InvariantCulture));
}
