using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>Which corner, edge or middle of its box a group lines its content up with.</summary>
public enum Alignment
{
    UpperLeft, UpperCentre, UpperRight,
    MiddleLeft, MiddleCentre, MiddleRight,
    LowerLeft, LowerCentre, LowerRight,
}

/// <summary>
/// Arranges the boxes of its object's active children, at the end of a step in which something about them has changed.
/// Switched off, it leaves them where they are.
/// </summary>
public abstract class LayoutGroup : Component, ILayout
{
    private readonly List<Rectangle> _content = [];
    private bool _arranging;

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding { get; set => Set(ref field, value); }

    public Alignment Align { get; set => Set(ref field, value); }

    /// <summary>The size that holds all children as they are, padding included.</summary>
    public Vector2 ContentSize => MeasureContent(Collect()) + PaddingSize;

    /// <summary>The alignment as fractions of the free space, from the upper left corner.</summary>
    protected Vector2 AlignPart => new((int)Align % 3 / 2f, (int)Align / 3 / 2f);

    private Vector2 PaddingSize => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    /// <summary>Arranges this group now, after the groups and fitting boxes inside it.</summary>
    public void Rebuild()
    {
        RebuildBelow(Object);
        Arrange();
    }

    void ILayout.Arrange() => Arrange();

    protected abstract Vector2 MeasureContent(List<Rectangle> content);

    /// <param name="content">The boxes to place, by <see cref="Put"/>.</param>
    /// <param name="room">The size of the box without the padding.</param>
    protected abstract void ArrangeContent(List<Rectangle> content, Vector2 room);

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        Changed();
    }

    /// <summary>Places a box by its upper left corner, counted right and down from the upper left corner inside the padding.</summary>
    protected void Put(Rectangle box, Vector2 corner)
    {
        var own = Object.Rect!;
        float left = own.Min.X + Padding.X + corner.X;
        float top = own.Max.Y - Padding.Y - corner.Y;
        var pivot = box.Pivot * box.Size;
        box.Object.LocalPosition = new Vector3(left + pivot.X, top - box.Size.Y + pivot.Y, box.Object.LocalPosition.Z);
    }

    protected override void OnEnable()
    {
        var own = Object.Rect ?? Object.Add<Rectangle>();
        own.ContentChanged += Changed;
        own.Resized += Changed;
        Changed();
    }

    protected override void OnDisable()
    {
        Object.Rect!.ContentChanged -= Changed;
        Object.Rect.Resized -= Changed;
    }

    private void Changed()
    {
        if (IsRunning && !_arranging)
            World.Layout.Add(this);
    }

    private void Arrange()
    {
        if (!IsRunning)
            return;
        _arranging = true;
        ArrangeContent(Collect(), Object.Rect!.Size - PaddingSize);
        _arranging = false;
    }

    private List<Rectangle> Collect()
    {
        _content.Clear();
        foreach (var child in Object.ChildList)
        {
            if (!child.Active || child.Rect is not { } box)
                continue;
            var preferred = child.Get<PreferredSize>();
            if (preferred is { IsIgnored: true })
                continue;
            preferred?.ApplyTo(box);
            _content.Add(box);
        }
        return _content;
    }

    private static void RebuildBelow(SceneObject thing)
    {
        foreach (var child in thing.ChildList)
        {
            if (!child.Active)
                continue;
            RebuildBelow(child);
            foreach (var component in child.ComponentList)
                (component as ILayout)?.Arrange();
        }
    }
}
