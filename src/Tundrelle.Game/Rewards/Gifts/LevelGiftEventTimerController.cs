using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>The countdown of the gift event.</summary>
public sealed class LevelGiftEventTimerController : Singleton<LevelGiftEventTimerController>
{
    private Countdown _countdown;

    /// <summary>Raised each second with <see cref="TimeText"/>.</summary>
    public event Action<string>? OnLevelGiftTimerUpdateEvent;

    /// <summary>In seconds; 0 while no countdown runs.</summary>
    public double RemainingTime => _countdown.Left.TotalSeconds;

    public string TimeText => ClockText.Of(_countdown.Shown);

    internal void StartTimer(TimeSpan remaining)
    {
        _countdown = Countdown.In(remaining);
        Stop(nameof(CalculateTimer));
        Start(nameof(CalculateTimer), _countdown.Run(CalculateTimer));
    }

    private void CalculateTimer(TimeSpan left)
    {
        OnLevelGiftTimerUpdateEvent?.Invoke(ClockText.Of(left));
        if (left == TimeSpan.Zero)
            LevelGiftEventController.instance.OnTimerStopped();
    }
}
