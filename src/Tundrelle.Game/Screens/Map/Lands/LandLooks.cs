using System.Xml.Linq;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Through which looks the episodes pass, and what the names of lands ask for: the file "Map/Looks.xml".</summary>
public sealed class LandLooks
{
    private const string File = "Map/Looks";

    /// <summary>By episode, from the first. After the last they begin again.</summary>
    private readonly LandLook[] _journey;

    private readonly LandLook[] _seasons;

    /// <summary>By the number of the land's name.</summary>
    private readonly Dictionary<int, string[]> _syrups = [];

    private readonly Dictionary<int, string> _landmarks = [];

    private LandLooks(XElement root)
    {
        var lamps = root.Elements("Lamp").ToDictionary(
            static lamp => LandAtlas.Text(lamp, "prop"),
            static lamp => (LandAtlas.Point(LandAtlas.Text(lamp, "at")), LandAtlas.Number(LandAtlas.Text(lamp, "size"))));
        All = [.. root.Elements("Look").Select(row => ReadLook(row) with { ShiningProps = lamps })];
        _seasons = [.. root.Elements("Season").Select(row => ReadLook(row) with { ShiningProps = lamps })];
        int[] stretches = [.. LandAtlas.Words(root, "episodes").Select(static count => (int)LandAtlas.Number(count))];
        _journey = [.. LandAtlas.Words(root, "journey").SelectMany((name, i) => Enumerable.Repeat(Find(name), stretches[i % stretches.Length]))];
        if (_journey.Length == 0)
            throw new FormatException("no episode has a look.");
        ReadNames("Syrup", _syrups, static row => LandAtlas.Words(row, "flows"));
        ReadNames("Landmark", _landmarks, static row => LandAtlas.Text(row, "picture"));

        LandLook Find(string name) => Array.Find(All, look => look.Name == name) ?? throw new FormatException($"there is no look '{name}'.");

        void ReadNames<T>(string rows, Dictionary<int, T> byName, Func<XElement, T> read)
        {
            foreach (var row in root.Elements(rows))
            {
                foreach (string name in LandAtlas.Words(row, "names"))
                    byName.Add((int)LandAtlas.Number(name), read(row));
            }
        }
    }

    /// <summary>Those of the journey.</summary>
    public LandLook[] All { get; }

    public static LandLooks Of(World world)
        => world.Content.Files.Parsed(File, Read) ?? throw new FileNotFoundException($"There is no file '{File}'.");

    /// <exception cref="FormatException">The file has a fault.</exception>
    public static LandLooks Read(string text, string file)
    {
        try
        {
            return new LandLooks(XDocument.Parse(text).Root!);
        }
        catch (FormatException fault)
        {
            throw new FormatException($"{file}: {fault.Message}", fault);
        }
    }

    /// <summary>The look of an episode; while a theme is in season, all have that of the season. 0 is a level beyond the last episode.</summary>
    public LandLook ForEpisode(int episode)
        => UserProfile.IsThemeInSeason && Array.Find(_seasons, static look => look.Name == SeasonalTheme.PictureSet) is { } season ? season : _journey[Math.Max(episode - 1, 0) % _journey.Length];

    /// <summary>The land of an episode in its look.</summary>
    public Land LandOf(int episode, LandAtlas atlas) => Dress(episode, LightOf(episode), atlas.ForEpisode(episode));

    /// <summary>The light over the land of an episode. Clouds part two pages, and no light of one reaches the lands of the other.</summary>
    internal Daylight LightOf(int episode)
        => new(ForEpisode(episode), EndsPage(episode - 1) ? null : ForEpisode(episode - 1), EndsPage(episode) ? null : ForEpisode(episode + 1));

    /// <summary>The land above that of an episode. What shows of it in front of the clouds that end a page lies in that page's light.</summary>
    internal Land LandAbove(int episode, LandAtlas atlas)
        => Dress(episode + 1, LightOf(EndsPage(episode) ? episode : episode + 1), atlas.AboveEpisode(episode));

    /// <summary>The look that shows over the clouds behind the land of an episode: that of the next page, if there is one.</summary>
    internal LandLook BeyondPage(int episode) => ForEpisode(IsLast(episode) ? episode : episode + 1);

    /// <summary>Clouds close the map behind the land of an episode.</summary>
    internal static bool EndsPage(int episode) => episode % LandAtlas.LandCount == 0 || IsLast(episode);

    private static bool IsLast(int episode) => episode * UserProfile.EpisodeTotalLevels >= UserProfile.TotalLevels;

    /// <summary>The sea between an episode's land and the one before, if they lie on two pages: both show it. Null for a lake of its own.</summary>
    private string? SeaBefore(int episode) => episode > 1 && EndsPage(episode - 1) && ForEpisode(episode - 1).Sea is { Length: > 0 } sea ? sea : null;

    /// <summary>On the first page the plan of the lands says what flows, and on all others their names.</summary>
    private Land Dress(int episode, Daylight light, Land plan)
    {
        int name = EpisodeNames.NumberOf(episode);
        var land = light.Look.Dress(plan, episode, episode > LandAtlas.LandCount ? _syrups.GetValueOrDefault(name) : null) with { Light = light, Sea = SeaBefore(episode) };
        return _landmarks.TryGetValue(name, out string? landmark) ? land with { Landmark = landmark } : land;
    }

    private static LandLook ReadLook(XElement row)
    {
        var plain = LandLook.Plain;
        return new LandLook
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
            Ground = Optional("ground", ""),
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
