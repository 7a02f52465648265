using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>Connects the trophy tournament to the level, the map and the booster screen.</summary>
public static class TrophyFeature
{
    private static TrophyTournamentManager Trophies => TrophyTournamentManager.instance;

    public static void AddTo(World world)
    {
        UserProfile.Ready += static () =>
        {
            Trophies.InitTrophyTournament();
            Trophies.TrophyTournamentStartStopEvent += OnTrophyEvent;
            FirebaseController.Instance.AddEventSource(static () => Trophies.isTrophyRunning ? RunningEvents.Trophy : RunningEvents.None);
        };
        DataBaseManager.instance.OnUserChanged += static _ => Trophies.EndTrophyTournamentEvent();

        var level = world.Shared<LevelEvents>();
        level.Started += OnLevelStarted;
        // In the step that unlocks the next level: after a later kill the player does not come back to this one.
        level.GoalsMet += static _ =>
        {
            NoteSeries();
            Trophies.SetTrophyLevelSatus(UserProfile.CurrentLevel);
        };
        level.Lost += static () => Trophies.ResetTrophyLevelSatus(UserProfile.CurrentLevel);
        world.Shared<LevelScreenEvents>().Stakes.Add(
            new(StakeKind.Trophy, "Parts/Trophy/Stake", static () => Trophies.isTrophyProgressStart()) { Panel = "Parts/Trophy/Warning" });
        WindowParts.Add("BoostScreen", "btn-play", "Parts/Trophy/PlayCrown");

        var map = world.Shared<MapEvents>();
        map.SideButtons.Add(new(MapSide.Left, "btn_TrophyTournament", "Parts/Trophy/Button", static () => Trophies.isTrophyRunning));
        map.Shown += MovingTrophy.SetTrophyOnFramMove;
        map.PopupSources.Add(QueuePopups);
    }

    private static void OnLevelStarted(GamePlay board)
    {
        if (Trophies.IsCrownInPlay)
        {
            board.Session.TrophyNumber = Trophies.GetCurrentTrophyNO(isUpdated: false);
            board.Session.TrophyPowerDetails.AddRange(
                Trophies.RewardsOf(Math.Max(1, board.Session.TrophyNumber)).Select(static reward => PowerDetails.Free(reward.Id, reward.Value)));
        }
        Trophies.MarkLevelStart(UserProfile.CurrentLevel);
        NoteSeries();
    }

    /// <summary>Until a regular level is won, keeps in its record the series that the player brought into it.</summary>
    private static void NoteSeries()
    {
        if (!NowPlaying.IsRegular || UserProfile.instance?.GetLevelData(UserProfile.CurrentLevel, "") is not { LevelScore: 0 } stored)
            return;
        var record = stored with { TrophyEnabled = Trophies.isTrophyRunning ? 1 : 0, TrophyStatus = Trophies.isTrophyRunning ? Trophies.GetTrophyStatus() : 0 };
        if (record != stored)
            UserProfile.instance.UpdateLevelData(record, doSaveXML: true, "");
    }

    private static void OnTrophyEvent(bool isStart)
    {
        if (EpisodeScreenManager.Running is null)
            return;
        if (isStart)
            QueuePopups();
        else
            MovingTrophy.SetTrophyOnFramMove();
    }

    public static void QueuePopups()
    {
        if (!Trophies.isTrophyRunning || !NowPlaying.IsRegular)
            return;
        var preferences = World.Current.Preferences;
        if (EpisodeScreenManager.EpisodeData._unlockLevel || MovingTrophy.IsNew)
            EpisodeScreenManager.AddDetailsInPopupList(new(nameof(MovingTrophy), PopupPriority.RuntimeCondition, MovingTrophy.CheckAndChangeTrophy));

        bool hasChanged = Trophies.TrophyStatusCount < Trophies.GetTrophyStatus() || Trophies.isLossTrophy;
        Trophies.isLossTrophy = false;
        if (!hasChanged && Trophies.TrophyStatusCount == TrophyTournamentManager.LongestSeries && !preferences.Has(TrophyTournamentScreen.LossKey))
        {
            preferences.SetInt(TrophyTournamentScreen.LossKey, 0);
            Queue(TrophyTournamentScreen.LossWindowName);
        }
        if (hasChanged || preferences.GetInt(TrophyTournamentManager.SeenKey) == 0)
            Queue(TrophyTournamentScreen.WindowName);
    }

    private static void Queue(string window)
        => EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window(window, PopupPriority.Trophy).OnlyIf(static () => Trophies.isTrophyRunning));
}
