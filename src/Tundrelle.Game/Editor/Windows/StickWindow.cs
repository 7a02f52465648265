using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Windows;

/// <summary>Places and removes the sticks between cells.</summary>
public sealed class StickWindow : EditorWindow
{
    private static readonly Kind[] s_kinds =
    [
        new("Breakable V", IsBreakable: true, IsBelow: false),
        new("Breakable H", IsBreakable: true, IsBelow: true),
        new("NonBreakable V", IsBreakable: false, IsBelow: false),
        new("NonBreakable H", IsBreakable: false, IsBelow: true),
    ];

    /// <summary>The field only sets up the tool, so invalid text reads as 1 and does not prevent saving.</summary>
    private static readonly Syntax<int> s_count = Syntax.Number() with { Parse = static text => int.TryParse(text, out int count) ? Math.Max(1, count) : 1 };

    private Kind _kind = s_kinds[0];
    private int _breakCountForStick = 1;

    private sealed record Kind(string Label, bool IsBreakable, bool IsBelow);

    public override string Title => "Sticks";

    public override IEnumerable<string> OpenedFrom => [Titles.Main];

    public override int Order => 60;

    public override string Hint => "Click a cell to place a stick beside it. A second click removes it.";

    public override IEnumerable<string> Elements => ["Stick", "Block1", "Block2"];

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        if (level.Grid.Sticks.Count(stick => !level.Grid.Contains(stick)) is > 0 and var outside)
            yield return new(Severity.Warning, $"Sticks outside the board are not saved: {outside}.") { Remove = GridEdits.WithoutSticksOutside };
    }

    public override LevelDocument LeaveOut(LevelDocument level) => level.WithoutSticksOutside();

    public override void Press(CellPosition cell) => Draft.Set(level => level.ToggleStick(StickAt(cell, _kind)));

    public override void Mark(GridMarks marks)
    {
        foreach (var stick in Level.Grid.Sticks.Where(stick => stick.Count > 1 && Level.Grid.Contains(stick)))
            marks.Number(stick.First, stick.Count, new Vector2(stick.Second.Column - stick.First.Column, stick.First.Row - stick.Second.Row) / 2);
    }

    protected override void Draw(Gui gui)
    {
        gui.Table("Kinds", ["Kind", "Stands", "Hits to break"], s_kinds, static kind => kind.Label, kind =>
        {
            if (gui.Choice(kind.Label, kind == _kind, IconOf(kind)))
                _kind = kind;
            gui.Text(kind.IsBelow ? "below the cell" : "to the right of the cell", Tone.Faint);
            if (kind == _kind && kind.IsBreakable)
                Field(gui, "#Count", _breakCountForStick, s_count, count => _breakCountForStick = count);
        });
        gui.Row(() =>
        {
            if (gui.Button("Reset", ButtonLook.Danger))
                Draft.Set(static level => level.WithSticks([]));
            gui.Text($"Sticks in this level: {Level.Grid.Sticks.Count}", Tone.Faint);
        });
    }

    private LevelStick StickAt(CellPosition cell, Kind kind) => new(
        cell, kind.IsBelow ? cell with { Row = cell.Row + 1 } : cell with { Column = cell.Column + 1 }, kind.IsBreakable, kind.IsBreakable ? _breakCountForStick : 0);

    private Icon IconOf(Kind kind) => BoardIcons.Of(
        kind.Label, () => LevelDocument.FromText(kind.IsBelow ? ".\n." : ". .").WithSticks([StickAt(default, kind)]), withGround: true);
}
