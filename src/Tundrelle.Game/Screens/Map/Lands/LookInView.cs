using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>Gives the look of the land in view to what does not belong to one land: the clouds at the window's sides, the path and the weather.</summary>
public sealed class LookInView : Component
{
    /// <summary>The path takes only this share of the light, so that it shines out of the night.</summary>
    private const float PathShade = 0.2f;

    private readonly Func<Picture, Tint> _lightInView;

    /// <summary>Over the lands of the page, from the lowest up.</summary>
    private Daylight[] _lights = [];

    private Weather[] _weathers = [];
    private LitPictures? _clouds;
    private Daylight _light = new(LandLook.Plain);
    private float _height;
    private (LandLook Look, LandLook Other, float Share) _shown;

    public LookInView() => _lightInView = picture => _light.On(picture, _height);

    public SceneObject sideClouds { get; set; } = null!;

    /// <summary>Holds the weather of all looks of the page.</summary>
    public SceneObject weather { get; set; } = null!;

    public PathView path { get; set; } = null!;

    /// <summary>Prepares a page, of which <see cref="Follow"/> shows a part.</summary>
    /// <param name="lights">Over its lands, from the lowest up.</param>
    internal void Prepare(Daylight[] lights)
    {
        if (World.IsHeadless || lights.Select(static light => light.Look).SequenceEqual(_lights.Select(static light => light.Look)))
            return;
        _lights = lights;
        _shown = default;
        foreach (var old in weather.Children.ToArray())
            old.Destroy();
        _weathers = [.. lights.Select(static light => light.Look).Distinct().Select(Spawn)];
    }

    /// <summary>Passes from look to look with the lands: where two share the light, both their weathers are half as strong.</summary>
    /// <param name="height">That of the middle of the view on the page.</param>
    internal void Follow(float height)
    {
        if (_lights.Length == 0)
            return;
        int block = Math.Clamp((int)(height / Land.Height), 0, _lights.Length - 1);
        (_light, _height) = (_lights[block], height - block * Land.Height);
        var (other, share) = _light.At(_height);
        var shown = (_light.Look, other, share);
        if (shown == _shown)
            return;
        _shown = shown;
        (_clouds ??= new LitPictures(sideClouds)).Light(_lightInView);
        path.Light = Tint.Mix(Tint.White, _light.OnGround(_height), PathShade);
        foreach (var weather in _weathers)
        {
            float strength = _light.ShareOf(weather.Look, _height);
            foreach (var (emitter, rate) in weather.Emitters)
                emitter.Rate = rate * strength;
        }
    }

    private Weather Spawn(LandLook look)
    {
        var thing = World.Spawn($"Parts/Map/Looks/Weather/{look.Weather}", weather);
        thing.SetLayerBelow(weather.Layer);
        return new Weather(look, [.. thing.GetAllBelow<ParticleEmitter>(true).Select(static emitter => (emitter, emitter.Rate))]);
    }

    /// <param name="Emitters">With their full rates.</param>
    private sealed record Weather(LandLook Look, (ParticleEmitter Emitter, float Rate)[] Emitters);
}
