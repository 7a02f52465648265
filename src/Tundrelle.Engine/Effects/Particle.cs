using System.Numerics;

namespace Tundrelle.Engine.Effects;

/// <summary>One picture of a particle emitter, as it shows now.</summary>
public struct Particle
{
    /// <summary>In the world, or from the emitter's place when its particles move along with it.</summary>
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
