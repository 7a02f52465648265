using System.Collections.Concurrent;
using System.Globalization;
using System.Xml.Linq;
using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The plans of the ten lands, and which of them each episode shows.</summary>
public sealed class LandAtlas
{
    public const int LandCount = UserProfile.EpisodeContentTotalLevels / UserProfile.EpisodeTotalLevels;

    private const string File = "Map/Lands";

    /// <summary>An episode with the name of the one before shows the land that comes this many later.</summary>
    private const int Stride = 3;

    /// <summary>The last one of each block of a page.</summary>
    private readonly ConcurrentDictionary<(int Block, bool EndsPage, PictureIndex Pictures), LandScenery> _scenery = [];

    private readonly ConcurrentDictionary<int, PagePath> _paths = [];

    /// <summary>By the number of the episode's name; 0 is none.</summary>
    private readonly int[] _landOfName;

    private LandAtlas(Land[] lands, int[] landOfName) => (Lands, _landOfName) = (lands, landOfName);

    public IReadOnlyList<Land> Lands { get; }

    public static LandAtlas Of(World world)
        => world.Content.Files.Parsed(File, Read) ?? throw new FileNotFoundException($"There is no file '{File}'.");

    /// <exception cref="FormatException">The file has a fault.</exception>
    public static LandAtlas Read(string text, string file)
    {
        try
        {
            var rows = XDocument.Parse(text).Root!.Elements("Land").ToList();
            Land[] lands = [.. rows.Select(ReadLand)];
            return lands.Length == LandCount ? new LandAtlas(lands, ReadNames(rows)) : throw new FormatException($"there must be {LandCount} lands.");
        }
        catch (FormatException fault)
        {
            throw new FormatException($"{file}: {fault.Message}", fault);
        }
    }

    /// <summary>The plan of an episode's land, which is that of its name, in its place on the page. <see cref="LandLooks"/> dresses it.</summary>
    public Land ForEpisode(int episode) => OnPage((episode - 1) / LandCount, episode);

    /// <summary>The land above that of an episode, as the road reaches it from there. In the clouds between two pages it changes sides.</summary>
    public Land AboveEpisode(int episode) => OnPage((episode - 1) / LandCount, episode + 1);

    /// <summary>The path of the page that holds an episode.</summary>
    public PagePath PathFor(int episode) => _paths.GetOrAdd(
        (episode - 1) / LandCount, page => new PagePath([.. Enumerable.Range(page * LandCount + 1, LandCount).Select(ForEpisode)]));

    /// <summary>The land of an episode in its look. Shared by all worlds; it must not be modified.</summary>
    internal LandScenery SceneryOf(int episode, LandLooks looks, PictureIndex pictures)
    {
        var land = looks.LandOf(episode, this);
        var key = (land.Block, LandLooks.EndsPage(episode), pictures);
        if (_scenery.TryGetValue(key, out var last) && last.Land.Episode == episode && ReferenceEquals(last.Land.Look, land.Look))
            return last;
        return _scenery[key] = new LandScenery(land, looks.LandAbove(episode, this), PathFor(episode), pictures);
    }

    /// <summary>The colours and props that an element names, as land 1, without terraces.</summary>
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

    /// <summary>Every second page begins on the other side, so that not all have the same plan.</summary>
    private Land OnPage(int page, int episode)
    {
        int name = EpisodeNames.NumberOf(episode), first = episode, block = episode - 1 - page * LandCount;
        while (first > 1 && EpisodeNames.NumberOf(first - 1) == name)
            first--;
        return Lands[(_landOfName[name] - 1 + (episode - first) * Stride) % LandCount].At(block, entersLeft: (page + block) % 2 == 0);
    }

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

    private static int[] ReadNames(List<XElement> rows)
    {
        int[] landOfName = new int[EpisodeNames.Count + 1];
        foreach (var (index, row) in rows.Index())
        {
            foreach (string name in Words(row, "names"))
                landOfName[(int)Number(name)] = index + 1;
        }
        int missing = Array.IndexOf(landOfName, 0, 1);
        return missing < 0 ? landOfName : throw new FormatException($"no land has the name {missing}.");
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
