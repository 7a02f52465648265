using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Windows;

/// <summary>The main window: the level's limits, the size of its board and the palettes of cells.</summary>
public sealed class BlockWindow : EditorWindow
{
    private static readonly LevelLimits s_usual = new();
    private static readonly Syntax<int> s_count = Syntax.Number(whenEmpty: 0);
    private static readonly Syntax<int> s_limit = s_count with { Parse = static text => s_count.Parse(text) is > 0 and var limit ? limit : s_usual.Limit };

    private static readonly Syntax<int> s_colors = s_count with
    {
        Parse = static text => s_count.Parse(text) switch
        {
            0 => s_usual.Colors,
            2 => LevelLimits.FewestColors,
            _ => Syntax.Number(LevelLimits.FewestColors, Candy.Colors).Parse(text),
        },
    };

    private bool _inUse = true;

    public override string Title => Titles.Main;

    public override IEnumerable<string> OpenedFrom => [];

    public override Palette Palette { get; }
        = new(CellNames.Of, static code => code == CellNames.Teleport ? Icon.Of("ways/teleport_in_7") : BoardIcons.Cell(code));

    public override IEnumerable<string> Elements => ["Block", "CandyTag", "NoOf", "TotalTime", "Star", "teleportBlocks"];

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        foreach (var problem in TeleportEdits.ProblemsOf(level))
            yield return problem;
        if (!level.Limits.DoStarsRise)
            yield return new(Severity.Warning, $"The scores for the stars don't rise: {string.Join(", ", level.Limits.Stars)}.");
    }

    public override LevelDocument LeaveOut(LevelDocument level) => level.WithoutClearedTeleports();

    public override void Press(CellPosition cell)
    {
        if (Palette.Chosen == CellNames.Teleport)
            Draft.Set(level => level.ToggleTeleport(cell));
        else
            Drag(cell);
    }

    public override void Drag(CellPosition cell)
    {
        if (Palette.Chosen is { } code and not CellNames.Teleport)
            Draft.Set(level => level.PaintCell(cell, code));
    }

    protected override void Draw(Gui gui)
    {
        gui.Row(() => DrawLimits(gui));
        gui.Row(() => DrawStars(gui));
        gui.Row(() => DrawSize(gui));
        gui.Heading("Cells");
        gui.Row(() =>
        {
            if (gui.Choice("In Use", _inUse))
                _inUse = true;
            if (gui.Choice("Extra", !_inUse))
                _inUse = false;
            gui.Text(Palette.Chosen switch
            {
                null => "Choose a cell, then click or drag on the board.",
                CellNames.Teleport => "Candies go from marker 1 to 2, from 3 to 4, and so on.",
                int code => $"Painting: {CellNames.Of(code)} ({code})",
            }, Tone.Faint);
        });
        gui.Scroll("Palette", 0, () => Palette.Draw(gui, _inUse ? CellNames.InUse : CellNames.Extra));
    }

    private void DrawLimits(Gui gui)
    {
        gui.Text("Mode");
        foreach (var mode in Enum.GetValues<LevelMode>())
        {
            if (gui.Choice($"{mode}", Level.Limits.Mode == mode))
                SetLimits(Level.Limits with { Mode = mode });
        }
        string label = Level.Limits.Mode == LevelMode.Moves ? "No of Moves : " : "Total Time : ";
        Field(gui, label, Level.Limits.Limit, s_limit, limit => SetLimits(Level.Limits with { Limit = limit }), maxLength: 3, width: 48);
        Field(gui, "Colors : ", Level.Limits.Colors, s_colors, colors => SetLimits(Level.Limits with { Colors = colors }), maxLength: 3, width: 40);
    }

    private void DrawStars(Gui gui)
    {
        foreach (var (star, target) in Level.Limits.Stars.Index())
        {
            Field(gui, $"{star + 1} Star", target, Syntax.Number(whenEmpty: s_usual.Stars[star]),
                score => SetLimits(Level.Limits with { Stars = [.. Level.Limits.Stars.Select((old, i) => i == star ? score : old)] }), maxLength: 10, width: 76);
        }
        Field(gui, "Author", Level.Author ?? "", Syntax.Text, static (level, author) => level with { Author = author }, maxLength: 10, width: 100);
    }

    private void DrawSize(Gui gui)
    {
        var grid = Level.Grid;
        if (gui.Button("Add Row", isEnabled: grid.Rows < GridEdits.LargestSide))
            Draft.Set(GridEdits.AddRow);
        if (gui.Button("Del Row", isEnabled: grid.Rows > 1))
            Draft.Set(GridEdits.RemoveRow);
        if (gui.Button("Add Col", isEnabled: grid.Columns < GridEdits.LargestSide))
            Draft.Set(GridEdits.AddColumn);
        if (gui.Button("Del Col", isEnabled: grid.Columns > 1))
            Draft.Set(GridEdits.RemoveColumn);
        gui.Text($"{grid.Rows} rows, {grid.Columns} columns", Tone.Faint);
        if (gui.Button("Reset", ButtonLook.Danger))
            Editor.ResetLevel();
    }

    private void SetLimits(LevelLimits limits) => Draft.Set(level => level with { Limits = limits });
}
