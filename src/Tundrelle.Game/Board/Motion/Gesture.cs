namespace Tundrelle.Game.Board.Motion;

/// <summary>One movement that a candy's picture makes. It ends by itself.</summary>
internal abstract class Gesture
{
    /// <summary>Seconds since it began.</summary>
    public float Time { get; set; }

    /// <summary>Adds the movement to the pose; false when it is over.</summary>
    public abstract bool Show(ref CandyPose pose);

    /// <summary>The part of a stretch of time that is gone, from 0 to 1.</summary>
    protected float Part(float start, float seconds) => Math.Clamp((Time - start) / seconds, 0, 1);

    protected float Eased(float start, float seconds, Ease ease) => Easing.At(ease, Part(start, seconds));
}

/// <summary>A way of the picture from place to place. A candy goes one way at a time; the cells are far ahead of it.</summary>
internal abstract class Way : Gesture
{
    /// <summary>Units in a second, for the next way to go on with.</summary>
    public Vector2 Speed { get; protected set; }

    /// <summary>Seconds until the picture is where it belongs.</summary>
    public virtual float Left => 0;

    /// <summary>What the candy does when it has arrived.</summary>
    public virtual Gesture? Next => null;
}
