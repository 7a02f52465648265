using System.Globalization;
using System.Xml.Linq;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Game.Cloud.Downloads;

/// <summary>A loading tip that a level shows.</summary>
public sealed record TipData(int HintId, int LevelNo);

/// <summary>What completing an episode pays: two lists of the same length, each with ";" between its numbers.</summary>
public sealed record EpisodeCompleteRewards(string RewardId, string RewardCount);

/// <summary>An episode added after release, as its document describes it (docs/cloud.md).</summary>
public sealed class RuntimeEpisodeDetails
{
    private const int MostLevels = 100;

    /// <exception cref="FormatException" />
    public RuntimeEpisodeDetails(int episodeNumber, XDocument file)
    {
        (EpisodeNumber, Document) = (episodeNumber, file);
        var document = file.Root!;
        EpisodeName = Text(document, "name");
        TotalLevels = Number(document, "levels") is > 0 and <= MostLevels and var levels
            ? levels
            : throw new FormatException($"an episode has 1 to {MostLevels} levels");
        HardLevels = Numbers(document.Element("HardLevels"), "value");
        ReviewLevels = Numbers(document.Element("ReviewLevels"), "value");
        LevelHints = [.. document.Elements("LoadingTip").Elements("Tip").SelectMany(ReadTip)];
        Tables = new(
            document.Element("AlternateLevels") is { } rule ? ReadAlternateRule(episodeNumber, rule) : null,
            [.. document.Elements("LevelSymbols").Elements("symbol").Select(ReadSymbol)],
            []);

        var reward = document.Element("EpisodeCompleteReward");
        var (ids, counts) = (Numbers(reward, "id", ';'), Numbers(reward, "count", ';'));
        EpisodeCompleteReward = ids.Count == counts.Count
            ? new(string.Join(';', ids), string.Join(';', counts))
            : throw new FormatException("the reward needs one count for each id");
    }

    public int EpisodeNumber { get; }

    /// <summary>The title, from outside: show it as plain text.</summary>
    public string EpisodeName { get; }

    public int TotalLevels { get; }

    public IReadOnlyList<int> HardLevels { get; }

    /// <summary>The levels after which the game offers to be rated.</summary>
    public IReadOnlyList<int> ReviewLevels { get; }

    public IReadOnlyList<TipData> LevelHints { get; }

    public EpisodeCompleteRewards EpisodeCompleteReward { get; }

    /// <summary>The symbols on the map's level buttons, and the rule for easier variants.</summary>
    public EpisodeTables Tables { get; }

    internal XDocument Document { get; }

    private static AlternateLevelData ReadAlternateRule(int episode, XElement rule)
    {
        var easy = rule.Element("Easy");
        return new(episode, Text(rule.Element("LevelNos"), "value"), Days(rule.Element("NonDailyPlaying")), new(
            Text(easy, "staticCount"), Number(easy, "interval"), Text(easy, "paying"), Number(easy, "payingInterval"), Days(rule.Element("superAlternate"))));

        static DayRule Days(XElement? days) => new(Number(days, "day"), Number(days, "interval"));
    }

    private static LevelSymbolData ReadSymbol(XElement symbol) => Enum.TryParse(Text(symbol, "id"), out LevelSymbol kind) && Enum.IsDefined(kind)
        ? new(Text(symbol, "value"), kind, "0")
        : throw new FormatException("a symbol's id names no level symbol");

    private static IEnumerable<TipData> ReadTip(XElement tip) => Numbers(tip, "levels").Select(level => new TipData(Number(tip, "id"), level));

    private static string Text(XElement? element, string attribute) => (string?)element?.Attribute(attribute) ?? "";

    private static int Number(XElement? element, string attribute) => Numbers(element, attribute).FirstOrDefault();

    private static List<int> Numbers(XElement? element, string attribute, char separator = ',') =>
    [
        .. Text(element, attribute).Split(separator, StringSplitOptions.RemoveEmptyEntries).Select(piece
            => int.TryParse(piece, CultureInfo.InvariantCulture, out int number) ? number : throw new FormatException($"'{attribute}' holds something that is no whole number")),
    ];
}
