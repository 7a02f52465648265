using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Season;

/// <summary>Queues the season's windows on the map. Away from the map nothing is queued: its next entry calls <see cref="QueueAll"/>.</summary>
internal static class SeasonPopups
{
    public const string Leaderboard = "CandyTournament_leaderboard";

    private static CandyTournamentController Season => CandyTournamentController.instance;

    /// <summary>A winner who arrives on the map sees the final list first.</summary>
    public static void QueueAll()
    {
        Queue(Leaderboard, static () => Season is { doShowRewardScreen: true, isRewardpopupViewed: true });
        ShowCandyTournament_StartScreen();
        QueueClosingNotice();
    }

    /// <summary>The result has just become known, or a sync recalls it. Away from the map the next entry shows it.</summary>
    public static void ShowResult()
    {
        Season.isRewardpopupViewed = true;
        ShowCandyTournament_WinScreen(PopupPriority.Ghost);
        QueueClosingNotice();
    }

    public static void ShowCandyTournament_StartScreen() => Queue("CandyTournamentStartScreen", static () => Season.doShowStartScreen);

    public static void ShowCandyTournament_WinScreen(PopupPriority priority) => Queue("CandyTournament_Winner", static () => Season.doShowRewardScreen, priority);

    private static void QueueClosingNotice() => Queue("CandyTournamentClosedScreen", static () => Season.doShowCloseScreen);

    private static void Queue(string window, Func<bool> isDue, PopupPriority priority = PopupPriority.Ghost)
    {
        if (EpisodeScreenManager.Running is not null)
            EpisodeScreenManager.QueueIfDue(window, priority, isDue);
    }
}
