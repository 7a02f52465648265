using System.Xml;
using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>The tables of variants, symbols, difficulties and hard levels are well-formed, name only shipped levels and agree.</summary>
internal sealed class LevelTablesSound : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
    {
        var episodes = content.Files.Parsed("EpisodeLastLevels", EpisodeLevels.ReadTable) ?? [];
        int lastLevel = episodes is [.., var last] ? last.lastLevelNumber : 0;
        return
        [
            .. Check(nameof(LevelTables.AlternateLevels), () => Alternates(LevelTables.AlternateLevels(content), episodes)),
            .. Check(nameof(LevelTables.HardLevels), () => LevelTables.HardLevels(content)
                .SelectMany(row => InEpisode(row.hardLevel, row.EpisodeNo, episodes))),
            .. Check(nameof(LevelTables.LevelDifficulties), () => OneRuleEach(
                [.. LevelTables.LevelDifficulties(content).Select(static rule => (rule.Levels, Enum.IsDefined(rule.levelDifficulty)))],
                level => level <= lastLevel)),
            .. Check(nameof(LevelTables.LevelSymbols), () => Symbols(LevelTables.LevelSymbols(content), level => level <= lastLevel)
                .Concat(HardMarks(content))),
            .. Check(nameof(LevelTables.ThemeLevelSymbols), () => Symbols(
                LevelTables.ThemeLevelSymbols(content), level => new LevelBundle(content.Files, AssetBundleLoader.ThemeLevels).Has($"Level-{level}_THM_1"))),
        ];

        List<ContentFault> Check(string table, Func<IEnumerable<string>> find)
        {
            if (content.Files.FileOf(LevelTables.Folder + table) is not { } file)
                return [new($"{LevelTables.Folder}{table}.xml", 0, "the table is missing")];
            try
            {
                return [.. find().Select(text => new ContentFault(file, 0, text))];
            }
            catch (XmlException error)
            {
                return [new(file, error.LineNumber, error.Message)];
            }
        }
    }

    private static IEnumerable<string> Alternates(IReadOnlyList<AlternateLevelData> rules, IReadOnlyList<EpisodeLevels> episodes)
        => rules.SelectMany((rule, index)
            => rule.EpisodeNo != index + 1 ? [$"rule {index + 1} is for episode {rule.EpisodeNo}; the rules must be in episode order"]
            : rule.IsMalformed ? [$"the rule of episode {rule.EpisodeNo} has a list that is not comma-separated numbers"]
            : InEpisode(rule.LevelNos, rule.EpisodeNo, episodes));

    private static IEnumerable<string> InEpisode(NumberList levels, int number, IReadOnlyList<EpisodeLevels> episodes) => levels.IsMalformed
        ? [$"the levels of episode {number} are not comma-separated numbers"]
        : levels.Where(level => level != 0 && episodes.ElementAtOrDefault(number - 1)?.Contains(level) != true)
            .Select(level => $"level {level} is not in episode {number}");

    private static IEnumerable<string> Symbols(IReadOnlyList<LevelSymbolData> rules, Func<int, bool> exists)
        => OneRuleEach([.. rules.Select(static rule => (rule.LevelNos, Enum.IsDefined(rule.levelSymbol)))], exists)
            .Concat(rules.Where(static rule => rule.hardLevel.IsMalformed || rule.hardLevel.Except([0, .. rule.LevelNos]).Any())
                .Select(static rule => $"the hard levels of {rule.levelSymbol} are not among its levels"));

    private static IEnumerable<string> OneRuleEach(List<(NumberList Levels, bool HasKnownName)> rules, Func<int, bool> exists)
    {
        var seen = new HashSet<int>();
        foreach (var (index, (levels, hasKnownName)) in rules.Index())
        {
            if (!hasKnownName)
                yield return $"rule {index + 1} has an unknown name";
            if (levels.IsMalformed)
            {
                yield return $"the levels of rule {index + 1} are not comma-separated numbers";
                continue;
            }
            foreach (int level in levels)
            {
                if (level < 1 || !exists(level))
                    yield return $"there is no level {level}";
                else if (!seen.Add(level))
                    yield return $"level {level} is named twice";
            }
        }
    }

    /// <summary>The map takes its hard marks from the symbol table, the HUD and the popups from the table of hard levels.</summary>
    private static IEnumerable<string> HardMarks(GameContent content)
    {
        var differing = LevelTables.LevelSymbols(content).SelectMany(static rule => rule.hardLevel).Append(0).ToHashSet();
        differing.SymmetricExceptWith(LevelTables.HardLevels(content).SelectMany(static row => row.hardLevel).Append(0));
        return differing.Order().Select(static level => $"level {level} is hard in only one of LevelSymbols and HardLevels");
    }
}
