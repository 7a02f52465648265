using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Map.Scroll;

/// <summary>Zooms the map with two fingers, or with Ctrl and the wheel. Sizes are like a camera's: a larger one shows more.</summary>
public sealed class PinchZoom : Component, IEveryTick
{
    public const float MinZoomSize = 3;
    public const float MaxZoomSize = 5;

    private const float SizePerNotch = 0.4f;

    /// <summary>The share of the way to the wanted size that one step goes.</summary>
    private const float Smoothing = 0.25f;

    private float _size;
    private float _wanted;

    private EpisodeScrollManager Map => field ??= Get<EpisodeScrollManager>()!;

    public void Tick()
    {
        if (_size != _wanted)
            Resize(Math.Abs(_wanted - _size) < 0.005f ? _wanted : float.Lerp(_size, _wanted, Smoothing));
    }

    protected override void OnEnable()
    {
        World.Input.Zoom += OnWheel;
        Resize(_wanted = MinZoomSize);
    }

    protected override void OnDisable() => World.Input.Zoom -= OnWheel;

    private void OnWheel(float notches)
    {
        if (InputController.canInput && Map.IsInTopWindow)
            _wanted = Math.Clamp(_wanted - notches * SizePerNotch, MinZoomSize, MaxZoomSize);
    }

    private void Resize(float size)
    {
        _size = size;
        Map.SetScale(Map.episodeScale, MinZoomSize / size);
    }
}
