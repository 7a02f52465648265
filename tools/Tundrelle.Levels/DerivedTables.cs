using System.Xml.Linq;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Levels;

/// <summary>The game's tables about the levels. All follow from the levels and their lines, so they cannot disagree.</summary>
public static class DerivedTables
{
    private const string PlainSymbol = "Count";

    /// <summary>The game labels this level medium-plus for a strong player, but only when its episode's rule lists it.</summary>
    private const int MediumPlusLevel = 19;

    /// <summary>The text of each table by its file name.</summary>
    public static Dictionary<string, string> Of(IReadOnlyList<BuiltLevel> map, IReadOnlyList<BuiltLevel> events, IReadOnlyList<BuiltLevel> theme)
    {
        var episodes = map.Chunk(LevelSet.LevelsPerEpisode).Select(static (levels, index) => (Number: index + 1, Levels: levels)).ToList();
        XElement[] tables =
        [
            new("LevelSymbols", Symbols(map)),
            new("ThemeLevelSymbols", Symbols(theme)),
            new("LevelDifficulties", Difficulties(map)),
            new("HardLevels", episodes.Select(static episode => new XElement("Episode",
                new XAttribute("episode", episode.Number), List("levels", episode.Levels.Where(static level => level.IsHard))))),
            new("AlternateLevels", episodes.Select(static episode => AlternateRule(episode.Number, episode.Levels))),
            new("TournamentLevelSlots", Groups(events, map.Count)),
        ];
        var texts = tables.ToDictionary(static table => $"{table.Name}.xml", static table => table.ToString());
        var tips = new LevelTips();
        texts["LoadingTips.csv"] = string.Concat(map.Select(level => $"{level.Slot.Number},{tips.Next(level.Slot.Number, level.Facts)}\n"));
        return texts;
    }

    /// <summary>A level without a row shows the plain symbol, so it needs one only to be marked hard.</summary>
    private static IEnumerable<XElement> Symbols(IEnumerable<BuiltLevel> levels) =>
        from level in levels
        where level.Facts.Symbol is not null || level.IsHard
        group level by level.Facts.Symbol ?? PlainSymbol into same
        select new XElement("Symbol", new XAttribute("name", same.Key), List("levels", same), List("hard", same.Where(static level => level.IsHard)));

    private static IEnumerable<XElement> Difficulties(IEnumerable<BuiltLevel> levels) =>
        from level in levels
        group level by level.Difficulty into same
        orderby same.Key
        select new XElement("Difficulty", new XAttribute("name", same.Key), List("levels", same));

    private static XElement AlternateRule(int episode, BuiltLevel[] levels) => new("Rule",
        new XAttribute("episode", episode),
        List("levels", levels.Where(static level => level.Difficulty >= Difficulty.MediumPlus || level.Slot.Number == MediumPlusLevel)),
        XElement.Parse("""<Daily retries="3,5" interval="3" />"""),
        XElement.Parse("""<DailyPaying retries="4,7" interval="4" />"""),
        XElement.Parse("""<SuperEasy afterDays="3" interval="4" />"""),
        XElement.Parse("""<NonDaily afterDays="2" interval="2" />"""));

    private static IEnumerable<XElement> Groups(IReadOnlyList<BuiltLevel> events, int lastLevel) =>
        from set in EventSet.All
        group set by set.Group into sets
        select new XElement("Group",
            new XAttribute("seqId", sets.Key),
            new XAttribute("userProgress_Min", EventSet.GroupStarts[sets.Key - 1]),
            new XAttribute("userProgress_Max", EventSet.GroupStarts.Append(lastLevel + 1).ElementAt(sets.Key) - 1),
            sets.Select(set => new XElement("Set", new XAttribute("slotId", set.Part), new XAttribute("tournamentType", $"Level_{set.Length}"),
                Difficulties(events.IntersectBy(set.Slots(isRepeat: false), static level => level.Slot)))));

    /// <summary>The game reads 0 as no level.</summary>
    private static XAttribute List(string name, IEnumerable<BuiltLevel> levels)
        => new(name, string.Join(',', levels.Select(static level => level.Slot.Number).DefaultIfEmpty(0)));
}
