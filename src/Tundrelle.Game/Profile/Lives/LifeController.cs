using System.Globalization;

namespace Tundrelle.Game.Profile.Lives;

/// <summary>
/// The player's lives. Below the maximum one comes back every half hour. The count and the start of the running refill are
/// stored together, and all else follows from the clock, so lives also return while the game is closed or without focus.
/// </summary>
public sealed class LifeController : Singleton<LifeController>, IEveryTick
{
    private const string CountKey = "livesCount";
    private const string RefillClockKey = "lastLifeRefilledTime";

    /// <summary>The refill clock is stored as a packed local date: UTC ticks with the top bit set.</summary>
    private const long LocalMark = long.MinValue;
    private const long TicksMask = long.MaxValue >> 1;

    private sealed class Shared
    {
        public Action<string>? TimerUpdated;
        public Action<int, bool>? CountUpdated;
    }

    private DateTime _refillStart;

    /// <summary>Raised with <see cref="RefillText"/> every second while a life is refilling.</summary>
    public static event Action<string> OnLifeTimerUpdateEvent
    {
        add => Events.TimerUpdated += value;
        remove => Events.TimerUpdated -= value;
    }

    /// <summary>Raised with the count and <see cref="IsFull"/> whenever the count may have changed.</summary>
    public static event Action<int, bool> OnLifeCountUpdatedEvent
    {
        add => Events.CountUpdated += value;
        remove => Events.CountUpdated -= value;
    }

    public int livesCount { get; private set; }

    public int maxLivesCount { get; init; } = 5;

    public int refillDurationSeconds { get; init; } = 1800;

    /// <summary>Seconds until the next life; the whole duration while the lives are full.</summary>
    public int RefillTime { get; private set; }

    /// <summary><see cref="RefillTime"/> as "29:59".</summary>
    public string RefillText => string.Create(CultureInfo.InvariantCulture, $"{RefillTime / 60:D2}:{RefillTime % 60:D2}");

    public bool IsFull => livesCount >= maxLivesCount;

    public bool HasInfiniteLives => CheckForInfiniteEnergyTimer() > 0;

    private static Shared Events => World.Current.Shared<Shared>();

    /// <summary>Takes one life for the start of a level; none while infinite lives run.</summary>
    /// <returns>False, with nothing changed, when the player has no life.</returns>
    public bool ReduceLife()
    {
        CalculateLifeTimersData();
        if (livesCount < 1)
            return false;
        if (IsFull)
            RestartClock(World.UtcNow);
        SetCount(HasInfiniteLives ? livesCount : livesCount - 1);
        return true;
    }

    /// <summary>Adds lives, up to the maximum. The running refill keeps its progress.</summary>
    public void OnLifeRefilled(int count) => SetCount(livesCount + Math.Min(count, maxLivesCount));

    public void RefillLifeOnInfiniteEnergy() => SetCount(maxLivesCount);

    /// <summary>Raises <see cref="OnLifeCountUpdatedEvent"/> with the present count.</summary>
    public void UpdateLivesData() => Events.CountUpdated?.Invoke(livesCount, IsFull);

    /// <summary>Switches to the present player's lives. A person who is new to this device has them all.</summary>
    /// <inheritdoc cref="PersonalValues.Exchange"/>
    public void ChangePlayer(string? formerId, string id)
    {
        PersonalValues.Exchange(World.Preferences, formerId, id, [CountKey, RefillClockKey, .. InfiniteLives.Keys]);
        Load();
        UpdateLivesData();
    }

    /// <summary>The seconds of infinite lives that are left, or -1 when none run.</summary>
    public float CheckForInfiniteEnergyTimer() => InfiniteLives.SecondsLeft(World) ?? -1;

    public void Tick() => CalculateLifeTimersData();

    protected override void OnCreate()
    {
        base.OnCreate();
        Load();
    }

    protected override void OnEnable() => World.FocusChanged += OnFocusChanged;

    protected override void OnDisable() => World.FocusChanged -= OnFocusChanged;

    private void Load()
    {
        livesCount = Math.Clamp(World.Preferences.GetInt(CountKey, maxLivesCount), 0, maxLivesCount);
        RefillTime = refillDurationSeconds;
        long.TryParse(World.Preferences.GetString(RefillClockKey), CultureInfo.InvariantCulture, out long packed);
        _refillStart = new(Math.Min(packed & TicksMask, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
        CalculateLifeTimersData();
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (hasFocus)
            CalculateLifeTimersData();
        else
            InfiniteLives.NotePause(World);
    }

    /// <summary>Adds the lives that have refilled by now and updates the countdown. A clock that went back restarts the countdown.</summary>
    private void CalculateLifeTimersData()
    {
        if (IsFull)
            return;
        var now = World.UtcNow;
        if (now < _refillStart)
            RestartClock(now);
        var (refilled, intoNext) = Math.DivRem((now - _refillStart).Ticks / TimeSpan.TicksPerSecond, refillDurationSeconds);
        int shown = RefillTime;
        RefillTime = refillDurationSeconds - (int)intoNext;
        if (refilled > 0)
        {
            RestartClock(_refillStart.AddSeconds(refilled * refillDurationSeconds));
            OnLifeRefilled((int)Math.Min(refilled, maxLivesCount));
        }
        if (!IsFull && RefillTime != shown)
            Events.TimerUpdated?.Invoke(RefillText);
    }

    private void RestartClock(DateTime start)
    {
        _refillStart = start;
        World.Preferences.SetString(RefillClockKey, (start.Ticks | LocalMark).ToString(CultureInfo.InvariantCulture));
    }

    private void SetCount(int count)
    {
        livesCount = Math.Clamp(count, 0, maxLivesCount);
        if (IsFull)
            RefillTime = refillDurationSeconds;
        World.Preferences.SetInt(CountKey, livesCount);
        UpdateLivesData();
    }
}
