using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Game.Screens.Map.Lands.Scenery;

/// <summary>Scatters a land's props in clumps over its terraces and islands, and sorts them so that nearer ones are in front.</summary>
internal sealed class PropScatter(LandScenery scenery)
{
    /// <summary>Half the width that an upright window shows.</summary>
    private const float Middle = 320;

    /// <summary>Two feet may come this near, as a share of their half widths together.</summary>
    private const float Crowding = 0.78f;

    /// <summary>A low prop may stand this many times nearer in front of or behind another than beside it.</summary>
    private const float Slant = 2.2f;

    /// <summary>Two props higher than this would hide each other, so they keep further apart in depth.</summary>
    private const float LowProp = 75;

    /// <summary>Two of the same picture keep this far apart, so that none stands beside its twin.</summary>
    private const float TwinDistance = 320;

    /// <summary>Two colourings of one prop keep this far apart.</summary>
    private const float SiblingDistance = 150;

    /// <summary>Half the height of what stands at the edge of a landmark's plate.</summary>
    private const float PlateEdge = 60;

    private const float MesaScale = 0.58f;

    /// <summary>How often a mesa redraws a prop that would be a twin.</summary>
    private const int MesaDraws = 4;

    private const float TallestProp = 240;

    /// <summary>No prop rises higher: clouds may hide what is above, where a page ends.</summary>
    private const float Ceiling = Land.Height - 85;

    private static readonly Vector2 s_islandRadius = new(200, 112);

    private readonly PropKit _kit = new(scenery.Land, scenery.Pictures, scenery.Chance);
    private readonly Chance _chance = scenery.Chance;
    private readonly List<(float Depth, PlacedPicture Picture)> _placed = [];
    private readonly List<(Vector2 Foot, Vector2 Body, Prop? Prop)> _feet = [];
    private readonly Collage _lights = new(scenery.Pictures, scenery.Land.Light);
    private KeepOut _keepOut = new();
    private Func<Vector2, bool> _isOnGround = static _ => true;

    public PlacedPicture[] ToArray() => [.. _placed.OrderByDescending(static prop => prop.Depth).Select(static prop => prop.Picture)];

    /// <summary>What its lamps and windows shed by night, to be added over the props.</summary>
    public PlacedPicture[] Lights => _lights.ToArray();

    /// <param name="depth">The height by which it is sorted, if not that of its place.</param>
    public void AddFixed(string name, Vector2 place, float scale, float? depth = null)
        => Add(new Prop(name, Collage.Find(scenery.Pictures, name), scale), place, depth ?? place.Y);

    /// <summary>Adds a small round cake with a clump on top; its place is the front of its top.</summary>
    public void AddMesa(Vector2 place, float scale, string ground)
    {
        var land = scenery.Land;
        string pastel = _chance.Pick([.. land.Pastels.Where(colour => colour != ground), "snow"]);
        AddFixed($"cake_{_chance.Pick(land.Cliffs)}", place, scale, place.Y);
        AddFixed($"cake_top_{pastel}", place, scale, place.Y);
        float side = _chance.Coin() ? 1 : -1;
        var used = new HashSet<Picture>();
        foreach (var (draw, x, y) in (ReadOnlySpan<(Func<string, Prop>, float, float)>)[
            (_kit.Tall, -130, 165), (_kit.Round, 20, 130), (_kit.Tall, 150, 95), (_kit.Small, -105, 62)])
        {
            var prop = draw(pastel);
            for (int attempt = 0; attempt < MesaDraws && !used.Add(prop.Picture); attempt++)
                prop = draw(pastel);
            Add(prop with { Scale = prop.Scale * 0.82f }, place + new Vector2(side * x, y) * scale, place.Y);
        }
    }

