using Tundrelle.Game.Services;

namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>What analytics hears of a run. Each kind has events of its own.</summary>
internal static class LevelTournamentReports
{
    private static Analytics Analytics => FirebaseController.analytics;

    public static void ReportStart(this LevelTournament run)
        => run.Choose<Action<int, int>>(Analytics.Level_5_Event_Start, Analytics.Level_10_Event_Start)(run.levelSlot.Set, run.levelSlot.Group);

    public static void ReportLevelEnd(this LevelTournament run, int level)
        => run.Choose<Action<int, int, int>>(Analytics.Level_5_Event_Level_End, Analytics.Level_10_Event_Level_End)(level, run.levelSlot.Set, run.levelSlot.Group);

    public static void ReportStartPopup(this LevelTournament run) => Analytics.LogScreenName(run.Choose(ScreenName.level_5_start, ScreenName.level_10_start));

    public static void ReportCompletion(this LevelTournament run)
    {
        Analytics.SetUserProperty(UserProperty.EventPlayers, run.Choose(UserPropertyType.Level_5, UserPropertyType.Level_10));
        Analytics.LogScreenName(run.Choose(ScreenName.level_5_complete, ScreenName.level_10_complete));
        run.Choose<Action<int, int>>(Analytics.Level_5_Event_End, Analytics.Level_10_Event_End)(run.levelSlot.Set, run.levelSlot.Group);
        int completed = World.Current.Preferences.AddInt($"level_{run.totalLevels}_event_completed_Count");
        Analytics.SetUserProperty_New($"levelevent_{run.totalLevels}", $"{completed}");
    }

    /// <param name="method">What has ended the wait: "time" or "video".</param>
    public static void ReportRepeat(this LevelTournament run, string method) => Analytics.Repeat_Level_Event_Unlocked(method, $"level_{run.totalLevels}");

    private static T Choose<T>(this LevelTournament run, T five, T ten) => run.tournamentType == TournamentTypes.Level_5 ? five : ten;
}
