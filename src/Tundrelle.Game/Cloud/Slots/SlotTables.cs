using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Slots;

/// <summary>Where a kind of slot tournament keeps its runs and its players.</summary>
/// <param name="SlotOf">The query for all rows in a row's slot. A flooded slot is ranked by what can be read, or its run would never end.</param>
public sealed record SlotTables(Table Runs, Table Slots, Func<SlotRow, Query> SlotOf)
{
    public static readonly SlotTables League = new(Schema.LeagueRuns, Schema.LeagueSlots, static row => new(row.SlotTime, row.League, ByIndex: true, MayBeCut: true));

    public static readonly SlotTables Season = new(Schema.Seasons, Schema.SeasonSlots, static row => new(row.SlotNo, row.StartTime, ByIndex: true, MayBeCut: true));

    internal Row KeyOf(CloudCall call, int runId) => Slots.Key(call.PlayerId, $"{runId}");
}