    /// <summary>Adds the landmark, in front of which nothing stands. Its plate reaches further out than its tower.</summary>
    public void AddLandmark()
    {
        var (land, keepOut) = (scenery.Land, scenery.KeepOut);
        AddFixed(land.Landmark, land.LandmarkPlace, 1);
        foreach (float x in (ReadOnlySpan<float>)[-95, 0, 95])
            keepOut.KeepVisible(land.LandmarkPlace + new Vector2(x, 20), 85);
        keepOut.KeepVisible(land.LandmarkPlace + new Vector2(0, 140), 165);
        float reach = Collage.Find(scenery.Pictures, land.Landmark).DrawnSize.X / 2 - PlateEdge;
        foreach (float x in (ReadOnlySpan<float>)[-reach, reach])
            keepOut.KeepVisible(land.LandmarkPlace + new Vector2(x, PlateEdge), PlateEdge);
    }

    public void Scatter()
    {
        var land = scenery.Land;
        for (int i = 0; i < land.Terraces.Length; i++)
        {
            var terrace = land.Terraces[i];
            _feet.Clear();
            _keepOut = scenery.KeepOut.Within(terrace.Edge, land.BackOf(i) + TallestProp);
            if (terrace.Island is { } middle)
                ScatterOnIsland(new Vector2(middle, terrace.Edge + 130), land.PastelOf(i));
            else
                ScatterOnTerrace(terrace.Edge + 30, land.BackOf(i) - 22, land.PastelOf(i));
        }
        if (land.BeginsInClouds)
            AddClouds();
        else if (land.Block == 0)
            ScatterOnFirstShore();
    }

    /// <summary>Hides the near shore of the sea over which the road comes from the page before.</summary>
    private void AddClouds()
    {
        float width = Collage.Find(scenery.Pictures, "cloud_bank").Size.X;
        foreach (var (height, shift) in (ReadOnlySpan<(float, float)>)[(-235, width / 2), (-265, 0)])
        {
            for (float x = -Land.HalfWidth - shift; x < Land.HalfWidth; x += width)
                AddFixed("cloud_bank", new Vector2(x, height), 1);
        }
    }

    /// <summary>Scatters props over the strip of snow before the first lake of the map.</summary>
    private void ScatterOnFirstShore()
    {
        _feet.Clear();
        _keepOut = scenery.KeepOut.Within(Land.Shore - TallestProp, 0);
        _isOnGround = static foot => foot.Y < Land.Shore - 22;
        for (float x = -Land.HalfWidth; x < Land.HalfWidth; x += _chance.Range(70f, 150f))
        {
            var foot = new Vector2(x, Land.Shore - _chance.Range(40f, 80f));
            if (!TryAddClump(_kit.Tall("snow"), foot, "snow"))
                TryAdd(_kit.Small("snow"), foot);
        }
    }

    private void ScatterOnIsland(Vector2 centre, string ground)
    {
        _isOnGround = foot => ((foot - centre) / s_islandRadius).LengthSquared() < 1;
        for (int i = 0; i < 44; i++)
        {
            var (sin, cos) = MathF.SinCos(_chance.Range(0, MathF.Tau));
            TryAdd(i < 30 ? _kit.Tall(ground) : _kit.Small(ground), centre + new Vector2(cos, sin) * s_islandRadius * _chance.Range(0.7f, 0.98f), 0.95f);
        }
    }

