using System.Xml.Linq;
using Tundrelle.Engine.Animation;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Screens.Map.Lands;

namespace Tundrelle.Game.Screens.Map.Special;

/// <summary>The look of a special map. "Map/Trails.xml" explains its parts.</summary>
public sealed record Trail(string Name, Land Land, string Weather, string? PlayedFace)
{
    private const string File = "Map/Trails";
    private const int LevelsOnTerrace = 3;
    private const float TerraceHeight = 340;

    /// <summary>How far from the middle the path turns, so that an upright window shows all buttons.</summary>
    private const float Turn = 210;

    /// <summary>How far from the middle the path turns on a terrace with fewer levels.</summary>
    private const float EarlyTurn = 70;

    public static IReadOnlyList<Trail> All(World world)
        => world.Content.Files.Parsed(File, Read) ?? throw new FileNotFoundException($"There is no file '{File}'.");

    /// <summary>The first whose name is part of the set's name, or else the last.</summary>
    public static Trail Of(World world, string setName)
        => All(world).FirstOrDefault(trail => setName.Contains(trail.Name, StringComparison.Ordinal)) ?? All(world)[^1];

    /// <summary>The face of a won level whose main element is this; null for the regular one.</summary>
    public string? PlayedFaceFor(LevelSymbol symbol)
        => PlayedFace is null ? null : World.Current.Content.Pictures.Find($"{PlayedFace}_{symbol}")?.Id ?? PlayedFace;

    /// <summary>Winds a path up the terraces. It has one place more than levels: the last is the chest's, in front of the landmark.</summary>
    public Land Lay(int levels)
    {
        List<Terrace> terraces = [new(40, -130, [new(102, 200)], [245, -480], null)];
        float edge = 390, stairs = 110;
        for (int left = levels - 2; left > 0; edge += TerraceHeight)
        {
            int index = terraces.Count;
            int count = Math.Min(left, left % LevelsOnTerrace != 0 && index % 3 == 2 ? LevelsOnTerrace - 1 : LevelsOnTerrace);
            float end = -MathF.CopySign(count == LevelsOnTerrace ? Turn : EarlyTurn, stairs);
            var (first, last) = (new Vector2(stairs, edge + 78), new Vector2(end, edge + 156));
            float sag = index % 2 == 0 ? 12 : -22;
            Vector2[] places = count == LevelsOnTerrace ? [first, (first + last) / 2 + new Vector2(0, sag), last] : [first, last];
            terraces.Add(new Terrace(edge, stairs, places[..count], [385 + index % 2 * 50, -440 - index % 3 * 45], null));
            (stairs, left) = (end, left - count);
        }
        float side = -MathF.Sign(stairs);
        terraces.Add(new Terrace(edge, stairs, [new(stairs, edge + 78), new(side * 10, edge + 76)], [], null));
        var landmark = new Vector2(side * 20, edge + 205);
        return Land with { Terraces = [.. terraces], LandmarkPlace = landmark, Ornaments = [new("Glitter", landmark + new Vector2(0, 240))] };
    }

    private static Trail[] Read(string text, string file) => [.. XDocument.Parse(text).Root!.Elements("Trail").Select(ReadTrail)];

    private static Trail ReadTrail(XElement element)
    {
        var light = Tint.Parse(LandAtlas.Text(element, "light"));
        var look = new LandLook { Sky = LandAtlas.Text(element, "sky"), Light = light, Air = light };
        return new Trail(
            LandAtlas.Text(element, "name"),
            LandAtlas.ReadLook(element) with { Landmark = LandAtlas.Text(element, "landmark"), Light = new Daylight(look) },
            LandAtlas.Text(element, "weather"),
            (string?)element.Attribute("played"));
    }
}
