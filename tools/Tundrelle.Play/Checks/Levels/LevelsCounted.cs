using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>The game ships exactly the levels that it can ask for, and the episodes of the map hold them all.</summary>
internal sealed class LevelsCounted : ICheck
{
    private const string Table = "EpisodeLastLevels";

    public IEnumerable<ContentFault> Run(GameContent content)
    {
        var episodes = content.Files.Parsed(Table, EpisodeLevels.ReadTable) ?? [];
        int count = LevelSet.Normal.Slots.Count / LevelSet.LevelsPerEpisode;
        if (episodes.Count != count || episodes.Any(static episode => episode.totalLevelsInEpisode != LevelSet.LevelsPerEpisode))
            yield return new(content.Files.FileOf(Table) ?? Table, 0, $"the levels need {count} episodes of {LevelSet.LevelsPerEpisode}");
        var variants = LevelTables.HardLevels(content).SelectMany(static row => row.hardLevel).Where(static level => level > 0)
            .Select(static level => LevelFiles.FileName(level, LevelType.Special));
        foreach (var set in LevelSet.All)
        {
            var bundle = new LevelBundle(content.Files, set.Bundle);
            var wanted = set.Slots.Select(static slot => slot.FileName).Concat(set == LevelSet.Normal ? variants : []).ToList();
            foreach (string name in wanted.Where(name => !bundle.Has(name)))
                yield return new(bundle.FileOf(name), 0, "the level is missing");
            foreach (string name in bundle.Names.Except(wanted))
                yield return new(bundle.FileOf(name), 0, "no level or special variant of a hard level has this name");
        }
    }
}
