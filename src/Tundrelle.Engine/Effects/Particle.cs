using System.Numerics;

namespace Tundrelle.Engine.Effects;

/// <summary>The current state of one particle.</summary>
public struct Particle
{
    /// <summary>In world space, or relative to the emitter if its particles move with it.</summary>
    public Vector2 Place { get; internal set; }

    /// <summary>In degrees.</summary>
    public float Angle { get; internal set; }

    /// <summary>The longer side of the picture in world units.</summary>
    public float Size { get; internal set; }

    public Tint Color { get; internal set; }

    internal Vector2 Velocity;
    internal float Spin;
    internal float Age;
    internal float Life;
    internal float FullSize;
    internal float FullAlpha;
}
