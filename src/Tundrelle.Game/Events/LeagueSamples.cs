using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Events.Leagues.Displays;
using Tundrelle.Game.Events.Leagues.Windows;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events;

/// <summary>What the league windows need when they are shown alone.</summary>
internal static class LeagueSamples
{
    private static readonly TimeSpan s_timeLeft = TimeSpan.FromHours(41.5);

    private static readonly string[] s_names = ["Pia", "Wilhelmina von Waffelberg", "Ottis", "Momo", "4e5f-6789abcd0123", "Juniper", "Tavi", "Sorbetta"];

    /// <summary>A Gold player in a running tournament, third in a larger slot.</summary>
    public static LeagueController Join(LeaderBoardTournaments kind, int players = 20, bool isOver = false)
    {
        World.Current.Preferences.SetInt(StoredKeys.CurrentLeagueStatus, (int)LeagueType.Gold);
        LeagueManager.instance.SetCurrentTournament(kind);
        var others = Enumerable.Range(1, players - 1).Select(static n => new TournamentPlayersDetails($"sample-{n}", s_names[n % s_names.Length], 3600 / n));
        var controller = LeagueManager.ControllerOf(kind);
        controller.ShowSample(others, 1260, isOver ? TimeSpan.Zero : s_timeLeft);
        return controller;
    }

    /// <summary>Sets the scene for a window or part of the leagues, and leaves other templates alone.</summary>
    public static void Fill(SceneObject template, string path)
    {
        bool isLeagues = template.Get<LeagueResultBadge>() is not null
            || template.GetAllBelow<Component>().Any(static part => part is (LeagueWindow and not LeagueUnlockNotification) or League_WinnerRewards or LeagueButton);
        if (!isLeagues)
            return;
        var kind = path.Contains("/Star", StringComparison.Ordinal) || path.EndsWith("_Star", StringComparison.Ordinal) ? LeaderBoardTournaments.Star : LeaderBoardTournaments.Blast;
        if (template.Get<League_Entry>() is not null)
            Enter(kind);
        else
            Join(kind);
        if (template.Get<League_ChangeStatus>() is not null)
            LeagueManager.instance.Move(LeagueType.Silver, 1);
        template.Active = false;
        template.Active = true;
    }

    /// <summary>A player in the entry phase.</summary>
    private static void Enter(LeaderBoardTournaments kind) => LeagueManager.instance.StartEntryCount(new(new()
    {
        ["Id"] = "1",
        ["TournamentName"] = $"{kind}",
        ["MinimumScore"] = 20,
        ["EndDate"] = ServerTime.Write(World.Current.UtcNow + s_timeLeft),
    }));
}
