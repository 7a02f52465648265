using Tundrelle.Engine;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>Lists the level documents of a content set.</summary>
internal static class LevelsIn
{
    private static readonly string[] s_folders = ["level-normal/", "samples/"];

    /// <summary>The paths of all level documents.</summary>
    public static IEnumerable<string> Paths(GameContent content)
        => content.Files.Paths.Where(static path => s_folders.Any(folder => path.StartsWith(folder, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Those that can be read; <see cref="LevelsPlayable"/> reports the others.</summary>
    public static IEnumerable<(string File, LevelDocument Level)> Readable(GameContent content)
    {
        foreach (string path in Paths(content))
        {
            string file = content.Files.FileOf(path)!;
            if (LevelsPlayable.Fault(file, out var level) is null)
                yield return (file, level!);
        }
    }
}
