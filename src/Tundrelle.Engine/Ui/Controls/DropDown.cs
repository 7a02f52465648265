using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>
/// Picks one of several texts from a list that opens below it, or above it where there is more room. Space or Enter opens
/// the list, the arrows move in it, Enter picks and Escape closes it.
/// </summary>
public sealed class DropDown : Control, IEveryTick
{
    private const float EdgeMargin = 12;

    private int _highlighted;
    private Vector2 _pointer;

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            Close();
            ShowCaption();
        }
    } = [];

    /// <summary>The position of the chosen option.</summary>
    public int Index
    {
        get;
        set
        {
            field = value;
            ShowCaption();
        }
    }

    /// <summary>Shows the chosen option.</summary>
    public Label? Caption { get => field.Live(); set; }

    /// <summary>An inactive child with an <see cref="Overlay"/>; it holds <see cref="Rows"/>.</summary>
    public Rectangle? Popup { get => field.Live(); set; }

    /// <summary>Its row is a button that calls OnPick, with a label and a child "highlight".</summary>
    public LongList? Rows { get => field.Live(); set; }

    /// <summary>A longer list scrolls.</summary>
    public float MostHeight { get; set; } = 330;

    /// <summary>The bound method that gets the new index.</summary>
    public ValueCall<int> Change { get; set; }

    public bool IsOpen => Popup?.Object.Active == true;

    [Bound]
    public void Open()
    {
        if (!IsInteractable || Options.Count == 0 || Popup is null || Rows is null)
            return;
        Focus();
        Popup.Object.Active = true;
        Rows.Show(Options.Count, FillRow);
        PlacePopup(Popup, Rows);
        Highlight(Index);
    }

    [Bound]
    public void Close() => Popup?.Object.Active = false;

    /// <summary>The highlight follows the pointer while it moves over the list.</summary>
    public void Tick()
    {
        if (_pointer == World.Input.Position)
            return;
        _pointer = World.Input.Position;
        if (IsOpen && World.Pointer.ObjectAt(_pointer) is { } thing && Rows!.IndexOf(thing) is >= 0 and var index)
        {
            _highlighted = index;
            Rows.Refill();
        }
    }

    internal override bool OnKey(Key key)
    {
        switch (key)
        {
            case Key.Space or Key.Enter when !MayAct:
                break;
            case Key.Space or Key.Enter when IsOpen:
                Pick(_highlighted);
                break;
            case Key.Space or Key.Enter or Key.Down when !IsOpen && MayAct:
                Open();
                break;
            case Key.Escape when IsOpen:
                Close();
                break;
            case Key.Up or Key.Down when IsOpen:
                Highlight(_highlighted + (key == Key.Up ? -1 : 1));
                break;
            case Key.Home or Key.End or Key.PageUp or Key.PageDown when IsOpen:
                Highlight(key is Key.Home or Key.PageUp ? 0 : Options.Count - 1);
                break;
            default:
                return false;
        }
        return true;
    }

    internal override void OnFocusChanged()
    {
        base.OnFocusChanged();
        Close();
    }

    protected override void OnEnable()
    {
        World.View.Changed += Close;
        ShowCaption();
    }

    protected override void OnDisable()
    {
        World.View.Changed -= Close;
        base.OnDisable();
    }

    [Bound]
    private void OnPick(SceneObject row) => Pick(Rows!.IndexOf(row));

    private void Pick(int index)
    {
        Close();
        if (index == Index)
            return;
        Index = index;
        Change.Run(this, index);
    }

    private void Highlight(int index)
    {
        _highlighted = Math.Clamp(index, 0, Options.Count - 1);
        Rows!.Reveal(_highlighted);
        Rows.Refill();
    }

    private void FillRow(SceneObject row, int index)
    {
        row.GetBelow<Label>(alsoInactive: true)?.Text = Options[index];
        row.Find("highlight")?.Active = index == _highlighted;
    }

    private void ShowCaption() => Caption?.Text = Options.ElementAtOrDefault(Index) ?? "";

    private void PlacePopup(Rectangle popup, LongList rows)
    {
        var view = World.View;
        float below = Object.Rect!.Min.Y - Object.ToLocal(view.ToWorld(view.Corner)).Y - EdgeMargin;
        float above = Object.ToLocal(view.ToWorld(view.Corner + view.Size)).Y - Object.Rect.Max.Y - EdgeMargin;
        float frame = popup.Size.Y - rows.Object.Parent!.Rect!.Size.Y;
        float height = Math.Min(rows.Length + frame, MostHeight);
        bool opensUp = below < height && above > below;
        float edge = opensUp ? 1 : 0;
        popup.Place(new Vector2(0, edge), new Vector2(1, edge), new Vector2(0.5f, 1 - edge), Vector2.Zero,
            popup.SizeDelta with { Y = Math.Min(height, opensUp ? above : below) });
    }
}
