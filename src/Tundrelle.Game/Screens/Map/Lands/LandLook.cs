using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The mood that some lands of the map share with their levels: sky, light, colours and weather. "Map/Looks.xml" explains its parts.</summary>
public sealed record LandLook
{
    private const string Scenery = "lands";

    /// <summary>Syrup keeps this share of its own colour by night.</summary>
    private const float SyrupGlow = 0.75f;

    /// <summary>A landmark keeps this share of its own colours, so that it stands out from the land around it.</summary>
    private const float LandmarkGlow = 0.7f;

    /// <summary>That of a land by itself.</summary>
    public static LandLook Plain { get; } = new();

    public string Name { get; init; } = "";

    /// <summary>The name of the picture that is stretched over the sky.</summary>
    public string Sky { get; init; } = $"{Scenery}/sky";

    /// <summary>Falls on the scenery that all looks share.</summary>
    public Tint Light { get; init; } = Tint.White;

    /// <summary>Falls on the landmark of a land.</summary>
    public Tint LandmarkLight => Tint.Mix(Light, Tint.White, LandmarkGlow);

    /// <summary>Falls on clouds and far hills.</summary>
    public Tint Air { get; init; } = Tint.White;

    /// <summary>The light of lamps and windows, if they are lit.</summary>
    public Tint Lamps { get; init; } = Tint.Clear;

    /// <summary>The props that shine when the lamps are lit: the middle of their light, from their foot, and its width.</summary>
    public IReadOnlyDictionary<string, (Vector2 Place, float Size)> ShiningProps { get; init; } = new Dictionary<string, (Vector2, float)>();

    /// <summary>Behind its boards stand the lands' night pictures, where there are any.</summary>
    public bool IsNight { get; init; }

    /// <summary>A template of "Parts/Map/Looks/Sky", or empty.</summary>
    public string Heaven { get; init; } = "";

    /// <summary>A template of "Parts/Map/Looks/Weather".</summary>
    public string Weather { get; init; } = "Noon";

    /// <summary>What takes the place of a pastel of the lands.</summary>
    public IReadOnlyDictionary<string, string> Pastels { get; init; } = new Dictionary<string, string>();

    public IReadOnlyDictionary<string, string> Syrups { get; init; } = new Dictionary<string, string>();

    /// <summary>What fills the sea between two pages, if this look ends the first; empty for what flows in the land beyond.</summary>
    public string Sea { get; init; } = "";

    public IReadOnlyDictionary<string, string> Cliffs { get; init; } = new Dictionary<string, string>();

    /// <summary>What terraces, stairs and road are made of, if not of cake: the end of their pictures' names.</summary>
    public string Ground { get; init; } = "";

    /// <summary>The colours of props that come in several; empty for all.</summary>
    public string[] Plants { get; init; } = [];

    public string[] TallProps { get; init; } = [];

    public string[] RoundProps { get; init; } = [];

    public string[] SmallProps { get; init; } = [];

    /// <summary>The picture that lines the path, or empty.</summary>
    public string Roadside { get; init; } = "";

    /// <summary>The picture that hangs along the cliffs, or empty.</summary>
    public string Garland { get; init; } = "";

    /// <summary>How much of its sky lies over the picture behind a board.</summary>
    public float Haze { get; init; }

    /// <summary>What drifts beside a board: a template of "Parts/Hud/Backgrounds", or empty.</summary>
    public string Drift { get; init; } = "";

    public Tint LightOn(Picture picture)
    {
        if (picture.Set != Scenery)
            return Tint.White;
        int end = picture.Name.IndexOf('_');
        return picture.Name.AsSpan(0, end < 0 ? picture.Name.Length : end) switch
        {
            "cloud" or "far" => Air,
            "river" or "pond" or "lake" or "fall" => Tint.Mix(Light, Tint.White, SyrupGlow),
            _ => Light,
        };
    }

    /// <summary>The light that a prop sheds; null if it is dark.</summary>
    internal (Vector2 Place, float Size)? LampOf(string prop) => Lamps.A > 0 && ShiningProps.TryGetValue(prop, out var lamp) ? lamp : null;

    /// <summary>Gives the land of an episode the colours and props of this look.</summary>
    /// <param name="syrup">What flows there because the land's name says so; null if it says nothing.</param>
    internal Land Dress(Land land, int episode, string[]? syrup) => land with
    {
        Episode = episode,
        Pastels = Swap(land.Pastels, Pastels),
        Syrups = syrup ?? Swap(land.Syrups, Syrups),
        Cliffs = Ground.Length > 0 ? [Ground] : Swap(land.Cliffs, Cliffs),
        TallProps = [.. land.TallProps, .. TallProps],
        RoundProps = [.. land.RoundProps, .. RoundProps],
        SmallProps = [.. land.SmallProps, .. SmallProps],
    };

    private static string[] Swap(string[] names, IReadOnlyDictionary<string, string> others) => [.. names.Select(name => others.GetValueOrDefault(name, name))];
}
