using System.Xml.Linq;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Profile.Tables;

/// <summary>The rules that a downloaded episode brings in place of entries in the shipped tables.</summary>
public sealed record EpisodeTables(
    AlternateLevelData? AlternateLevelsDetails, IReadOnlyList<LevelSymbolData> levelsymbols, IReadOnlyList<LevelDifficultiesData> LevelDifficultiesData);

/// <summary>
/// The per-level tables that the content build derives from the levels, and those of downloaded episodes. A missing file is an empty
/// table, and a bad value reads as 0.
/// </summary>
public static class LevelTables
{
    public const string Folder = "LevelTables/";

    private sealed class Shared
    {
        public readonly Dictionary<int, EpisodeTables> Downloaded = [];
    }

    /// <summary>One rule for each episode, in episode order.</summary>
    public static IReadOnlyList<AlternateLevelData> AlternateLevels(GameContent content) => Read(content, nameof(AlternateLevels), static row =>
        new AlternateLevelData(Number(row, "episode"), List(row, "levels"), Days(row.Element("NonDaily")), new(
            List(row.Element("Daily"), "retries"), Number(row.Element("Daily"), "interval"),
            List(row.Element("DailyPaying"), "retries"), Number(row.Element("DailyPaying"), "interval"),
            Days(row.Element("SuperEasy")))));

    public static IReadOnlyList<LevelSymbolData> LevelSymbols(GameContent content) => Read(content, nameof(LevelSymbols), Symbol);

    public static IReadOnlyList<LevelSymbolData> ThemeLevelSymbols(GameContent content) => Read(content, nameof(ThemeLevelSymbols), Symbol);

    public static IReadOnlyList<LevelDifficultiesData> LevelDifficulties(GameContent content)
        => Read(content, nameof(LevelDifficulties), Difficulty);

    public static IReadOnlyList<EpidoseHardLevelData> HardLevels(GameContent content)
        => Read(content, nameof(HardLevels), static row => new EpidoseHardLevelData(Number(row, "episode"), List(row, "levels")));

    /// <summary>Registers the rules of a downloaded episode, replacing earlier ones.</summary>
    public static void AddEpisode(int episode, EpisodeTables tables) => World.Current.Shared<Shared>().Downloaded[episode] = tables;

    /// <summary>The rules of a downloaded episode; null unless the map's current episode is a downloaded one.</summary>
    public static EpisodeTables? OfRuntimeEpisode(int episode)
        => UserProfile.isRuntimeEpisode ? World.Current.Shared<Shared>().Downloaded.GetValueOrDefault(episode) : null;

    public static LevelDifficultiesData Difficulty(XElement row) => new(List(row, "levels"), Named<LevelDifficulty>(row));

    /// <summary>The rows of a table, read once for all worlds.</summary>
    public static IReadOnlyList<T> Read<T>(GameContent content, string table, Func<XElement, T> row)
        => content.Files.Parsed(Folder + table, (text, _) => XDocument.Parse(text).Root!.Elements().Select(row).ToArray()) ?? [];

    private static LevelSymbolData Symbol(XElement row) => new(List(row, "levels"), Named<LevelSymbol>(row), row.Attribute("hard")?.Value ?? "0");

    private static DayRule Days(XElement? rule) => new(Number(rule, "afterDays"), Number(rule, "interval"));

    private static T Named<T>(XElement row) where T : struct, Enum => Enum.TryParse(row.Attribute("name")?.Value, out T value) ? value : default;

    private static int Number(XElement? row, string name) => ExtentionMenthods.TryParseInt(row?.Attribute(name)?.Value, 0);

    private static NumberList List(XElement? row, string name) => row?.Attribute(name)?.Value ?? "";
}
