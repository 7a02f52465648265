using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Special;

/// <summary>The scenery and the path of a special map, and its scrolling.</summary>
public sealed class TrailView : Component, ILevelRoad
{
    /// <summary>How far the content reaches above the foot of the landmark; a wide window must still show the chest.</summary>
    private const float UprightHead = 640;
    private const float WideHead = 450;

    /// <summary>The width that an upright window shows. It keeps the five levels of a short path and their chest below the event's sign.</summary>
    private const float UprightWidth = 800;

    /// <summary>A level that is scrolled to stands this share of the window above its lower edge.</summary>
    private const float FocusShare = 0.38f;

    private PagePath _path = null!;
    private Land _land = null!;
    private float _focus;

    /// <summary>Its origin is that of <see cref="PlaceOf"/>.</summary>
    public SceneObject page { get; set; } = null!;

    public LandLayers layers { get; set; } = null!;

    public PathView pathView { get; set; } = null!;

    public SceneObject gate { get; set; } = null!;

    public SceneObject weather { get; set; } = null!;

    /// <summary>The path is gold up to here; a fraction lies between two levels.</summary>
    public float WalkedLevel
    {
        set => pathView.Show(-page.LocalPosition.Y, _land.Horizon, _path.IndexOf(value - 1));
    }

    private ScrollView Scroll => field ??= Get<ScrollView>()!;

    private Rectangle Viewport => Scroll.Content!.Object.Parent!.Rect!;

    /// <summary>The place after the last level is the chest's; a fraction lies on the path.</summary>
    public Vector2 PlaceOf(float level) => _path.PlaceOf(level - 1);

    public float PathLength(float fromLevel, float toLevel) => Math.Abs(_path.DistanceTo(toLevel - 1) - _path.DistanceTo(fromLevel - 1));

    public void Build(Trail trail, int levels)
    {
        _land = trail.Lay(levels);
        _path = new PagePath([_land]);
        pathView.Use(_path);
        gate.LocalPosition = new Vector3(_land.GatePlace, 0);
        Viewport.Resized += Fit;
        Fit();
        if (World.IsHeadless)
            return;
        foreach (var layer in layers.Build(new LandScenery(_land, null, _path, World.Content.Pictures)).All)
            layer.Active = true;
        World.Spawn($"Parts/Map/Special/Weather/{trail.Weather}", weather).SetLayerBelow(weather.Layer);
    }

    public void ShowLevel(int level, float seconds = 0)
    {
        _focus = PlaceOf(level).Y;
        ScrollToFocus(seconds);
    }

    private void Fit()
    {
        float head = World.View.IsLandscape ? WideHead : UprightHead;
        Scroll.Content!.Size = Scroll.Content.Size with { Y = page.LocalPosition.Y + _land.LandmarkPlace.Y + head };
        float width = Viewport.Size.X;
        float scale = World.View.IsLandscape ? Math.Max(1, width / (2 * Land.HalfWidth)) : width / UprightWidth;
        Scroll.Content.Object.LocalScale = new Vector3(Math.Max(scale, Viewport.Size.Y / Scroll.Content.Size.Y));
        ScrollToFocus(0);
    }

    private void ScrollToFocus(float seconds)
    {
        var (min, max) = Scroll.VisibleArea;
        float height = max.Y - min.Y;
        float range = Math.Max(Scroll.Content!.Size.Y - height, 1);
        Scroll.ScrollTo(new Vector2(0, (page.LocalPosition.Y + _focus - height * FocusShare) / range), seconds);
    }
}
