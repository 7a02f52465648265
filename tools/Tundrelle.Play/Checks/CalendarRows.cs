using System.Globalization;
using System.Text.RegularExpressions;
using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Offers;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Cloud.Sync;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Rewards.Gifts;

namespace Tundrelle.Play.Checks;

/// <summary>The operator's rows fit their tables, runs neither overlap nor last too long, and every reward can be paid.</summary>
internal sealed partial class CalendarRows : ICheck
{
    private const int PrizeRanks = 10;

    private static readonly TimeSpan s_longestRun = TimeSpan.FromHours(96);
    private static readonly string[] s_leagues = ["Bronze", "Silver", "Gold", "Emerald", "Ruby"];

    private static readonly GameRewardType[] s_crownPowers =
    [
        GameRewardType.PlusPower, GameRewardType.Rainbow, GameRewardType.Stripe, GameRewardType.Bomb,
        GameRewardType.OneMove, GameRewardType.ThreeMove, GameRewardType.FiveMove,
    ];

    public IEnumerable<ContentFault> Run(GameContent content)
        => content.Files.FileOf(OperatorCalendar.ContentPath) is { } file
            ? FaultsOf(File.ReadAllText(file)).Select(fault => new ContentFault(file, 0, fault))
            : [new ContentFault("content/cloud/calendar.json", 0, "the file is missing")];

    public static IEnumerable<string> FaultsOf(string text)
    {
        try
        {
            var calendar = OperatorCalendar.Read(text);
            return
            [
                .. calendar.Series.SelectMany(FaultsOf),
                .. calendar.Standing.SelectMany(static rows => FaultsOf(rows.Key, [.. rows])),
                .. MissingPrizes(calendar),
                .. calendar.Series.Select(static series => series.Table).Except(Schema.Runs).Select(static table => $"{table.Name} is missing in Schema.Runs"),
                .. Schema.Runs.Except(calendar.Series.Select(static series => series.Table)).Select(static table => $"{table.Name} has no runs"),
            ];
        }
        catch (FormatException error)
        {
            return [error.Message];
        }
    }

    private static IEnumerable<string> FaultsOf(RunSeries series)
    {
        if (series.Length > series.Period)
            yield return $"{series.Table.Name}: its runs overlap";
        if (series.Length > s_longestRun)
            yield return $"{series.Table.Name}: a run lasts at most {s_longestRun.TotalHours} hours";
        foreach (string fault in FaultsOf(series.Table, [.. series.Turns.Select((_, turn) => series.RowOf(turn))]))
            yield return fault;
    }

    private static IEnumerable<string> FaultsOf(Table table, List<Row> rows)
    {
        if (table.FaultOf(rows) is { } fault)
            return [fault];
        var twice = rows.CountBy(row => table.KeyOf(row).ToString()).Where(static key => key.Value > 1)
            .Select(key => $"{table.Name}: two rows have the key {key.Key}");
        var unknown =
            from row in rows
            where table == Schema.Offers
            from attribute in row.Attributes.Keys
            where !DynamicOfferDetails.IsKnown(attribute)
            select $"{table.Name}, {table.KeyOf(row)}: an offer has no '{attribute}'";
        return twice.Concat(unknown).Concat(
            from row in rows
            from rule in RulesOf(table)
            where !rule.IsGood(row.Text(rule.Attribute))
            select $"{table.Name}, {table.KeyOf(row)}: '{rule.Attribute}' must be {rule.Wanted}, not '{row.Text(rule.Attribute)}'");
    }

    private static IEnumerable<string> MissingPrizes(OperatorCalendar calendar) =>
        from table in new[] { Schema.BlastPrizes, Schema.StarPrizes }
        from league in s_leagues
        from rank in Enumerable.Range(1, PrizeRanks)
        where !calendar.Standing[table].Any(row => row.Includes(table.Key(league, rank)))
        select $"{table.Name}: there is no prize for rank {rank} of {league}";

