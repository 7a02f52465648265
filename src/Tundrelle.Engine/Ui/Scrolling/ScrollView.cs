using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;
using Tundrelle.Engine.Tweens;

namespace Tundrelle.Engine.Ui.Scrolling;

[Flags]
public enum ScrollAxes
{
    None = 0,
    Horizontal = 1,
    Vertical = 2,
    Both = Horizontal | Vertical,
}

/// <summary>
/// Moves <see cref="Content"/> inside its parent, the viewport, which usually has a <see cref="Mask"/> and an image that
/// stops the pointer. Runs in real time. Code may move, scale or resize the content at any time.
/// </summary>
public sealed partial class ScrollView : Component, IEveryTick
{
    /// <summary>The share of a fling's speed that is left after one second.</summary>
    private const float SpeedLeftPerSecond = 0.1f;

    /// <summary>A fling ends below this speed, in canvas units per second.</summary>
    private const float RestSpeed = 12;

    // Beyond a limit: the share of the speed, and of the distance to the limit, that is left after one step.
    private const float BrakeBeyondLimit = 0.55f;
    private const float SpringBack = 0.8f;

    private const float RevealMargin = 8;

    private enum Motion { Resting, Dragged, Coasting, Gliding }

    private Motion _motion;
    private Vector2 _glideFrom;
    private Vector2 _glideTo;
    private float _glideSeconds;
    private float _glideElapsed;
    private Vector2 _reported;

    public Rectangle? Content { get => field.Live(); set; }

    public ScrollAxes Axes { get; set; } = ScrollAxes.Vertical;

    /// <summary>The content can be pulled past its limits and springs back; otherwise it stops hard at them.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>The bound method that gets <see cref="NormalizedPosition"/> after each move.</summary>
    public ValueCall<Vector2> Change { get; set; }

    /// <summary>The content's speed during a drag or fling, in canvas units per second.</summary>
    public Vector2 Velocity { get; private set; }

    /// <summary>(0, 0) shows the content's lower left corner, (1, 1) its upper right. Outside that range past a limit.</summary>
    [NotCopied]
    public Vector2 NormalizedPosition
    {
        get
        {
            var (least, most) = Limits;
            var range = most - least;
            var travelled = most - Position;
            return new Vector2(range.X > 0 ? travelled.X / range.X : 0, range.Y > 0 ? travelled.Y / range.Y : 0);
        }
        set => ScrollTo(value);
    }

    /// <summary>The part of the content that is in view, in the content's own coordinates.</summary>
    public (Vector2 Min, Vector2 Max) VisibleArea
        => Viewport is { } view ? ((view.Min - Position) / ContentScale, (view.Max - Position) / ContentScale) : default;

    /// <summary>Raised whenever the content has moved, whatever moved it.</summary>
    public event Action? Scrolled;

    internal Rectangle? Viewport => Content?.Object.Parent?.Rect;

    private Vector2 ContentScale => Content!.Object.LocalScale.AsVector2();

    /// <summary>The content's position in the viewport.</summary>
    private Vector2 Position => Content?.Object.LocalPosition.AsVector2() ?? Vector2.Zero;

    /// <summary>1 for each axis that scrolls, 0 for the other.</summary>
    private Vector2 AxisMask => new((Axes & ScrollAxes.Horizontal) != 0 ? 1 : 0, (Axes & ScrollAxes.Vertical) != 0 ? 1 : 0);

    /// <summary>The range of <see cref="Position"/>. Content smaller than the viewport is aligned by its pivot.</summary>
    private (Vector2 Least, Vector2 Most) Limits
    {
        get
        {
            if (Viewport is not { } view)
                return default;
            var size = Vector2.Max(Content!.Size * ContentScale, view.Size);
            var most = view.Min + Content.Pivot * size;
            var least = most - (size - view.Size);
            return (Vector2.Lerp(Position, least, AxisMask), Vector2.Lerp(Position, most, AxisMask));
        }
    }

