using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Gives the look of a page to what lies around its lands: the clouds, the path and the weather.</summary>
public sealed class PageDress : Component
{
    /// <summary>The path takes only this share of the light, so that it shines out of the night.</summary>
    private const float PathShade = 0.2f;

    private LitPictures? _clouds;
    private PageLook? _shown;

    public CloudWall cloudWall { get; set; } = null!;

    public SceneObject sideClouds { get; set; } = null!;

    /// <summary>Holds the weather of the page.</summary>
    public SceneObject weather { get; set; } = null!;

    public PathView path { get; set; } = null!;

    public void Show(PageLook look)
    {
        if (World.IsHeadless || look == _shown)
            return;
        _shown = look;
        cloudWall.Show(look);
        (_clouds ??= new LitPictures(sideClouds)).Light(look.LightOn);
        path.Light = Tint.Mix(Tint.White, look.Light, PathShade);
        foreach (var old in weather.Children.ToArray())
            old.Destroy();
        World.Spawn($"Parts/Map/Looks/Weather/{look.Weather}", weather).SetLayerBelow(weather.Layer);
    }
}