    private static IEnumerable<Rule> RulesOf(Table table) => table switch
    {
        _ when table == Schema.LeagueRuns =>
        [
            OneOf("TournamentName", "Blast", "Star"), Count("UserCount", 0), Count("UserLimit"), Count("SloatLimit"), Count("MinimumScore"),
            Percentages("UpgradeValue"), Percentages("DegradeValue"),
        ],
        _ when table == Schema.Seasons =>
        [
            Count("UserCount", 0), Count("UserLimit"), Count("SloatLimit"),
            .. Enumerable.Range(1, CandyTournamentDetails.RewardGroups).Select(static group => Rewards($"Reward_{group}")),
        ],
        _ when table == Schema.LevelEvents => [OneOf("EventType", "Level_5", "Level_10", "Random"), Rewards("Rewards"), WholeHours("Rewards")],
        _ when table == Schema.TrophyEvents => [Count("UptoLevels", 0), Rewards("Rewards", groups: 3, s_crownPowers.Contains)],
        _ when table == Schema.GiftEvents =>
        [
            Rewards("Rewards", groups: 3, LevelGiftEventController.Pays), WholeHours("Rewards"),
            .. Enumerable.Range(1, 3).Select(static box => new Rule($"Level_CapLimit_{box}", "two numbers such as 7_10", LevelCap().IsMatch)),
        ],
        _ when table == Schema.BlastPrizes || table == Schema.StarPrizes => [OneOf("LeagueType", s_leagues), Rewards("Rewards")],
        _ when table == Schema.Offers =>
        [
            new("OfferId", "a number from 1 to 99", static text => int.TryParse(text, out int id) && id is > 0 and < 100),
            new("Sku", "a list of offer products", static text => text.Split(',').All(static sku => sku.Contains("spuseroffer", StringComparison.Ordinal))),
            Hours("CountdownHours"), Hours("Hours"),
        ],
        _ when table == Schema.Constants => [new("Name", "a constant that the game reads", ServerConstants.IsKnown)],
        _ => [],
    };

    private static Rule OneOf(string attribute, params string[] texts) => new(attribute, $"one of {string.Join(", ", texts)}", texts.Contains);

    private static Rule Count(string attribute, int least = 1)
        => new(attribute, $"a number from {least} on", text => int.TryParse(text, out int count) && count >= least);

    private static Rule Hours(string attribute)
        => new(attribute, "a number above 0", static text => decimal.TryParse(text, CultureInfo.InvariantCulture, out decimal hours) && hours > 0);

    private static Rule Percentages(string attribute)
    {
        return new(attribute, "a list such as Bronze_30;Silver_25", static text => text.Split(';').All(IsShare));

        static bool IsShare(string item) => item.Split('_') is [var league, var share]
            && s_leagues.Contains(league)
            && int.TryParse(share, out int percent) && percent is >= 0 and <= 100;
    }

    /// <param name="isPaid">By default, what the player can own.</param>
    private static Rule Rewards(string attribute, int groups = 1, Func<GameRewardType, bool>? isPaid = null)
    {
        isPaid ??= UserProfile.CanOwn;
        string lists = groups == 1 ? "a list" : $"{groups} lists with ';' between them";
        return new(attribute, $"{lists} of the rewards {string.Join(", ", Enum.GetValues<GameRewardType>().Where(isPaid))}",
            text => text.Split(';').Length == groups && text.Split(';', ',').All(
                item => RewardItem().IsMatch(item) && DataBaseManager.GetRewardsList([item]) is [var reward] && isPaid(reward.Id)));
    }

    private static Rule WholeHours(string attribute) => new(attribute, "without fractions of an hour",
        static text => DataBaseManager.GetRewardsList(text.Split(';', ',')).TrueForAll(static reward => reward.Minutes == 0));

    [GeneratedRegex($@"^([A-Za-z]+_[1-9][0-9]*|{nameof(GameRewardType.InfiniteLife)}_[0-9]+\.[0-9]+)\z")]
    private static partial Regex RewardItem();

    [GeneratedRegex(@"^[0-9]+_[0-9]+\z")]
    private static partial Regex LevelCap();

    private sealed record Rule(string Attribute, string Wanted, Func<string, bool> IsGood);
}
