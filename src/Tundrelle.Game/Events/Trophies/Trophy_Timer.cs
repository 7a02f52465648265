using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>The countdown of the trophy tournament.</summary>
public sealed class Trophy_Timer : TournamentCountdown<Trophy_Timer>
{
    /// <summary>Seconds left; 0 while no tournament runs.</summary>
    public double TrophyTime => Countdown.Left.TotalSeconds;

    internal void StartTrophyTimer(TimeSpan left) => StartTimer(left);

    protected override IEnumerator<Wait> OnZero()
    {
        TrophyTournamentManager.instance.EndTrophyTournamentEvent();
        yield break;
    }
}

/// <summary>Shows the time left in the trophy tournament.</summary>
public sealed class Trophy_TimerText : TimerLabel
{
    protected override TimeSpan Left => Trophy_Timer.instance.Left;
}
