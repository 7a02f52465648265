namespace Tundrelle.Game.Events;

/// <summary>The countdown of a timed event, which acts when it reaches zero.</summary>
public abstract class TournamentCountdown<T> : Singleton<T> where T : TournamentCountdown<T>, new()
{
    public Countdown Countdown { get; private set; }

    /// <summary>In whole seconds; zero while it does not run.</summary>
    public TimeSpan Left => Countdown.Shown;

    internal void StartTimer(TimeSpan length)
    {
        StopTimer();
        Countdown = Countdown.In(length);
        Start(CalculateTimer());
    }

    internal void StopTimer()
    {
        StopAll();
        Countdown = default;
    }

    protected abstract IEnumerator<Wait> OnZero();

    private IEnumerator<Wait> CalculateTimer()
    {
        yield return Wait.Until(() => Countdown.IsOver);
        yield return Start(OnZero());
    }
}
