namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>A countdown that acts when it reaches zero.</summary>
public abstract class TournamentCountdown<T> : Singleton<T> where T : TournamentCountdown<T>, new()
{
    private Countdown _countdown;

    /// <summary>In whole seconds; zero while it does not run.</summary>
    public TimeSpan Left => _countdown.Shown;

    internal void StartTimer(TimeSpan length)
    {
        StopTimer();
        _countdown = Countdown.In(length);
        Start(CalculateTimer());
    }

    internal void StopTimer()
    {
        StopAll();
        _countdown = default;
    }

    protected abstract IEnumerator<Wait> OnZero();

    private IEnumerator<Wait> CalculateTimer()
    {
        yield return Wait.Until(() => _countdown.IsOver);
        yield return Start(OnZero());
    }
}

/// <summary>The time that the level tournament has left.</summary>
public sealed class LevelTournamentTimer : TournamentCountdown<LevelTournamentTimer>
{
    protected override IEnumerator<Wait> OnZero() => LevelTournamentManager.instance.CloseTournament();
}

/// <summary>The wait between a completed run and its repeat.</summary>
public sealed class LevelTournamentTimer_Repeat : TournamentCountdown<LevelTournamentTimer_Repeat>
{
    protected override IEnumerator<Wait> OnZero()
    {
        yield return Wait.Seconds(1);
        LevelTournamentManager.instance.StartLevelTournament_Repeat();
    }
}
