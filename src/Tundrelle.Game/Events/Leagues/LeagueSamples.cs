using Tundrelle.Game.Cloud;
using Tundrelle.Game.Events.Slots;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>What the league windows need when they are shown alone.</summary>
internal static class LeagueSamples
{
    private static readonly TimeSpan s_timeLeft = TimeSpan.FromHours(41.5);

    private static readonly string[] s_names = ["Pia", "Wilhelmina von Waffelberg", "Ottis", "Momo", "4e5f-6789abcd0123", "Juniper", "Tavi", "Sorbetta"];

    /// <summary>A Gold player in a running tournament, third of a larger slot.</summary>
    public static LeagueController Join(LeaderBoardTournaments kind, int players = 20, bool isOver = false)
    {
        World.Current.Preferences.SetInt("CurrentLeagueStatus", (int)LeagueType.Gold);
        LeagueManager.instance.SetCurrentTournament(kind);
        var others = Enumerable.Range(1, players - 1).Select(static n => new TournamentPlayersDetails($"sample-{n}", s_names[n % s_names.Length], 3600 / n));
        var controller = LeagueManager.ControllerOf(kind);
        controller.ShowSample(others, 1260, isOver ? TimeSpan.Zero : s_timeLeft);
        return controller;
    }

    /// <summary>Sets the scene for a league window, and leaves other templates alone.</summary>
    public static void Prepare(string template)
    {
        string name = template[(template.LastIndexOf('/') + 1)..];
        var kind = name.Contains("Star", StringComparison.Ordinal) && name != "TournamentStartScreen" ? LeaderBoardTournaments.Star : LeaderBoardTournaments.Blast;
        if (name is "League_Entry_Blast" or "League_Entry_Star")
            Enter(kind);
        else if (name.StartsWith("League_", StringComparison.Ordinal) || name.EndsWith("TournamentStartScreen", StringComparison.Ordinal) && !name.StartsWith("Candy", StringComparison.Ordinal))
            Join(kind);
        if (name == "League_Upgrade")
            LeagueManager.instance.Move(LeagueType.Silver, 1);
    }

    /// <summary>A player in the entry phase.</summary>
    public static void Enter(LeaderBoardTournaments kind) => LeagueManager.instance.StartEntryCount(new(new()
    {
        ["Id"] = "1",
        ["TournamentName"] = $"{kind}",
        ["MinimumScore"] = 20,
        ["EndDate"] = ServerTime.Write(World.Current.UtcNow + s_timeLeft),
    }));
}
