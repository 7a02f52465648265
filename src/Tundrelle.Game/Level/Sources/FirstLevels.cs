using System.Globalization;

namespace Tundrelle.Game.Level.Sources;

/// <summary>Which level introduces each element: the first two columns of content/levels/elements.txt.</summary>
public static class FirstLevels
{
    /// <param name="element">Its name in that table, such as "ice-cake".</param>
    /// <returns>0 for one that no level introduces.</returns>
    public static int Of(string element) => World.Current.Content.Files.Parsed("elements", Read)?.GetValueOrDefault(element) ?? 0;

    private static Dictionary<string, int> Read(string text, string file)
    {
        var levels = new Dictionary<string, int>();
        foreach (string line in text.Split('\n'))
        {
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var name, var first, ..] && int.TryParse(first, CultureInfo.InvariantCulture, out int level))
                levels[name] = level;
        }
        return levels;
    }
}
