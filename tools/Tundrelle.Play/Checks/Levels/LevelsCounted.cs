using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>The episodes of the map have exactly the levels that ship.</summary>
internal sealed class LevelsCounted : ICheck
{
    private const string Table = "EpisodeLastLevels";

    public IEnumerable<ContentFault> Run(GameContent content)
    {
        if (content.Files.Parsed(Table, EpisodeLevels.ReadTable) is not { Count: > 0 } episodes)
            yield break;
        var levels = new LevelBundle(content.Files, AssetBundleLoader.NormalLevels);
        int last = episodes[^1].lastLevelNumber;
        for (int level = 1; level <= last; level++)
        {
            if (!levels.Has($"Level-{level}"))
                yield return new ContentFault(content.Files.FileOf(Table)!, 0, $"there is no level {level}");
        }
        if (levels.Has($"Level-{last + 1}"))
            yield return new ContentFault(content.Files.FileOf(Table)!, 0, $"no episode holds level {last + 1}");
    }
}
