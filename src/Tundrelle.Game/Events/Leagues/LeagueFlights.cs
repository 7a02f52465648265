namespace Tundrelle.Game.Events.Leagues;

public static class LeagueFlights
{
    public static IEnumerator<Wait> LeagueTournamentRewardsAnim()
    {
        LeagueManager.instance.IncrementLeagueScoreLevel5();
        yield break;
    }
}
