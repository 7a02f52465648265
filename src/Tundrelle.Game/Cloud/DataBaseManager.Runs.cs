using System.Globalization;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud;

// The timed events. A search answers with the run that this player may join now, with null when there is none, or with a failure.
// A counter may count twice, because failed requests are repeated: no reward may depend on one.
public sealed partial class DataBaseManager
{
    public void GetLeaderBoardTournamentDetails(Action<Answer<LeaderBoardTournamentDetails?>> then)
        => Discover(Schema.LeagueRuns, static row => new(row), then);

    public void GetCandyTournamentDetails(Action<Answer<CandyTournamentDetails?>> then) => Discover(Schema.Seasons, static row => new(row), then);

    public void GetLevelTournamentDetails(Action<Answer<LevelTournamentDetails?>> then) => Discover(Schema.LevelEvents, static row => new(row), then);

    public void GetTrophyTournamentDetails(Action<Answer<TrophyTournamentDetails?>> then) => Discover(Schema.TrophyEvents, static row => new(row), then);

    public void GetGiftEventDetails(Action<Answer<EpisodeLevelEventDetails?>> then) => Discover(Schema.GiftEvents, static row => new(row), then);

    public void UpdateGiftEventUserCount(int eventId) => Count(Schema.GiftEvents, eventId, "TotalUsers");

    public void UpdateGiftButtonClick(int eventId) => Count(Schema.GiftEvents, eventId, "GiftButtonClick");

    /// <summary>Reports the preference "CompletedGifts" and clears it once the report has arrived.</summary>
    public void UpdateGiftEventCompleteUser(int eventId, Action<RequestStatus>? callback = null)
    {
        const string Claimed = StoredKeys.CompletedGifts;
        Report(Schema.GiftEvents, eventId, $"Gifts_{(Preferences.GetInt(Claimed) is 2 or 3 ? Preferences.GetInt(Claimed) : 1)}_Completed", Claimed, callback);
    }

    public void UpdateLevelTournamentUserCount(int eventId) => Count(Schema.LevelEvents, eventId, "TotalUsers");

    public void UpdateLevelTournamenrtButtonClick(int eventId) => Count(Schema.LevelEvents, eventId, "TournamentButtonClick");

    /// <summary>Reports a completed level tournament and clears the preference "LevelTournamentCompleted" once the report has arrived.</summary>
    public void UpdateLevelTournamentCompleteUser(int eventId, Action<RequestStatus>? callback = null)
        => Report(Schema.LevelEvents, eventId, "Total_Completed", StoredKeys.LevelTournamentCompleted, callback);

    public void UpdateTrophyTournamentUserCount(int id) => Count(Schema.TrophyEvents, id, "TotalUsers");

    /// <summary>Reads reward items such as "Coin_50" or "InfiniteLife_0.5" (hours). An item that names no kind of reward is skipped.</summary>
    /// <remarks>
    /// Leagues, tournaments and crowns use it. <see cref="UserProfile.GetRewardsFromString"/>, for gifts, differs on purpose:
    /// it also takes the number of a kind, but knows whole hours only.
    /// </remarks>
    public static List<RewardDetails> GetRewardsList(IEnumerable<string> items) => [.. items.Select(ReadReward).OfType<RewardDetails>()];

    private static RewardDetails? ReadReward(string item)
    {
        string[] parts = item.Split('_');
        if (!Enum.IsDefined(typeof(GameRewardType), parts[0]) || RewardDetails.Read(item) is not { } reward)
            return null;
        if (reward.Id != GameRewardType.InfiniteLife || !item.Contains('.'))
            return reward;
        bool isNumber = decimal.TryParse(parts[1], CultureInfo.InvariantCulture, out decimal hours) && hours is >= 0 and < 100_000;
        return reward with { Minutes = (int)((isNumber ? hours : 0.5m) * 60) };
    }

    private void Discover<T>(Table table, Func<Row, T> read, Action<Answer<T?>> then) where T : EventRun
    {
        Value now = ServerTime.Write(World.Current.UtcNow);
        var isRunning = new Condition.Compare("StartDate", Relation.AtMost, now) & new Condition.Compare("EndDate", Relation.Greater, now);
        var known = _digest?.RowsOf(table)?.Where(isRunning.HoldsFor).ToList();
        Ask(call => known is null ? call.Tables.Scan(table, isRunning) : known, rows => then(rows.IsDone
            ? EventRun.Choose([.. rows.Value.Select(read)], Player())
            : Answer<T?>.Failed(rows.Reason)));

        Entrant Player() => new(
            World.Current.UtcNow, _profile!.AppVersion, UserProfile.lastUnlokedLevel, UserProfile.TotalLevels, IpAddressManager.instance.blockLoggingData);
    }

    /// <param name="id">0 stands for an event that the device started by itself; it has no row.</param>
    private void Count(Table table, int id, string counter)
    {
        if (id > 0)
            Ask(call => call.Count(table, table.Key(id), counter));
    }

    /// <summary>A run without a row has nothing to count, so its report succeeds: otherwise it would be due for ever.</summary>
    private void Report(Table table, int id, string counter, string duePreference, Action<RequestStatus>? callback)
        => Write<bool>(call => id > 0 && call.Count(table, table.Key(id), counter).WasAccepted, status =>
        {
            if (status == RequestStatus.Success)
                Preferences.SetInt(duePreference, 0);
            callback?.Invoke(status);
        });
}
