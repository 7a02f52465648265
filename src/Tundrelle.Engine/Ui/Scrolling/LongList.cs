using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui.Scrolling;

/// <summary>
/// The content of a scroll view with any number of equal rows, of which only those in view exist. Rows that leave the
/// view are reused. The list runs downwards, or to the right in a horizontal view.
/// </summary>
public sealed class LongList : Component, IEveryTick
{
    private readonly Dictionary<int, SceneObject> _shown = [];
    private readonly Stack<SceneObject> _spare = [];
    private Action<SceneObject, int>? _fill;
    private (int First, int End) _range;

    /// <summary>The inactive child that rows are cloned from, anchored and pivoted at the top (or left) edge.</summary>
    public Rectangle? Row { get => field.Live(); set; }

    public float Spacing { get; set; }

    /// <summary>The space before the first row and after the last.</summary>
    public float Padding { get; set; }

    public int Count { get; private set; }

    /// <summary>The size of all rows with their spacing and padding, along the list.</summary>
    public float Length => Count == 0 ? 0 : Count * Pitch - Spacing + 2 * Padding;

    private ScrollView View => field ??= Object.Parent?.GetAbove<ScrollView>()
        ?? throw new InvalidOperationException($"{this} is not inside a scroll view.");

    private bool IsHorizontal => View.Axes == ScrollAxes.Horizontal;

    private float Pitch => (IsHorizontal ? Row!.Size.X : Row!.Size.Y) + Spacing;

    /// <summary>Sets the number of rows and fills those in view again.</summary>
    /// <param name="fill">Gets a row and its index whenever one comes into view. The row may have shown another index before.</param>
    public void Show(int count, Action<SceneObject, int> fill)
    {
        (Count, _fill) = (count, fill);
        var box = Object.Rect!;
        box.SizeDelta = IsHorizontal ? box.SizeDelta with { X = Length } : box.SizeDelta with { Y = Length };
        Refill();
    }

    /// <summary>Fills the rows in view again, after their data has changed.</summary>
    public void Refill()
    {
        foreach (var (index, row) in _shown)
        {
            if (index < Count)
                _fill!(row, index);
        }
        Tick();
    }

    /// <summary>The index shown by the row that holds an object, such as a clicked button; -1 if there is none.</summary>
    public int IndexOf(SceneObject part)
    {
        var at = part;
        while (at is not null && at.Parent != Object)
            at = at.Parent;
        return _shown.FirstOrDefault(shown => shown.Value == at, new(-1, part)).Key;
    }

    /// <summary>Scrolls the shortest way that brings a row into view.</summary>
    public void Reveal(int index, float seconds = 0)
    {
        var box = Object.Rect!;
        var corner = new Vector2(box.Min.X, box.Max.Y) + PlaceOf(index);
        View.Reveal(corner - new Vector2(0, Row!.Size.Y), corner + new Vector2(Row.Size.X, 0), seconds);
    }

    public void Tick()
    {
        var range = RangeInView();
        if (range == _range)
            return;
        for (int index = _range.First; index < _range.End; index++)
        {
            if ((index < range.First || index >= range.End) && _shown.Remove(index, out var row))
            {
                row.Active = false;
                _spare.Push(row);
            }
        }
        _range = range;
        for (int index = range.First; index < range.End; index++)
        {
            if (!_shown.ContainsKey(index))
                ShowRow(index);
        }
    }

    // Ticks catch a resized viewport; the event keeps the rows from lagging a step behind a move.
    protected override void OnEnable() => View.Scrolled += Tick;

    protected override void OnDisable() => View.Scrolled -= Tick;

    private (int First, int End) RangeInView()
    {
        if (Count == 0 || Pitch <= 0)
            return default;
        var (min, max) = View.VisibleArea;
        var box = Object.Rect!;
        var (from, to) = IsHorizontal ? (min.X - box.Min.X, max.X - box.Min.X) : (box.Max.Y - max.Y, box.Max.Y - min.Y);
        return (Math.Clamp((int)MathF.Floor((from - Padding) / Pitch), 0, Count), Math.Clamp((int)MathF.Ceiling((to - Padding) / Pitch), 0, Count));
    }

    private Vector2 PlaceOf(int index) => (IsHorizontal ? Vector2.UnitX : -Vector2.UnitY) * (Padding + index * Pitch);

    private void ShowRow(int index)
    {
        var row = _shown[index] = _spare.TryPop(out var spare) ? spare : Row!.Object.Clone();
        row.Rect!.AnchoredPosition = PlaceOf(index);
        row.Active = true;
        _fill!(row, index);
    }
}
