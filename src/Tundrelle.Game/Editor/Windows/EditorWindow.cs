using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Windows;

/// <summary>
/// One page of the editor beside the grid, with its rules for saving and its tool for the grid. The editor finds its windows by this
/// base class and makes one of each. What belongs to a level is kept in the <see cref="Draft"/>, which each load replaces.
/// </summary>
public abstract class EditorWindow : IDraftRules
{
    private readonly HashSet<string> _drawnFields = [];

    public abstract string Title { get; }

    /// <summary>The titles of the windows that get a button to this one. Those of the main window are the editor's tabs.</summary>
    public abstract IEnumerable<string> OpenedFrom { get; }

    /// <summary>Its place among those buttons.</summary>
    public virtual int Order => 0;

    /// <summary>The picture on its button.</summary>
    public virtual Icon? Icon => null;

    /// <summary>One line that says what the window is for, or what a click on the grid does.</summary>
    public virtual string Hint => "";

    /// <summary>The window is a menu that draws the buttons to its children itself.</summary>
    public virtual bool IsMenu => false;

    /// <summary>What a click on the grid paints with. Opening a tab with another palette drops the choice.</summary>
    public virtual Palette? Palette => null;

    public virtual IEnumerable<string> Elements => [];

    /// <summary>The main window's Reset keeps the values of this window's switched-off rows.</summary>
    public virtual bool OutlastsReset => false;

    /// <summary>A switch is on without a choice, so a save will add the usual one. The level does not show it yet.</summary>
    public virtual bool AwaitsDefaults => false;

    public GameEditor Editor { get; internal set; } = null!;

    public LevelDraft Draft => Editor.Draft;

    public LevelDocument Level => Draft.Level;

    public virtual IEnumerable<Problem> Problems(LevelDocument level) => [];

    public virtual LevelDocument ApplyDefaults(LevelDocument level) => level;

    public virtual LevelDocument LeaveOut(LevelDocument level) => level;

    /// <summary>The main window's Reset has replaced the level.</summary>
    public virtual void OnReset(LevelDocument before) { }

    /// <summary>The Reset of this window, or of one that leads to it, is about to clear their values in the level.</summary>
    public virtual void OnBranchReset() => Draft.Forget($"{Title}/");

    /// <summary>The pointer was pressed on a cell while this window is open.</summary>
    public virtual void Press(CellPosition cell) { }

    /// <summary>The pressed pointer has entered another cell.</summary>
    public virtual void Drag(CellPosition cell) { }

    /// <summary>Draws over the grid while this window is open; called when it opens and after every edit.</summary>
    public virtual void Mark(GridMarks marks) { }

    /// <summary>
    /// A text field for a value. A text that does not parse stays in the field, is marked, and forbids saving until it is mended or
    /// the window no longer draws the field.
    /// </summary>
    /// <param name="set">Gets each value that parses.</param>
    /// <param name="mark">Marks a value that parses but does not fit the level. The window reports that problem itself.</param>
    public void Field<T>(Gui gui, string label, T value, Syntax<T> syntax, Action<T> set, int maxLength = 100, float width = 64, string? mark = null)
    {
        string key = gui.Path + label.TrimStart('#'), shown = syntax.Format(value);
        _drawnFields.Add(key);
        var typed = Draft.TypedIn(key, shown);
        if (gui.TextField(label, typed?.Text ?? shown, new(maxLength, width) { Example = syntax.Example, Fault = typed?.Fault ?? mark }) is not { } text)
            return;
        string name = key[(Title.Length + 1)..].Replace("/", ", ").TrimEnd(':', ' ');
        try
        {
            value = syntax.Parse(text);
        }
        catch (FormatException fault)
        {
            Draft.Type(key, new(text, shown, fault.Message, Title, name));
            return;
        }
        set(value);
        Draft.Type(key, new(text, syntax.Format(value), null, Title, name));
    }

    /// <summary>A text field for a value of the document.</summary>
    public void Field<T>(Gui gui, string label, T value, Syntax<T> syntax, Func<LevelDocument, T, LevelDocument> edit, int maxLength = 100, float width = 64)
        => Field(gui, label, value, syntax, parsed => Draft.Set(level => edit(level, parsed)), maxLength, width);

    /// <summary>A text field for a value of the document.</summary>
    public void Field<T>(Gui gui, string label, LevelValue<T> value, Syntax<T> syntax, int maxLength = 100, float width = 64)
        => Field(gui, label, value.Get(Level), syntax, value.Set, maxLength, width);

    protected abstract void Draw(Gui gui);

    internal void DrawPass(Gui gui)
    {
        _drawnFields.Clear();
        gui.Scope(Title, () => Draw(gui));
        Draft.DropTexts((key, typed) => typed.Window == Title && !_drawnFields.Contains(key));
    }
}
