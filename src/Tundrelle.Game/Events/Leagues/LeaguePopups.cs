using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leagues.Windows;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>Queues the league windows on the map. Each is checked again at its turn, because the run may have moved on meanwhile.</summary>
public static class LeaguePopups
{
    /// <summary>1 once the introduction was shown.</summary>
    internal const string IntroKey = "League_FirstlaunchIntro";

    /// <summary>1 while the welcome to the first league is due, 2 once it was shown.</summary>
    internal const string WelcomeKey = "League_FirstlaunchEntry";

    /// <summary>Set once the player was told at which level the leagues open.</summary>
    internal const string NoticeKey = "shownLeagueUnlockNotification";

    private const int NoticeLevel = 21;
    private const string Intro = "League_Intro", Change = "League_Upgrade";

    private static LeagueManager Manager => LeagueManager.instance;

    private static Preferences Preferences => World.Current.Preferences;

    private static bool IsStar => Manager.CurrentTournament == LeaderBoardTournaments.Star;

    internal static string Leaderboard => IsStar ? "StarTournament-1" : "Tournament";

    private static bool IsLeaderboardDue => DataBaseManager.instance.IsOnline
        && Manager is { doShowLeaderboardScreen: true, doShowStartScreen: false, Running.isTournamentStarted: true };

    private static bool IsFinalLeaderboardDue
        => Manager is { Running.doShowCloseScreen: true } or { Running.doShowRewardScreen: true, DoShowedLeagueWinnerPopup: false };

    /// <summary>Queues the window of the entry phase. The first time the introduction is queued instead; it calls this again.</summary>
    public static void DisplayEntryScreen() => Queue(Preferences.Has(IntroKey) ? $"League_Entry_{Manager.CurrentTournament}" : Intro,
        static () => Manager.DoEntryCountStarted);

    public static void DisplayLeagueStatusChangeScreen() => Queue(Change, static () => Manager.UnseenMove is not null, PopupPriority.League);

    /// <summary>Opens the explanation of the leagues over the current window.</summary>
    public static void DisplayLeagueInfoPopup(bool hidesTimer) => StackManager.instance.SpawnUIScreen(Intro)?.Get<League_Intro>()!.isIntroPopup = hidesTimer;

    public static void OnLeaderboardShown() => Manager.OnLeaderboardShown();

    /// <summary>After the end of the run the leaderboard leads on to its result.</summary>
    public static void OnLeaderboardClosed(SlotTournament tournament)
    {
        if (tournament.doShowRewardScreen)
            Queue("League_Winner_Rewards", () => tournament.doShowRewardScreen);
        else if (tournament.doShowCloseScreen)
            QueueClosedScreen();
    }

    /// <summary>Queues the welcome to the first league. It is shown once.</summary>
    internal static void DisplayFirstlaunchLeagueEntry()
    {
        if (!Preferences.Has(WelcomeKey))
            Preferences.SetInt(WelcomeKey, 1);
        Queue(Change, static () => Preferences.GetInt(WelcomeKey) == 1, PopupPriority.RuntimeCondition);
    }

    internal static void QueueNameEntry() => Queue("StarTournamentSetName", static () => Manager.Running is { isTournamentStarted: true });

    /// <summary>Queues what the entry phase and the start of a run have made due.</summary>
    internal static void QueueNotices()
    {
        if (Manager.doShowEntryScreen)
            DisplayEntryScreen();
        Queue("League_EntryRewards", static () => Manager.doShowEntryRewardScreen);
        Queue($"League_Over_{Manager.CurrentTournament}", static () => Manager.doShowEntryCloseScreen);
        Queue(IsStar ? "StarTournamentStartScreen" : "TournamentStartScreen", static () => Manager.doShowStartScreen);
    }

    /// <summary>Queues what the leagues have to show at an entry of the map.</summary>
    internal static void QueueAll()
    {
        Queue("LeagueUnlockNotification", static () => UserProfile.lastUnlokedLevel is >= NoticeLevel and var level && level < LeagueManager.FirstLevel - 1
            && !Preferences.Has(NoticeKey), PopupPriority.RuntimeCondition);
        DisplayLeagueStatusChangeScreen();
        QueueNotices();
        QueueFinalLeaderboard();
        Manager.OnMapEntered();
        QueueLeaderboard();
    }

    internal static void QueueResult(TournamentResult result)
    {
        if (result == TournamentResult.Win)
            QueueFinalLeaderboard();
        else
            QueueClosedScreen();
    }

    /// <summary>Queues the leaderboard of a run that is on. The start window goes first, and calls this when it closes.</summary>
    internal static void QueueLeaderboard()
    {
        // The run may end while the entry waits, which then stands for the final list too.
        if (IsLeaderboardDue)
            Queue(Leaderboard, static () => IsLeaderboardDue || IsFinalLeaderboardDue);
    }

    private static void QueueFinalLeaderboard() => Queue(Leaderboard, static () => IsFinalLeaderboardDue);

    private static void QueueClosedScreen()
        => Queue(IsStar ? "StarTournamentClosedScreen" : "TournamentClosedScreen", static () => Manager.Running is { doShowCloseScreen: true });

    /// <summary>Queues a window of the current run, which a run of the other kind does not inherit.</summary>
    private static void Queue(string window, Func<bool> isDue)
    {
        var kind = Manager.CurrentTournament;
        Queue(window, () => kind == Manager.CurrentTournament && isDue(), PopupPriority.League);
    }

    private static void Queue(string window, Func<bool> isDue, PopupPriority priority) => EpisodeScreenManager.QueueIfDue(window, priority, isDue);
}
