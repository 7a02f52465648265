using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.Trophies;

namespace Tundrelle.Game.Events;

/// <summary>Adds the leagues and tournaments to the game.</summary>
internal static class EventsFeature
{
    public static void AddTo(World world)
    {
        DataBaseManager.instance.SyncCompleted += CheckForTournaments;
        Leagues.LeaguesFeature.AddTo(world);
        Themes.ThemesFeature.AddTo(world);
        Season.SeasonFeature.AddTo(world);
        TrophyFeature.AddTo(world);
        LevelTournamentFeature.AddTo(world);
        LevelBoard.LeaderBoardManager_LC.AddTo();
    }

    /// <summary>Lets each kind of tournament resume its run or look for a new one.</summary>
    private static void CheckForTournaments()
    {
        Leagues.LeagueManager.instance.CheckForTournaments();
        TrophyTournamentManager.instance.CheckForTournament();
        LevelTournamentManager.instance.CheckForTournament();
        Season.CandyTournamentController.instance.InitTournament();
    }
}
