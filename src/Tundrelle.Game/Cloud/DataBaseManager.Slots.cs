using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Slots;
using Tundrelle.Game.Cloud.Sync;

namespace Tundrelle.Game.Cloud;

// The tournaments that are played in slots: the leagues and the season. Every request here may be repeated after a lost answer.
public sealed partial class DataBaseManager
{
    /// <summary>The attribute of the profile row that names the player's league.</summary>
    public const string CurrentLeague = "CurrentLeague";

    /// <summary>
    /// Answers with the player's row in a run, which is written first if there is none; with null when the run is gone or full. The place
    /// is drawn from the run's counter before the row is written, so a slot may stay short of a player but never gets one too many.
    /// </summary>
    public void checkForTournamentSlotEntry(SlotTables tables, SlotApplication application, Action<Answer<SlotRow?>> then) => Ask(call =>
    {
        var key = tables.KeyOf(call, application.RunId);
        if (ReadSlotRow(call, tables, key) is { } joined)
            return joined;
        var run = call.Count(tables.Runs, application.RunKey, application.HasRoom, application.Counters);
        if (!run.WasAccepted)
            return Answer<SlotRow?>.Of(null);
        var row = application.RowFor(key, run.Value);
        return call.Tables.Put(tables.Slots, row, onlyIfAbsent: true).WasAccepted ? new(row) : ReadSlotRow(call, tables, key);
    }, then);

    /// <summary>Answers with null when the player has not joined the run. The list of a slot that the device knows comes with the row.</summary>
    public void GetSlotRow(SlotTables tables, int runId, Action<Answer<SlotRow?>> then)
    {
        var place = SlotRow.At(Preferences.GetString(PlaceKey(tables)));
        Ask(call =>
        {
            var slot = place?.Tournament_Id == runId ? ReadSlot(call, tables, place) : [];
            var own = slot.Find(row => row.Unique_Id == call.PlayerId);
            own?.Slot = slot;
            return Answer<SlotRow?>.Of(own ?? ReadSlotRow(call, tables, tables.KeyOf(call, runId)));
        }, then);
    }

    /// <summary>A higher score from another device stays.</summary>
    public void UpdateLeaderBoardTournamentScore(SlotTables tables, int runId, int score, string userName)
        => SetSlotRow(tables, runId, new() { ["Score"] = score, ["UserName"] = userName }, new Condition.Compare("Score", Relation.AtMost, score));

    public void UpdateLeaderBoardTournamentSlotUserName(SlotTables tables, int runId, string userName)
        => SetSlotRow(tables, runId, new() { ["UserName"] = userName }, new Condition.Exists("SlotNo"));

    /// <summary>Answers with all rows in the slot of the player's row.</summary>
    public void GetLeaderBoardTournamentList(SlotTables tables, SlotRow own, Action<Answer<List<SlotRow>>> then)
    {
        Preferences.SetString(PlaceKey(tables), own.Place);
        var slot = own.Slot;
        own.Slot = null;
        Ask<List<SlotRow>>(call => slot ?? ReadSlot(call, tables, own), then);
    }

    /// <summary>Marks the run as claimed. Refused when it was claimed with another token.</summary>
    public void UpdateLeaderBoardTournamentClaimStatus(SlotTables tables, int runId, string token, Action<Answer<Row>>? then) => SetSlotRow(
        tables, runId, new() { ["isClaim"] = 1, ["ClaimToken"] = token },
        new Condition.Compare("isClaim", Relation.Equal, 0) | new Condition.Compare("ClaimToken", Relation.Equal, token), then);

    /// <summary>Answers with the reward text of a final rank; with the empty text when the rank has no row.</summary>
    public void GetLeagueRewardsData(Table prizes, int rank, string league, Action<Answer<string>> then)
        => Ask<string>(call => call.Tables.Get(prizes, prizes.Key(league, rank)).Value?.Text("Rewards") ?? "", then);

    public void UpdateUserLeagueStatus(string league, Action<RequestStatus>? callback = null) => Write(
        call => call.Tables.Update(Schema.Profiles, call.ProfileKey, new() { Set = new() { [CurrentLeague] = league } }, new Condition.Exists(ProfileRow.LastUnlockedLevel)),
        callback);

    /// <summary>The first click creates the player's row.</summary>
    public void UpdateStarTournamentButtonClick(int runId)
        => Ask(call => call.Tables.Update(Schema.StarClicks, Schema.StarClicks.Key(call.PlayerId, $"{runId}"), new() { Add = new() { ["ButtonClick"] = 1 } }));

    /// <summary>The preference with the <see cref="SlotRow.Place"/> of the slot that was read last.</summary>
    private static string PlaceKey(SlotTables tables) => $"Place_{tables.Slots.Name}";

    private static List<SlotRow> ReadSlot(CloudCall call, SlotTables tables, SlotRow own) =>
    [
        .. call.Tables.Query(tables.Slots, tables.SlotOf(own)).Value.Select(static row => new SlotRow(row))
            .Where(row => row.Tournament_Id == own.Tournament_Id && row.TournamentName == own.TournamentName && row.SlotNo == own.SlotNo),
    ];

    private static SlotRow? ReadSlotRow(CloudCall call, SlotTables tables, Row key) => call.Tables.Get(tables.Slots, key).Value is { } row ? new(row) : null;

    private void SetSlotRow(SlotTables tables, int runId, Row attributes, Condition when, Action<Answer<Row>>? then = null)
        => Ask(call => call.Tables.Update(tables.Slots, tables.KeyOf(call, runId), new() { Set = attributes }, when), then);
}
