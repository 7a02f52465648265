using System.Collections.Concurrent;
using System.Globalization;
using System.Xml.Linq;
using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The ten lands. Every page of the map shows them in the same order.</summary>
public sealed class LandAtlas
{
    public const int LandCount = UserProfile.EpisodeContentTotalLevels / UserProfile.EpisodeTotalLevels;

    private const string File = "Map/Lands";

    /// <summary>The last one of each land.</summary>
    private readonly ConcurrentDictionary<(int Land, PictureIndex Pictures), LandScenery> _scenery = [];

    private LandAtlas(Land[] lands)
    {
        Lands = lands;
        Path = new PagePath(lands);
    }

    public IReadOnlyList<Land> Lands { get; }

    public PagePath Path { get; }

    public static LandAtlas Of(World world)
        => world.Content.Files.Parsed(File, Read) ?? throw new FileNotFoundException($"There is no file '{File}'.");

    /// <exception cref="FormatException">The file has a fault.</exception>
    public static LandAtlas Read(string text, string file)
    {
        try
        {
            Land[] lands = [.. XDocument.Parse(text).Root!.Elements("Land").Select(ReadLand)];
            return lands.Length == LandCount ? new LandAtlas(lands) : throw new FormatException($"there must be {LandCount} lands.");
        }
        catch (FormatException fault)
        {
            throw new FormatException($"{file}: {fault.Message}", fault);
        }
    }

    /// <summary>The plan of an episode's land; <see cref="PageLooks"/> dresses it.</summary>
    public Land ForEpisode(int episode) => Lands[(episode - 1) % LandCount];

    /// <summary>The land above; the first follows the last.</summary>
    public Land After(Land land) => ForEpisode(land.Number + 1);

    /// <summary>The land of an episode in the look of its page. Shared by all worlds; it must not be modified.</summary>
    internal LandScenery SceneryOf(int episode, PageLooks looks, PictureIndex pictures)
    {
        var key = (ForEpisode(episode).Number, pictures);
        if (_scenery.TryGetValue(key, out var last) && last.Land.Episode == episode)
            return last;
        return _scenery[key] = new LandScenery(looks.LandOf(episode, this), looks.LandAbove(episode, this), Path, pictures);
    }

    /// <summary>The colours and props that an element names, as a first land without terraces.</summary>
    internal static Land ReadLook(XElement element) => new()
    {
        Number = 1,
        Pastels = Words(element, "pastels"),
        Syrups = Words(element, "syrup"),
        Cliffs = Words(element, "cliffs"),
        TallProps = Words(element, "tall"),
        RoundProps = Words(element, "round"),
        SmallProps = Words(element, "small"),
        LandmarkPlace = Vector2.Zero,
        Terraces = [],
        Ornaments = [],
    };

    private static Land ReadLand(XElement element, int index)
    {
        var land = ReadLook(element) with
        {
            Number = index + 1,
            LandmarkPlace = Point(Text(element, "landmark")),
            Terraces = [.. element.Elements("Terrace").Select(ReadTerrace)],
            Ornaments = [.. element.Elements("Ornament").Select(static ornament => new Ornament(Text(ornament, "template"), Point(Text(ornament, "at"))))],
        };
        if (!land.HasIslands || land.LandmarkTerrace < 0 || land.Terraces[^1].Island is not null)
            throw new FormatException($"land {land.Number} must have islands between its terraces.");
        return land.Terraces.Sum(static terrace => terrace.Levels.Length) == UserProfile.EpisodeTotalLevels
            ? land
            : throw new FormatException($"land {land.Number} must have {UserProfile.EpisodeTotalLevels} levels.");
    }

    private static Terrace ReadTerrace(XElement element) => new(
        Number(Text(element, "edge")),
        Number(Text(element, "stairs")),
        [.. Text(element, "levels").Split(',').Select(Point)],
        Numbers((string?)element.Attribute("falls") ?? ""),
        (float?)element.Attribute("island"));

    internal static string Text(XElement element, string name)
        => (string?)element.Attribute(name) ?? throw new FormatException($"a {element.Name} has no '{name}'.");

    internal static string[] Words(XElement element, string name) => Text(element, name).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    internal static Vector2 Point(string text) => Numbers(text) is [var x, var y] ? new(x, y) : throw new FormatException($"'{text}' is no point.");

    private static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    internal static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
