using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Cloud.Slots;

/// <summary>A player's request for a place in a run.</summary>
/// <param name="Counters">The counters of the run's row that a join raises. The last one numbers the slots.</param>
/// <param name="SloatLimit">Players in a slot; with 0 all share one.</param>
/// <param name="Attributes">The new row, without its key and its slot.</param>
/// <param name="HasRoom">A further condition for the run's row.</param>
public sealed record SlotApplication(int RunId, Row RunKey, string[] Counters, int SloatLimit, Row Attributes, Condition? HasRoom = null)
{
    /// <param name="league">The league's name.</param>
    /// <param name="leagueNo">From 1.</param>
    public static SlotApplication ForLeague(LeaderBoardTournamentDetails run, string league, int leagueNo, string userName, int score) => new(
        ExtentionMenthods.TryParseInt(run.Id, 0), Schema.LeagueRuns.Key(run.Id, run.TournamentName), ["UserCount", $"League{leagueNo}UserCount"], run.SloatLimit,
        NewRow(run, userName, score).With(new() { ["TournamentName"] = run.TournamentName, ["League"] = league }));

    public static SlotApplication ForSeason(CandyTournamentDetails run, string userName, int score) => new(
        ExtentionMenthods.TryParseInt(run.Tournament_Id, 0), Schema.Seasons.Key(run.Tournament_Id), ["UserCount"], run.SloatLimit, NewRow(run, userName, score),
        new Condition.Missing("UserCount") | new Condition.CompareAttributes("UserCount", Relation.Less, "UserLimit"));

    /// <summary>The row of the player whom the run counted last.</summary>
    internal Row RowFor(Row key, Row countedRun)
    {
        int slotNo = SloatLimit > 0 ? (countedRun.Int(Counters[^1]) - 1) / SloatLimit + 1 : 1;
        var row = Attributes.With(key).With(new() { ["SlotNo"] = slotNo });
        return row["League"] is null ? row : row.With(new() { ["SlotTime"] = new SlotRow(row).SlotTime });
    }

    private static Row NewRow(EventRun run, string userName, int score)
        => new() { ["UserName"] = userName, ["StartTime"] = run.StartDate, ["EndTime"] = run.EndDate, ["isClaim"] = 0, ["Score"] = score };
}
