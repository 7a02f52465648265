namespace Tundrelle.Game.Board.Motion;

/// <summary>One movement that a candy's picture makes. It ends by itself.</summary>
internal abstract class Gesture
{
    /// <summary>Seconds since it began.</summary>
    public float Time { get; set; }

    /// <summary>Adds the movement to the pose; false when it is over.</summary>
    public abstract bool Show(ref CandyPose pose);

    /// <summary>The elapsed fraction of a time span, from 0 to 1.</summary>
    protected float Part(float start, float seconds) => Math.Clamp((Time - start) / seconds, 0, 1);

    protected float Eased(float start, float seconds, Ease ease) => Easing.At(ease, Part(start, seconds));
}

/// <summary>A gesture that moves the picture between two places. A candy has one at a time; the cells have changed before it ends.</summary>
internal abstract class Way : Gesture
{
    /// <summary>Current speed in units per second, which the next movement starts with.</summary>
    public Vector2 Speed { get; protected set; }

    /// <summary>Seconds until the picture arrives.</summary>
    public virtual float Left => 0;

    /// <summary>The gesture to play on arrival.</summary>
    public virtual Gesture? Next => null;
}
