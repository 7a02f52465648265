using System.Xml.Linq;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Which look each page of the map wears, and what the names of lands ask for: the file "Map/Looks.xml".</summary>
public sealed class PageLooks
{
    private const string File = "Map/Looks";

    private readonly PageLook[] _pages;
    private readonly PageLook[] _seasons;

    /// <summary>By the number of the land's name.</summary>
    private readonly Dictionary<int, string[]> _syrups = [];

    private readonly Dictionary<int, string> _landmarks = [];

    private PageLooks(XElement root)
    {
        var lamps = root.Elements("Lamp").ToDictionary(
            static lamp => LandAtlas.Text(lamp, "prop"),
            static lamp => (LandAtlas.Point(LandAtlas.Text(lamp, "at")), LandAtlas.Number(LandAtlas.Text(lamp, "size"))));
        All = [.. root.Elements("Look").Select(row => ReadLook(row) with { ShiningProps = lamps })];
        _seasons = [.. root.Elements("Season").Select(row => ReadLook(row) with { ShiningProps = lamps })];
        _pages = [.. LandAtlas.Words(root, "pages").Select(name
            => Array.Find(All, look => look.Name == name) ?? throw new FormatException($"there is no look '{name}'."))];
        if (_pages.Length == 0)
            throw new FormatException("no page has a look.");
        ReadNames("Syrup", _syrups, static row => LandAtlas.Words(row, "flows"));
        ReadNames("Landmark", _landmarks, static row => LandAtlas.Text(row, "picture"));

        void ReadNames<T>(string rows, Dictionary<int, T> byName, Func<XElement, T> read)
        {
            foreach (var row in root.Elements(rows))
            {
                foreach (string name in LandAtlas.Words(row, "names"))
                    byName.Add((int)LandAtlas.Number(name), read(row));
            }
        }
    }

    /// <summary>Those of the pages.</summary>
    public PageLook[] All { get; }

    public static PageLooks Of(World world)
        => world.Content.Files.Parsed(File, Read) ?? throw new FileNotFoundException($"There is no file '{File}'.");

    /// <exception cref="FormatException">The file has a fault.</exception>
    public static PageLooks Read(string text, string file)
    {
        try
        {
            return new PageLooks(XDocument.Parse(text).Root!);
        }
        catch (FormatException fault)
        {
            throw new FormatException($"{file}: {fault.Message}", fault);
        }
    }

    /// <summary>The look of an episode's page; while a theme is in season, all pages have that of the season.</summary>
    public PageLook ForEpisode(int episode) => LookOf(PageOf(episode));

    /// <summary>The land of an episode in the look of its page.</summary>
    public Land LandOf(int episode, LandAtlas atlas) => Dress(episode, PageOf(episode), atlas);

    /// <summary>The land above that of an episode, in the same look even if another page begins there.</summary>
    internal Land LandAbove(int episode, LandAtlas atlas)
    {
        var land = Dress(episode + 1, PageOf(episode), atlas);
        return land.Block == 0 && land.Look.Sea.Length > 0 ? land with { Syrups = [land.Look.Sea] } : land;
    }

    /// <summary>From 0.</summary>
    private static int PageOf(int episode) => (episode - 1) / LandAtlas.LandCount;

    private PageLook LookOf(int page)
        => UserProfile.IsThemeInSeason && Array.Find(_seasons, static look => look.Name == SeasonalTheme.PictureSet) is { } season ? season : _pages[page % _pages.Length];

    /// <summary>On the first page the plan of the lands says what flows, and on all others their names.</summary>
    private Land Dress(int episode, int page, LandAtlas atlas)
    {
        int name = EpisodeNames.NumberOf(episode);
        var land = LookOf(page).Dress(atlas.ForEpisode(episode), episode, page > 0 ? _syrups.GetValueOrDefault(name) : null);
        return _landmarks.TryGetValue(name, out string? landmark) ? land with { Landmark = landmark } : land;
    }

    private static PageLook ReadLook(XElement row)
    {
        var plain = PageLook.Plain;
        return new PageLook
        {
            Name = LandAtlas.Text(row, "name"),
            Sky = Optional("sky", plain.Sky),
            Light = Colour("light", Tint.White),
            Air = Colour("air", Colour("light", Tint.White)),
            Lamps = Colour("lamps", Tint.Clear),
            IsNight = (bool?)row.Attribute("night") ?? false,
            Heaven = Optional("heaven", ""),
            Weather = Optional("weather", plain.Weather),
            Pastels = Swaps("pastels"),
            Syrups = Swaps("syrup"),
            Sea = Optional("sea", ""),
            Cliffs = Swaps("cliffs"),
            Plants = Words("plants"),
            TallProps = Words("tall"),
            RoundProps = Words("round"),
            SmallProps = Words("small"),
            Roadside = Optional("roadside", ""),
            Garland = Optional("garland", ""),
            Haze = (float?)row.Attribute("haze") ?? 0,
            Drift = Optional("drift", ""),
        };

        string Optional(string name, string otherwise) => (string?)row.Attribute(name) ?? otherwise;

        string[] Words(string name) => row.Attribute(name) is null ? [] : LandAtlas.Words(row, name);

        Dictionary<string, string> Swaps(string name) => Words(name).Select(static swap => swap.Split('=')).ToDictionary(static swap => swap[0], static swap => swap[^1]);

        Tint Colour(string name, Tint otherwise) => row.Attribute(name) is { } colour ? Tint.Parse(colour.Value) : otherwise;
    }
}
