using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.LevelTournaments.Map;
using Tundrelle.Game.Events.LevelTournaments.Play;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>Adds the five- and ten-level tournaments to the game.</summary>
internal static class LevelTournamentFeature
{
    private static LevelTournamentManager Manager => LevelTournamentManager.instance;

    public static void AddTo(World world)
    {
        UserProfile.Ready += static () =>
        {
            FirebaseController.Instance.AddEventSource(static () => IsOn(TournamentTypes.Level_5) ? RunningEvents.Level_5 : RunningEvents.None);
            Manager.OnTournamentStartEvent += OnStartOrEnd;
            Manager.InitLevelTournament();
        };
        DataBaseManager.instance.OnUserChanged += static _ => OnUserChanged();

        var map = world.Shared<MapEvents>();
        map.SpecialEpisodes.Add(new EventEpisode());
        map.PopupSources.Add(QueueStartPopup);
        map.PopupSources.Add(QueuePrize);
        map.SideButtons.Add(new(MapSide.Right, "btn_5LevelTournament", "Parts/LevelEvents/Button_5", static () => IsOn(TournamentTypes.Level_5)));
        map.SideButtons.Add(new(MapSide.Right, "btn_10LevelTournament", "Parts/LevelEvents/Button_10", static () => IsOn(TournamentTypes.Level_10)));

        var (exit, level) = (new LevelTournamentExit(), world.Shared<LevelEvents>());
        world.Shared<LevelScreenEvents>().Exits.Add(exit);
        world.Shared<LevelScreenEvents>().Stakes.Add(StreakStake.Entry);
        level.Started += _ => exit.NoteStatus(isWon: false);
        level.GoalsMet += _ => exit.NoteStatus(isWon: true);
        level.Lost += exit.OnLost;
    }

    private static bool IsOn(TournamentTypes type)
        => TournamentManager.instance.GetCurrentLevelTournament() == type && LevelTournamentTimer.instance.Left > TimeSpan.Zero;

    private static void OnStartOrEnd(TournamentTypes type, bool hasStarted)
    {
        if (EpisodeScreenManager.Running is null)
            return;
        if (hasStarted)
            QueueStartPopup();
        else
            EventEpisode.QueueEnd();
    }

    /// <summary>The run belonged to the former account, and so did a level of it that is being played.</summary>
    private static void OnUserChanged()
    {
        bool wasInside = NowPlaying.IsTournament;
        Manager.EndLevelTournamentEvent();
        if (!wasInside)
            return;
        if (EpisodeScreenManager.Running is { } map)
            map.RestartEntry();
        else
            ResultScreen.ReturnToMap();
    }

    /// <summary>The program was ended between the last win and the prize.</summary>
    private static void QueuePrize()
    {
        if (IsDue())
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(nameof(EventEpisode.OpenPrize), PopupPriority.LevelTournament, EventEpisode.OpenPrize).OnlyIf(IsDue));

        static bool IsDue() => Manager.IsWon && NowPlaying.IsRegular;
    }

    private static void QueueStartPopup()
    {
        if (IsDue())
            EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window(Manager.CurrentTournamentDetails!.Window("Start"), PopupPriority.LevelTournament).OnlyIf(IsDue));

        static bool IsDue() => Manager.IsStartPopupDue && NowPlaying.IsRegular;
    }
}