    private void ScatterOnTerrace(float front, float back, string ground)
    {
        _isOnGround = foot => foot.Y >= front && foot.Y <= back;
        TryAddMesa(new Vector2((_chance.Coin() ? 1 : -1) * _chance.Range(Middle + 150, Land.HalfWidth - 300), back - 40), ground);
        // The edges of an upright window come first, so that they get the large props.
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
        {
            for (int attempt = 0; attempt < 8; attempt++)
            {
                if (TryAddClump(_kit.Round(ground), new Vector2(side * _chance.Range(Middle - 150, Middle), _chance.Range(front + 20, back)), ground))
                    break;
            }
        }
        for (float x = -Land.HalfWidth; x < Land.HalfWidth; x += _chance.Range(120f, 190f))
        {
            for (int attempt = 0; attempt < 3; attempt++)
            {
                bool isAtBack = _chance.Fraction() < 0.62f;
                var leader = attempt == 0 && _chance.Fraction() < 0.4f ? _kit.Round(ground) : _kit.Tall(ground);
                if (TryAddClump(leader, new Vector2(x, isAtBack ? back - _chance.Range(0f, 45f) : front + _chance.Range(25f, 70f)), ground))
                    break;
            }
        }
        // The path and the river leave only gaps in the middle, which take more attempts to find.
        for (int attempt = 0; attempt < 92; attempt++)
        {
            var foot = new Vector2(_chance.Range(-Middle, Middle), _chance.Range(front, back));
            var prop = attempt < 70 ? _kit.Tall(ground) : _kit.Small(ground);
            TryAdd(prop with { Scale = prop.Scale * 0.85f }, foot, spacing: 1.25f);
        }
    }

    private void TryAddMesa(Vector2 foot, string ground)
    {
        var body = new Vector2(230 * MesaScale, TallestProp);
        var front = foot - new Vector2(0, 70);
        if (!_keepOut.Allows(front, body) || !_keepOut.Allows(foot, body))
            return;
        AddMesa(front + new Vector2(0, Land.CliffHeight * MesaScale), MesaScale, ground);
        _feet.Add((foot, body * 1.5f, null));
    }

    private bool TryAddClump(Prop leader, Vector2 foot, string ground)
    {
        if (!TryAdd(leader, foot))
            return false;
        float side = _chance.Coin() ? 1 : -1;
        for (int i = 0, count = _chance.Range(3, 5); i < count; i++, side = -side)
        {
            bool isTall = i < 2 && _chance.Fraction() < 0.7f;
            var prop = isTall ? _kit.Tall(ground) : _kit.Small(ground);
            float reach = (leader.Body.X + prop.Body.X) * (isTall ? _chance.Range(0.8f, 1f) : _chance.Range(0.4f, 0.9f));
            TryAdd(prop with { Scale = prop.Scale * 0.88f }, foot + new Vector2(side * reach, isTall ? _chance.Range(-22f, 10f) : -_chance.Range(30f, 50f)));
        }
        return true;
    }

    private bool TryAdd(Prop prop, Vector2 foot, float spacing = Crowding)
    {
        var body = prop.Body;
        if (!_isOnGround(foot) || foot.Y + body.Y > Ceiling || !_keepOut.Allows(foot, body))
            return false;
        foreach (var (other, otherBody, neighbour) in _feet)
        {
            if (Vector2.Distance(foot, other) < DistanceBetween(prop, neighbour))
                return false;
            float depthWeight = Math.Min(body.Y, otherBody.Y) > LowProp ? 0.6f : Slant;
            if (((foot - other) * new Vector2(1, depthWeight)).Length() < (body.X + otherBody.X) * spacing)
                return false;
        }
        _feet.Add((foot, body, prop));
        Add(prop, foot, foot.Y);
        return true;
    }

    private static float DistanceBetween(Prop prop, Prop? neighbour)
        => neighbour?.Picture == prop.Picture ? TwinDistance : neighbour?.Name == prop.Name ? SiblingDistance : 0;

    private void Add(Prop prop, Vector2 place, float depth)
    {
        var light = scenery.Land.Light;
        // The landmark of a special map is drawn in the light of that map.
        bool isLit = scenery.Land.HasIslands && prop.Picture.Id == scenery.Land.Landmark;
        _placed.Add((depth, new PlacedPicture(prop.Picture, Placed(prop.Scale, place), isLit ? light.Look.LandmarkLight : light.On(prop.Picture, depth))));
        _lights.AddLamp(prop.Name, place, prop.Scale);
    }

    private static Matrix3x2 Placed(float scale, Vector2 place) => Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(place);
}
