using System.Numerics;
using Tundrelle.Engine.Input;

namespace Tundrelle.Engine.Ui.Scrolling;

public sealed partial class ScrollView : IDraggable
{
    /// <summary>How long the glide after a wheel notch or a key takes.</summary>
    internal const float StepSeconds = 0.2f;

    /// <summary>A press on content that moves faster than this, in canvas units per second, stops it but clicks nothing.</summary>
    private const float FlingSpeed = 150;

    /// <summary>The weight of the last step in the speed of a drag.</summary>
    private const float SpeedSmoothing = 0.25f;

    /// <summary>The content never goes further past a limit than this share of the viewport.</summary>
    private const float MostStretch = 0.35f;

    private const float PageShare = 0.9f;

    /// <summary>From the pointer to the content's position, in the viewport's coordinates.</summary>
    private Vector2 _grip;
    private Vector2 _tracked;

    /// <summary>How far a wheel notch or an arrow key scrolls, in canvas units.</summary>
    public float StepSize { get; set; } = 90;

    /// <summary>1 for each axis along which the content is larger than the viewport.</summary>
    private Vector2 Scrollable
    {
        get
        {
            var (least, most) = Limits;
            return new Vector2(most.X - least.X >= 1 ? 1 : 0, most.Y - least.Y >= 1 ? 1 : 0);
        }
    }

    bool IDraggable.Follows(Vector2 way) => Scrollable[Math.Abs(way.X) > Math.Abs(way.Y) ? 0 : 1] > 0;

    void IDraggable.BeginDrag(Vector2 pixel)
    {
        StopMovement();
        _motion = Motion.Dragged;
        _grip = Position - InViewport(pixel);
        _tracked = Position;
    }

    void IDraggable.DragTo(Vector2 pixel)
    {
        if (_motion != Motion.Dragged || Viewport is not { } view)
            return;
        var wanted = InViewport(pixel) + _grip;
        var beyond = IsElastic ? (wanted - Clamped(wanted)) * Scrollable / 2 : Vector2.Zero;
        var most = Vector2.Max(view.Size * MostStretch, Vector2.One);
        MoveTo(Clamped(wanted) + beyond * most / (Vector2.Abs(beyond) + most));
    }

    void IDraggable.EndDrag()
    {
        if (_motion != Motion.Dragged)
            return;
        if (Position != _tracked)
            TrackSpeed();
        _motion = Motion.Coasting;
    }

    internal static bool Knows(Key key)
        => key is Key.Left or Key.Right or Key.Up or Key.Down or Key.PageUp or Key.PageDown or Key.Home or Key.End;

    /// <summary>Stops a fling under a press; true if it was fast.</summary>
    internal bool Catch()
    {
        bool wasFast = Velocity.Length() > FlingSpeed;
        Velocity = Vector2.Zero;
        return wasFast;
    }

    /// <summary>False if the view does not scroll that way. A view that only scrolls sideways takes the plain wheel too.</summary>
    internal bool TurnWheel(Vector2 notches)
    {
        if (Scrollable == Vector2.UnitX)
            notches.X -= notches.Y;
        return Step(notches * StepSize);
    }

    /// <summary>False if the view does not scroll in the key's direction.</summary>
    internal bool Press(Key key)
    {
        if (Viewport is not { } view)
            return false;
        var forward = Scrollable.Y > 0 ? -Vector2.UnitY : Vector2.UnitX;
        var whole = Content!.Size * ContentScale;
        return Step(key switch
        {
            Key.Left => new Vector2(-StepSize, 0),
            Key.Right => new Vector2(StepSize, 0),
            Key.Up => new Vector2(0, StepSize),
            Key.Down => new Vector2(0, -StepSize),
            Key.PageUp => -forward * view.Size * PageShare,
            Key.PageDown => forward * view.Size * PageShare,
            Key.Home => -forward * whole,
            Key.End => forward * whole,
            _ => Vector2.Zero,
        });
    }

    /// <summary>Moves the view over the content; steps in quick succession add up.</summary>
    private bool Step(Vector2 way)
    {
        if (way * Scrollable == Vector2.Zero)
            return false;
        if (_motion != Motion.Dragged)
            GlideTo(Destination - way, StepSeconds);
        return true;
    }

    private void TrackSpeed()
    {
        Velocity = Vector2.Lerp(Velocity, (Position - _tracked) / World.StepSeconds, SpeedSmoothing);
        _tracked = Position;
    }

    private Vector2 InViewport(Vector2 pixel) => Viewport!.Object.ToLocal(World.View.ToWorld(pixel)).AsVector2();
}