    /// <summary>Scrolls to a <see cref="NormalizedPosition"/>; at once if no time is given.</summary>
    public void ScrollTo(Vector2 normalized, float seconds = 0)
    {
        var (least, most) = Limits;
        GlideTo(Vector2.Lerp(most, least, normalized), seconds);
    }

    /// <summary>Centres an object of the content, as far as the limits allow.</summary>
    public void CentreOn(SceneObject thing, float seconds = 0)
    {
        if (Viewport is not { } view)
            return;
        var centre = thing.Rect is { } box ? (box.Min + box.Max) / 2 : Vector2.Zero;
        GlideTo((view.Min + view.Max) / 2 - InContent(thing, centre) * ContentScale, seconds);
    }

    /// <summary>Scrolls the shortest way that brings a box of the content fully into view.</summary>
    public void Reveal(Rectangle box, float seconds = 0)
    {
        if (Content is not null)
            Reveal(InContent(box.Object, box.Min), InContent(box.Object, box.Max), seconds);
    }

    /// <summary>Ends a drag, fling or glide.</summary>
    public void StopMovement()
    {
        _motion = Motion.Resting;
        Velocity = Vector2.Zero;
    }

    public void Tick()
    {
        switch (_motion)
        {
            case Motion.Dragged:
                TrackSpeed();
                break;
            case Motion.Coasting:
                Coast();
                break;
            case Motion.Gliding:
                Glide();
                break;
            default:
                MoveTo(Clamped(Position));
                break;
        }
    }

    /// <summary>Reveals an area given in the content's own coordinates.</summary>
    internal void Reveal(Vector2 min, Vector2 max, float seconds)
    {
        if (Viewport is not { } view)
            return;
        var least = view.Min + new Vector2(RevealMargin) - min * ContentScale;
        var most = view.Max - new Vector2(RevealMargin) - max * ContentScale;
        GlideTo(Vector2.Min(Vector2.Max(Destination, least), most), seconds);
    }

    protected override void OnDisable() => StopMovement();

    private Vector2 Destination => _motion == Motion.Gliding ? _glideTo : Position;

    private Vector2 InContent(SceneObject thing, Vector2 point) => Content!.Object.ToLocal(thing.ToWorld(new Vector3(point, 0))).AsVector2();

    private Vector2 Clamped(Vector2 position)
    {
        var (least, most) = Limits;
        return Vector2.Clamp(position, least, most);
    }

    private void GlideTo(Vector2 position, float seconds)
    {
        StopMovement();
        if (seconds <= 0)
        {
            MoveTo(Clamped(position));
            return;
        }
        (_glideFrom, _glideTo, _glideSeconds, _glideElapsed) = (Position, Clamped(position), seconds, 0);
        _motion = Motion.Gliding;
    }

    private void Glide()
    {
        _glideElapsed += World.StepSeconds;
        if (_glideElapsed >= _glideSeconds)
            GlideTo(_glideTo, 0);
        else
            MoveTo(Vector2.Lerp(_glideFrom, _glideTo, Easing.At(Ease.OutCubic, _glideElapsed / _glideSeconds)));
    }

    private void Coast()
    {
        var velocity = Velocity * MathF.Pow(SpeedLeftPerSecond, World.StepSeconds);
        var position = Position + velocity * World.StepSeconds;
        var beyond = position - Clamped(position);
        for (int axis = 0; axis < 2; axis++)
        {
            if (beyond[axis] != 0)
                velocity[axis] *= IsElastic ? BrakeBeyondLimit : 0;
        }
        Velocity = velocity;
        if (velocity.Length() < RestSpeed && beyond.Length() < 0.5f)
            GlideTo(position, 0);
        else
            MoveTo(Clamped(position) + beyond * (IsElastic ? SpringBack : 0));
    }

    private void MoveTo(Vector2 position)
    {
        if (Content?.Object is not { } content)
            return;
        if (position != Position)
            content.LocalPosition = new Vector3(position, content.LocalPosition.Z);
        if (position == _reported)
            return;
        _reported = position;
        Scrolled?.Invoke();
        Change.Run(this, NormalizedPosition);
    }
}
