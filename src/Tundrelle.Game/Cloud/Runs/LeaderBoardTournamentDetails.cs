using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Runs;

/// <summary>A run of a league tournament.</summary>
public sealed class LeaderBoardTournamentDetails(Row row) : EventRun(row)
{
    /// <summary>Blast points come from new levels, so a player needs this many ahead.</summary>
    private const int LevelsForBlast = 20;

    public string Id => Row.Text("Id");

    /// <summary>"Blast" or "Star".</summary>
    public string TournamentName => Row.Text("TournamentName");

    /// <summary>The points that a player collects before joining.</summary>
    public int MinimumScore => Row.Int("MinimumScore");

    /// <summary>The percentage of a slot that moves up, by league: "Bronze_30;Silver_25".</summary>
    public string UpgradeValue => Row.Text("UpgradeValue");

    /// <summary>The percentage that moves down, in the same form.</summary>
    public string DegradeValue => Row.Text("DegradeValue");

    public int UserCount => Row.Int("UserCount");

    public int UserLimit => Row.Int("UserLimit");

    /// <summary>Players in a slot; with 0 all share one.</summary>
    public int SloatLimit => Row.Int("SloatLimit");

    protected override bool Admits(Entrant player) => !Excludes(player) && UserCount < UserLimit && TimeLeft(player) > ClosingTime
        && (TournamentName == "Star" || (TournamentName == "Blast" && player.TotalLevels - LevelsForBlast >= player.LastUnlockedLevel));
}
