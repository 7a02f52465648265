namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>Counts the running phase of the server offer down.</summary>
public sealed class TimerController : Singleton<TimerController>
{
    private Countdown _phase;

    /// <summary>The countdown has reached zero. Not raised for one that was stopped or replaced.</summary>
    public event Action? Ended;

    /// <summary>In whole seconds.</summary>
    public TimeSpan OfferRemainingTime => _phase.Shown;

    /// <summary>Replaces the running countdown.</summary>
    public void StartTimer(Countdown phase)
    {
        StopTimer();
        _phase = phase;
        Start(nameof(CalculateTimer), CalculateTimer());
    }

    public void StopTimer() => Stop(nameof(CalculateTimer));

    private IEnumerator<Wait> CalculateTimer()
    {
        yield return Wait.Until(() => _phase.IsOver);
        Ended?.Invoke();
    }
}
