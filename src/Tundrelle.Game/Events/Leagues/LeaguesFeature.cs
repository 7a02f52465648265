using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leagues.Displays;
using Tundrelle.Game.Events.Leagues.Windows;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>Connects the leagues to the cloud, the level and the map.</summary>
internal static class LeaguesFeature
{
    public static void AddTo(World world)
    {
        var manager = LeagueManager.instance;
        DataBaseManager.instance.ProfileMerged += manager.OnProfileMerged;
        DataBaseManager.instance.OnUserChanged += manager.OnUserChanged;
        manager.OnTournamentEntryStart += () => WhileOnMap(LeaguePopups.DisplayEntryScreen);
        manager.OnTournamentEntryChanged += () => WhileOnMap(LeaguePopups.QueueNotices);
        StackManager.OnScreenStatusUpdatedEvent += StarTournament_Help.OnScreenStatusUpdated;
        AddKind(world, LeaderBoardTournaments.Blast, StakeKind.Blast, RunningEvents.Blast);
        AddKind(world, LeaderBoardTournaments.Star, StakeKind.Star, RunningEvents.Star);
        AddToLevel(world);

        var map = world.Shared<MapEvents>();
        map.Shown += OpenAtFirstLevel;
        map.StarLanded += LeagueFlights.OnStarLanded;
        map.WalkDelays.Add(static () => StarTournamentController.instance.isTournamentStarted ? LeagueFlights.WalkDelay : 0);
        map.PopupSources.Add(LeagueFlights.QueueReplayStars);
        map.PopupSources.Add(LeaguePopups.QueueAll);
    }

    private static void AddKind(World world, LeaderBoardTournaments kind, StakeKind stake, RunningEvents reported)
    {
        var controller = LeagueManager.ControllerOf(kind);
        controller.OnTournamentDataFetched += _ => WhileOnMap(LeaguePopups.QueueNotices);
        controller.OnTournamentScreenStatus += result => WhileOnMap(() => LeaguePopups.QueueResult(result));
        controller.OnTournamentUserListFetched += static () => WhileOnMap(LeaguePopups.QueueLeaderboard);
        world.Shared<MapEvents>().SideButtons.Add(new(MapSide.Left, LeagueButton.NameOf(kind), LeagueButton.TemplateOf(kind), () => LeagueButton.IsShown(kind)));
        world.Shared<LevelScreenEvents>().Stakes.Add(new(stake, $"Parts/Leagues/{kind}Stake", () => LeagueStake.IsAtStake(kind)));
        PointBank.All(world).Add(LeaguePoints.BankOf(kind));
        UserProfile.Ready += () => FirebaseController.Instance.AddEventSource(() => controller.isTournamentStarted ? reported : RunningEvents.None);
    }

    private static void AddToLevel(World world)
    {
        var (level, screen, points, manager) = (world.Shared<LevelEvents>(), world.Shared<LevelScreenEvents>(), LeaguePoints.Current, LeagueManager.instance);
        level.Started += points.OnLevelStarted;
        level.BlastScored += points.OnBlastScored;
        level.FirstWin += points.OnFirstWin;
        level.StarsRaised += points.OnStarsRaised;
        level.Won += _ => manager.OnLevelWon();
        level.Lost += manager.OnLevelLost;
        screen.SetUp += hud =>
        {
            hud.StarShown += points.OnStarEarned;
            LeagueScoreUpdate_Gameplay.AddTo(hud);
        };
        WindowParts.Add("LevelComplete", "img-score", "Parts/Leagues/ResultBadge");
        WindowParts.Add("LevelTournament_10_LevelComplete", "img-score", "Parts/Leagues/ResultBadge");
        screen.TornDown += hud => hud.StarShown -= points.OnStarEarned;
    }

    /// <summary>The player was told that the leagues open at this level. The next sync comes only with the next session.</summary>
    private static void OpenAtFirstLevel()
    {
        if (NowPlaying.IsRegular && EpisodeScreenManager.EpisodeData._unlockLevel && UserProfile.lastUnlokedLevel == LeagueManager.FirstLevel)
            LeagueManager.instance.GetLeaderBoardTournamentDetails();
    }

    /// <summary>Away from the map nothing is queued: its next entry asks the popup sources.</summary>
    private static void WhileOnMap(Action queue)
    {
        if (EpisodeScreenManager.Running is not null)
            queue();
    }
}
