namespace Tundrelle.Game.Editor.Controls;

/// <summary>
/// The immediate-mode interface of the designers' tools. Controls stand one below the other unless they are in a row or a table.
/// A label names its control within the current scope; one that begins with "#" is not shown.
/// </summary>
public abstract class Gui
{
    private readonly List<GuiArea> _panels = [];
    private bool _hasDialog;

    /// <summary>The view in GUI units: at least 1280 x 720 when it is wide, 540 x 960 when it is upright.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Window pixels per GUI unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The upper left corner of the view in window pixels.</summary>
    public Vector2 Corner { get; private set; }

    /// <summary>The ids of the scopes around the next control, each followed by "/".</summary>
    public string Path { get; private set; } = "";

    /// <summary>Whether a panel or a dialog of the last pass takes a press at this pixel, counted from the upper left corner.</summary>
    public bool Covers(Vector2 pixel) => _hasDialog || _panels.Exists(area => area.Contains((pixel - Corner) / Scale));

    /// <summary>A fixed part of the screen, which scrolls when its content is higher.</summary>
    public void Panel(string id, GuiArea area, Action content)
    {
        _panels.Add(area);
        DrawPanel(id, area, content);
    }

    /// <summary>A box in the middle of the screen. Nothing else takes input while it is drawn.</summary>
    public void Dialog(string title, Action content)
    {
        _hasDialog = true;
        DrawDialog(title, content);
    }

    /// <summary>Tells apart controls that have the same label.</summary>
    public void Scope(string id, Action content)
    {
        string outer = Path;
        Path = $"{outer}{id}/";
        content();
        Path = outer;
    }

    /// <summary>One line for each item, in the scope of its id. Each control, or each <see cref="Row"/>, fills the next cell.</summary>
    /// <param name="height">Makes the lines scroll below the headers, as in <see cref="Scroll"/>.</param>
    public void Table<T>(string id, IReadOnlyList<string> headers, IEnumerable<T> items, Func<T, string> idOf, Action<T> cells, float? height = null)
        => Scope(id, () => DrawTable(headers, items.Select(item => (Action)(() => Scope(idOf(item), () => cells(item)))), height));

    /// <summary>Controls side by side; the row wraps when it is full.</summary>
    public abstract void Row(Action content);

    /// <param name="height">0 takes the rest of the panel; a negative height leaves that much of it free.</param>
    public abstract void Scroll(string id, float height, Action content);

    public abstract void Heading(string text);

    /// <summary>Wraps, except in a row or a table. An empty text leaves a table's cell empty.</summary>
    public abstract void Text(string text, Tone tone = Tone.Plain);

    public abstract void Picture(Icon icon, float side = 28);

    /// <returns>Whether it was clicked.</returns>
    public abstract bool Button(string label, ButtonLook look = ButtonLook.Plain, bool isEnabled = true, Icon? icon = null);

    /// <summary>A switch.</summary>
    /// <returns>Whether it was clicked.</returns>
    public abstract bool Toggle(string label, bool isOn, Icon? icon = null);

    /// <summary>One of several options that exclude each other.</summary>
    /// <returns>Whether it was clicked while it was not the chosen one.</returns>
    public abstract bool Choice(string label, bool isChosen, Icon? icon = null);

    /// <summary>An entry of a palette: a picture above its name.</summary>
    /// <param name="badge">A short text in its corner, such as a code. It is part of the tile's id: "46 Plain".</param>
    /// <returns>Whether it was clicked.</returns>
    public abstract bool Tile(string label, string badge, Icon icon, bool isChosen);

    /// <returns>The new text when it was edited, else null.</returns>
    public abstract string? TextField(string label, string text, FieldLook look);

    /// <summary>Fits the GUI to the view and forgets the panels of the last pass.</summary>
    protected void BeginPass(View view)
    {
        var least = view.IsLandscape ? new Vector2(1280, 720) : new Vector2(540, 960);
        Scale = Math.Min(view.Size.X / least.X, view.Size.Y / least.Y);
        (Size, Corner, Path, _hasDialog) = (view.Size / Scale, view.Corner, "", false);
        _panels.Clear();
    }

    protected abstract void DrawPanel(string id, GuiArea area, Action content);

    protected abstract void DrawDialog(string title, Action content);

    protected abstract void DrawTable(IReadOnlyList<string> headers, IEnumerable<Action> lines, float? height);
}
