using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Visuals;

/// <summary>Layers that go before all else in the order of drawing, the first drawn first.</summary>
public enum SortingLayer
{
    Default,
    Particle,
    Loading,
}

/// <summary>Something that shows while it runs. These are data: a window draws them, a run without one only keeps them.</summary>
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

    /// <summary>Adds light to what lies behind instead of covering it.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>From 0, all colour, to 1, all grey.</summary>
    public float Greyness { get; set; }

    /// <summary>A colour laid over the picture's own; its opacity says how much.</summary>
    public Tint Flash { get; set; } = Tint.Clear;
}
