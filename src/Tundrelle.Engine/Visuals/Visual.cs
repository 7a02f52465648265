using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Visuals;

/// <summary>The most significant key of the drawing order; the first is drawn first.</summary>
public enum SortingLayer
{
    Default,
    Particle,
    Loading,
}

/// <summary>A component that is drawn while it runs. Visuals are only data; the desktop project renders them.</summary>
public abstract class Visual : Component
{
    public Tint Color { get; set; } = Tint.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    public SortingLayer SortingLayer { get; set; }

    /// <summary>Within its layer and window: a higher one is drawn later.</summary>
    public int SortingOrder { get; set; }

    /// <summary>Uses additive blending.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>From 0, all colour, to 1, all grey.</summary>
    public float Greyness { get; set; }

    /// <summary>A colour blended over the picture; its alpha is the strength.</summary>
    public Tint Flash { get; set; } = Tint.Clear;
}
