using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;

namespace Tundrelle.Engine.Ui.Controls;

public sealed partial class TextField : IEveryTick
{
    private const double BlinkSeconds = 0.53;
    private const string PasswordDot = "•";

    private FieldLayout? _layout;

    // What has scrolled out of view: letters in a single line, lines otherwise.
    private int _firstLetter;
    private int _firstLine;
    private double _caretMovedAt;

    /// <summary>Shows the part of the text that fits its box; aligned left, and at the top for several lines.</summary>
    public Label? Display { get => field.Live(); set; }

    /// <summary>Active while the field is empty.</summary>
    public SceneObject? Placeholder { get => field.Live(); set; }

    /// <summary>An inactive child of <see cref="Display"/>.</summary>
    public Rectangle? Caret { get => field.Live(); set; }

    public void Tick() => Caret?.Object.Active = HasFocus && (int)((World.RealTime - _caretMovedAt) / BlinkSeconds) % 2 == 0;

    internal override void OnPointerDown(Vector2 pixel)
    {
        _settled = null;
        if (_layout is not { } layout || Display?.Object is not { Rect: { } box } display)
            return;
        var point = display.ToLocal(World.View.ToWorld(pixel));
        float x = point.X - box.Min.X;
        int row = Math.Clamp((int)((box.Max.Y - point.Y) / layout.LineHeight), 0, RowsIn(box, layout) - 1);
        MoveCaret(IsMultiline ? PositionAt(layout, _firstLine + row, x) : layout.Nearest(_firstLetter, _edited.Letters.Length, x));
    }

    internal override void OnFocusChanged()
    {
        _settled = null;
        ShowFocusMark(HasFocus);
        _caretMovedAt = World.RealTime;
    }

    protected override void OnEnable()
    {
        Display?.Object.Rect!.Resized += Rebuild;
        Rebuild();
    }

    protected override void OnDisable()
    {
        Display?.Object.Rect!.Resized -= Rebuild;
        base.OnDisable();
    }

    /// <summary>The caret position at a distance into a line. Above the first line is the text's start, below the last its end.</summary>
    private static int PositionAt(FieldLayout layout, int line, float x)
        => line < 0 ? 0 : line >= layout.LineCount ? int.MaxValue : layout.Nearest(layout.StartOf(line), layout.EndOf(line), x);

    private static int RowsIn(Rectangle box, FieldLayout layout) => Math.Max(1, (int)(box.Size.Y / layout.LineHeight));

    private void Rebuild()
    {
        if (!IsRunning || Display is null)
            return;
        _layout = new FieldLayout(Display, IsPassword ? [.. _edited.Letters.Select(static _ => PasswordDot)] : _edited.Letters, IsMultiline);
        Placeholder?.Active = Text.Length == 0;
        Show();
    }

    private void Show()
    {
        if (_layout is not { } layout || Display is not { Object.Rect: { } box } display)
            return;
        var caret = IsMultiline ? ShowLines(layout, display, box) : ShowLine(layout, display, box);
        Caret?.Object.LocalPosition = new Vector3(Math.Min(box.Min.X + caret.X, box.Max.X), box.Max.Y - caret.Y, 0);
        _caretMovedAt = World.RealTime;
    }

    /// <summary>Shows the letters around the caret. Returns the caret's centre, from the box's upper left corner.</summary>
    private Vector2 ShowLine(FieldLayout layout, Label display, Rectangle box)
    {
        int caret = _edited.Caret, count = _edited.Letters.Length;
        // One letter before the caret stays in view, so that the player sees what Backspace removes.
        int latest = Math.Min(Math.Max(caret - 1, 0), layout.FitBefore(count));
        _firstLetter = Math.Max(Math.Min(_firstLetter, latest), layout.FitBefore(caret));
        display.Text = layout.Text(_firstLetter, layout.FitAfter(_firstLetter, count));
        return new Vector2(layout.Width(_firstLetter, caret), box.Size.Y / 2);
    }

    /// <summary>Shows the lines around the caret. Returns the caret's centre, from the box's upper left corner.</summary>
    private Vector2 ShowLines(FieldLayout layout, Label display, Rectangle box)
    {
        int line = layout.LineOf(_edited.Caret), rows = Math.Min(RowsIn(box, layout), layout.LineCount);
        _firstLine = Math.Clamp(_firstLine, Math.Max(line - rows + 1, 0), Math.Min(line, layout.LineCount - rows));
        display.Text = string.Join('\n', Enumerable.Range(_firstLine, rows).Select(layout.TextOf));
        return new Vector2(layout.Width(layout.StartOf(line), _edited.Caret), (line - _firstLine + 0.5f) * layout.LineHeight);
    }
}
