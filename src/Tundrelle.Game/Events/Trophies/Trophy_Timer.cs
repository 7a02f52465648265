using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>The countdown of the trophy tournament.</summary>
public sealed class Trophy_Timer : Singleton<Trophy_Timer>
{
    public Countdown Countdown { get; private set; }

    /// <summary>Seconds left; 0 while no tournament runs.</summary>
    public double TrophyTime => Countdown.Left.TotalSeconds;

    internal void StartTrophyTimer(TimeSpan left)
    {
        Countdown = Countdown.In(left);
        StopAll();
        Start(CalculateTimer());
    }

    internal void Clear()
    {
        Countdown = default;
        StopAll();
    }

    private IEnumerator<Wait> CalculateTimer()
    {
        yield return Wait.Until(() => Countdown.IsOver);
        TrophyTournamentManager.instance.EndTrophyTournamentEvent();
    }
}

public sealed class Trophy_TimerText : TimerLabel
{
    protected override TimeSpan Left => Trophy_Timer.instance.Countdown.Shown;
}
