using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Events.Leagues;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Rewards.Gifts;
using Tundrelle.Game.Screens.Map;

namespace Tundrelle.Play.Journeys;

/// <summary>
/// Every prize of a timed event is paid exactly once. What is owed follows from the levels that were won and from the cloud's rows,
/// not from what the events believe. The player is alone, and so first in every slot.
/// </summary>
internal sealed class PrizeWatch : IJourneyWatch
{
    /// <summary>A prize may wait this long for the player's next visits and for answers that arrive.</summary>
    private static readonly TimeSpan s_grace = TimeSpan.FromDays(3);

    private readonly List<Debt> _owed = [];
    private readonly List<string> _paid = [];
    private readonly List<string> _settledKinds = [];

    /// <summary>The league runs whose entry score was reached. One whose join never arrived has no row.</summary>
    private readonly Dictionary<string, DateTime> _entries = [];

    public string Summary => "prizes paid: "
        + string.Join(", ", _settledKinds.Order().CountBy(static kind => kind).Select(static kind => $"{kind.Key} {kind.Value}"));

    public void Follow(World world)
    {
        UserProfile.Granted += (rewards, source) =>
        {
            if (source == RewardSource.Prize)
                _paid.Add(TextOf(rewards));
        };
        UserProfile.Loaded += () => LevelGiftEventController.instance.OnLevelGiftCollected += level => _paid.Add(BoxOf(level));

        world.Shared<LevelEvents>().Won += _ =>
        {
            if (LeagueManager.instance is { DoEntryCountStarted: true, HasEntryScore: true } league)
                _entries.TryAdd(world.Preferences.GetString("League_EntryRun"), league.EntryCountdown.End);
        };

        // The step that unlocks the next level: from here on a kill must not cost the prize.
        world.Shared<LevelEvents>().GoalsMet += _ =>
        {
            int level = UserProfile.CurrentLevel;
            if (NowPlaying.IsTournament && level == NowPlaying.Levels && LevelTournamentManager.instance.CurrentTournamentDetails is { } run)
                _owed.Add(new($"{run.tournamentType}", TextOf(run.rewards), world.UtcNow));
            else if (NowPlaying.IsRegular && LevelGiftEventController.instance.CheckIfGiftLevel(level))
                _owed.Add(new("gift", BoxOf(level), world.UtcNow));
        };
    }

    public string? Conclude()
    {
        var world = World.Current;
        List<Debt> owed = [.. _owed.Concat(SlotDebts(EmbeddedBackEnd.Open(world, world.Inbox.Chance).Tables)).OrderBy(static debt => debt.Due)];
        foreach (string payment in _paid)
        {
            if (owed.Find(debt => debt.Prize == payment) is not { } debt)
                return $"{payment} was paid more often than it was won";
            owed.Remove(debt);
            _settledKinds.Add(debt.Kind);
        }
        return owed.Find(debt => debt.Due + s_grace < world.UtcNow) is { } late ? $"{late.Prize} of {late.Kind}, due {late.Due:u}, was never paid" : null;
    }

    private IEnumerable<Debt> SlotDebts(ITables tables)
    {
        foreach (var row in tables.Scan(Schema.LeagueSlots).Value)
        {
            var prizes = row.Text("TournamentName") == "Blast" ? Schema.BlastPrizes : Schema.StarPrizes;
            _entries.TryAdd(row.Text("Tournament_Id"), EndOf(row));
            yield return Owe(row.Text("TournamentName"), tables.Get(prizes, prizes.Key(row.Text("League"), 1)).Value!.Text("Rewards"), row);
        }
        foreach (var due in _entries.Values)
            yield return new("league entry", TextOf([LeagueManager.EntryReward]), due);
        foreach (var row in tables.Scan(Schema.SeasonSlots).Value)
            yield return Owe("season", tables.Get(Schema.Seasons, Schema.Seasons.Key(row.Text("Tournament_Id"))).Value!.Text("Reward_1"), row);

        static Debt Owe(string kind, string rewards, Row slot) => new(kind, TextOf(DataBaseManager.GetRewardsList(rewards.Split(','))), EndOf(slot));

        static DateTime EndOf(Row slot) => ServerTime.Read(slot.Text("EndTime"))!.Value;
    }

    private static string BoxOf(int level) => $"the box of level {level}";

    private static string TextOf(IEnumerable<RewardDetails> rewards) => string.Join(',', rewards.Select(static reward => $"{reward.Id}_{reward.Value}"));

    private sealed record Debt(string Kind, string Prize, DateTime Due);
}
