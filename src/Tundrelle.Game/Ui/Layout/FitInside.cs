using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ui.Layout;

/// <summary>Shrinks its box as far as needed to fit into the parent's; it does not grow beyond its own size unless told to.</summary>
public sealed class FitInside : Component
{
    /// <summary>The parent that it listens to; the object may have moved to another one since.</summary>
    private Rectangle? _parent;

    /// <summary>The box is hidden when it would have to shrink below this scale.</summary>
    public float SmallestScale { get; set; }

    public float LargestScale { get; set; } = 1;

    /// <summary>The width on the right and the height at the bottom of the parent that another part takes. The box is centred in the rest.</summary>
    public Vector2 Reserved
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Object.Rect!.AnchoredPosition = new Vector2(-value.X, value.Y) / 2;
            Fit();
        }
    }

    protected override void OnEnable()
    {
        Object.Rect!.Resized += Fit;
        _parent = Object.Parent?.Rect;
        _parent?.Resized += Fit;
        Fit();
    }

    protected override void OnDisable()
    {
        Object.Rect!.Resized -= Fit;
        _parent?.Resized -= Fit;
    }

    private void Fit()
    {
        if (Object.Parent?.Rect is not { } parent)
            return;
        var room = (parent.Size - Reserved) / Vector2.Max(Object.Rect!.Size, Vector2.One);
        float scale = MathF.Min(LargestScale, MathF.Min(room.X, room.Y));
        if (scale < SmallestScale)
            scale = 0;
        Object.LocalScale = new Vector3(scale, scale, 1);
    }
}
