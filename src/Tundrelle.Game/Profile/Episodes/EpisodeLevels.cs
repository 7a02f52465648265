using System.Xml.Linq;

namespace Tundrelle.Game.Profile;

/// <summary>One episode of the map.</summary>
/// <param name="lastLevelNumber">The number of its last level, counted through the whole game.</param>
public sealed record EpisodeLevels(int episodeNumber, int totalLevelsInEpisode, int lastLevelNumber)
{
    public bool Contains(int levelNo) => levelNo > lastLevelNumber - totalLevelsInEpisode && levelNo <= lastLevelNumber;

    /// <summary>Reads the table of shipped episodes, which gives the number of levels of each.</summary>
    public static IReadOnlyList<EpisodeLevels> ReadTable(string text, string file)
    {
        var episodes = new List<EpisodeLevels>();
        foreach (var episode in XDocument.Parse(text).Root!.Elements("Episode"))
        {
            int levels = (int?)episode.Attribute("levels") ?? throw new FormatException($"{file}: an Episode has no number of levels.");
            episodes.Add(new(episodes.Count + 1, levels, levels + (episodes.Count > 0 ? episodes[^1].lastLevelNumber : 0)));
        }
        return episodes;
    }
}
