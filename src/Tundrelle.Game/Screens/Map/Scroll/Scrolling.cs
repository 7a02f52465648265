using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Map.Scroll;

/// <summary>Shifts the tiled strips of cloud below it: with the map while that scrolls, and slowly onwards while it rests.</summary>
public sealed class Scrolling : Decoration, IEveryTick
{
    /// <summary>Canvas units per second.</summary>
    private const float Drift = 10;

    /// <summary>A scroll step up to this length counts as rest.</summary>
    private const float LeastStep = 1;

    private List<Image> _waves = [];
    private float _lastPosition;
    private float _direction = -1;
    private float _offset;

    public Rectangle content { get; set; } = null!;

    public void Tick()
    {
        float position = content.AnchoredPosition.Y, step = position - _lastPosition;
        _lastPosition = position;
        bool isScrolling = Math.Abs(step) > LeastStep;
        if (isScrolling)
            _direction = Math.Sign(step);
        _offset += isScrolling ? step : _direction * Drift * World.Delta;
        for (int i = 0; i < _waves.Count; i++)
        {
            // Every second strip is a front one, and passes faster.
            float tile = _waves[i].Picture?.Size.Y ?? 1, shift = _offset * (i % 2 == 0 ? 1.15f : 1.4f) + i * tile / 3;
            var box = _waves[i].Object.Rect!;
            box.AnchoredPosition = box.AnchoredPosition with { Y = shift % tile };
        }
    }

    protected override void OnCreate() => _waves = Object.GetAllBelow<Image>(true);

    protected override void OnEnable() => _lastPosition = content.AnchoredPosition.Y;
}
