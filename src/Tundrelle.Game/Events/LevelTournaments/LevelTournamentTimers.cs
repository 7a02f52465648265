namespace Tundrelle.Game.Events.LevelTournaments;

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
