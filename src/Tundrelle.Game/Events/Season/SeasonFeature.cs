using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Season;

/// <summary>Connects the season tournament to the cloud, the level and the map.</summary>
internal static class SeasonFeature
{
    private static CandyTournamentController Season => CandyTournamentController.instance;

    public static void AddTo(World world)
    {
        DataBaseManager.instance.OnUserChanged += Season.ChangePlayer;
        UserProfile.Ready += static () => FirebaseController.Instance.AddEventSource(static () => Season.isTournamentStarted ? RunningEvents.Season : RunningEvents.None);
        PointBank.All(world).Add(SeasonGhosts.Bank);
        AddToLevel(world.Shared<LevelEvents>(), world.Shared<LevelScreenEvents>(), SeasonGhosts.Current);

        var map = world.Shared<MapEvents>();
        map.SideButtons.Add(new(MapSide.Left, "btnCandyTournament", SeasonButton.Template, static () => Season.isTournamentStarted));
        map.PopupSources.Add(SeasonPopups.QueueAll);
        Season.OnTournamentDataFetched += static _ => SeasonPopups.ShowCandyTournament_StartScreen();
        Season.OnTournamentScreenStatus += static _ => SeasonPopups.ShowResult();
    }

    private static void AddToLevel(LevelEvents level, LevelScreenEvents screen, SeasonGhosts ghosts)
    {
        level.Started += ghosts.OnLevelStarted;
        level.FirstWin += ghosts.OnFirstWin;
        level.Won += _ => ghosts.OnLevelOver();
        screen.TornDown += _ => ghosts.OnLevelOver();
        Season.OnTournamentDataFetched += _ => ghosts.UpdateCounting();
        screen.SetUp += GhostCandyScoreUpdate_Gameplay.AddTo;
        screen.Stakes.Add(new(StakeKind.Ghost, "Parts/Season/Stake", static () => Season.isTournamentStarted && SeasonGhosts.Counted > 0));
        foreach (string result in new[] { "LevelComplete", "LevelTournament_10_LevelComplete" })
            WindowParts.Add(result, "img-score", "Parts/Season/SeasonBadge");
    }
}
