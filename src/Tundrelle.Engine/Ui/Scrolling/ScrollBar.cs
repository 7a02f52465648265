using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui.Scrolling;

/// <summary>
/// Shows the position of the scroll view around it, along the longer side of its own box, and can be dragged. It fades
/// its <see cref="OpacityGroup"/> out while all content fits.
/// </summary>
public sealed class ScrollBar : Component, IEveryTick, IDraggable
{
    private const float ShortestThumb = 48;

    private ScrollView? _view;

    /// <summary>From the pointer to the thumb's centre, along the bar.</summary>
    private float _grip;

    /// <summary>A child that is anchored at the bar's centre.</summary>
    public Rectangle? Thumb { get => field.Live(); set; }

    private Vector2 Size => Object.Rect!.Size;

    private int Axis => Size.X > Size.Y ? 0 : 1;

    private float Travel => Size[Axis] - Thumb!.Size[Axis];

    public void Tick()
    {
        if (_view?.Content is not { } content || Thumb is null)
            return;
        var (min, max) = _view.VisibleArea;
        float share = (max - min)[Axis] / Math.Max(content.Size[Axis], 1);
        Get<OpacityGroup>()?.Alpha = share < 0.999f ? 1 : 0;
        var size = Thumb.Size;
        size[Axis] = Math.Min(Math.Max(Size[Axis] * share, ShortestThumb), Size[Axis]);
        Thumb.Size = size;
        var place = Vector2.Zero;
        place[Axis] = (Math.Clamp(_view.NormalizedPosition[Axis], 0, 1) - 0.5f) * Travel;
        Thumb.AnchoredPosition = place;
    }

    bool IDraggable.Follows(Vector2 way) => _view is not null && Thumb is not null && Travel > 0;

    void IDraggable.BeginDrag(Vector2 pixel)
    {
        float toCentre = Thumb!.AnchoredPosition[Axis] - Along(pixel);
        _grip = Math.Abs(toCentre) <= Thumb.Size[Axis] / 2 ? toCentre : 0;
    }

    void IDraggable.DragTo(Vector2 pixel)
    {
        if (Travel <= 0)
            return;
        var position = _view!.NormalizedPosition;
        position[Axis] = (Along(pixel) + _grip) / Travel + 0.5f;
        _view.ScrollTo(position);
    }

    void IDraggable.EndDrag() { }

    protected override void OnEnable() => _view = Object.GetAbove<ScrollView>();

    /// <summary>The pointer's distance from the bar's centre.</summary>
    private float Along(Vector2 pixel) => (Object.ToLocal(World.View.ToWorld(pixel)).AsVector2() - Object.Rect!.Min - Size / 2)[Axis];
}
