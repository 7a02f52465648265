using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Layout;

/// <summary>A square picture that covers its parent: its side is the parent's longer side. In portrait it is aligned to the bottom.</summary>
public sealed class UIBackground : OrientationLayout
{
    /// <summary>The parent that it listens to; the object may have moved to another one since.</summary>
    private Rectangle? _parent;

    /// <summary>Which part of the picture an upright window shows: 0 is the middle, -1 the left end, 1 the right one.</summary>
    public float Shift
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    /// <summary>How far a wide window looks up from the picture's middle, as a share of its side.</summary>
    public float Rise
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    /// <summary>
    /// Where something in the picture begins and ends, as shares of the height from the top. A wide window whose lower edge would cut it off
    /// looks up until it is out of view.
    /// </summary>
    public Vector2 Uncut
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    public override void Apply()
    {
        if (Object is not { Rect: { } rectangle, Parent.Rect: { } around })
            return;
        float height = World.View.IsLandscape ? 0.5f : 0;
        var hold = new Vector2(0.5f, height);
        float side = MathF.Max(around.Size.X, around.Size.Y);
        float rise = World.View.IsLandscape ? MathF.Min(RiseIn(around.Size.Y / side) * side, (side - around.Size.Y) / 2) : 0;
        rectangle.Place(hold, hold, hold, new Vector2(Shift * (around.Size.X - side) / 2, -rise), new Vector2(side));
    }

    protected override void OnEnable()
    {
        _parent = Object.Parent?.Rect;
        _parent?.Resized += Apply;
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        _parent?.Resized -= Apply;
        base.OnDisable();
    }

    /// <param name="height">That of the window, as a share of the picture's.</param>
    private float RiseIn(float height)
    {
        float edge = (1 + height) / 2 - Rise;
        return edge > Uncut.X && edge < Uncut.Y ? Rise + edge - Uncut.X : Rise;
    }
}
