using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Effects;

/// <summary>A past position of a trail's object, with the ribbon's current width and colour there.</summary>
public readonly record struct TrailPoint(Vector2 Place, double PassedAt)
{
    /// <summary>In world units.</summary>
    public float Width { get; init; }

    public Tint Color { get; init; }
}

/// <summary>
/// A ribbon behind a moving object, thinner and fainter towards its end. Widths are world units times the object's own scale.
/// It is cleared whenever it is enabled, and disabled in a headless world.
/// </summary>
public sealed class Trail : Visual, IEveryTick
{
    private const int MostPoints = 64;

    private readonly TrailPoint[] _points = new TrailPoint[MostPoints];
    private int _count;

    /// <summary>The lifetime of a point.</summary>
    public float Seconds { get; set; } = 0.2f;

    /// <summary>At the object.</summary>
    public float Width { get; set; } = 0.2f;

    /// <summary>At the far end.</summary>
    public float EndWidth { get; set; }

    /// <summary>The ribbon's points, the oldest first; fewer than two show nothing.</summary>
    public ReadOnlySpan<TrailPoint> Points => _points.AsSpan(0, _count);

    protected override bool IsDecoration => true;

    /// <summary>Removes all points, so that a jump leaves no streak.</summary>
    public void Clear() => _count = 0;

    protected override void OnEnable() => Clear();

    public void Tick()
    {
        double now = World.Time;
        int old = 0;
        while (old < _count && now - _points[old].PassedAt > Seconds)
            old++;
        if (old == 0 && _count == MostPoints)
            old = 1;
        _points.AsSpan(old, _count - old).CopyTo(_points);
        _count -= old;

        var place = Object.Position.AsVector2();
        if (_count == 0 || _points[_count - 1].Place != place)
            _points[_count++] = new TrailPoint(place, now);
        float scale = EffectScale.Of(Object);
        for (int i = 0; i < _count; i++)
        {
            float freshness = 1 - (float)(now - _points[i].PassedAt) / Seconds;
            _points[i] = _points[i] with
            {
                Width = float.Lerp(EndWidth, Width, freshness) * scale,
                Color = Color.WithAlpha(Color.A * freshness),
            };
        }
    }
}
