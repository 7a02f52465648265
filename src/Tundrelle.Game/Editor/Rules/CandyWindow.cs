using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>Paints candies on the board, and leads to their counters and to what falls in from the top.</summary>
public sealed class CandyWindow : EditorWindow
{
    public const string Name = "Candy";

    /// <summary>The preset candies' fault, kept until the board is edited: finding it plays the level's opening.</summary>
    private (object? Board, string? Fault) _presets;

    public override string Title => Name;

    public override IEnumerable<string> OpenedFrom => [Titles.Main];

    public override int Order => 20;

    public override Palette Palette { get; } = new(CandyNames.Of, BoardIcons.Candy);

    public override IEnumerable<Problem> Problems(LevelDocument level)
    {
        var board = (level.Grid, level.Objects, level.Teleports, level.Objectives, level.Colors);
        if (!board.Equals(_presets.Board))
            _presets = (board, Preview.PresetFaultOf(level));
        return _presets.Fault is { } fault ? [new(Severity.Warning, $"Preset candies: {fault}.")] : [];
    }

    public override void Press(CellPosition cell) => Drag(cell);

    public override void Drag(CellPosition cell)
    {
        if (Palette.Chosen is { } candy)
            Draft.Set(level => level.PaintCandy(cell, candy));
    }

    protected override void Draw(Gui gui)
    {
        gui.Row(() =>
        {
            if (gui.Button("Reset", ButtonLook.Danger))
                Reset();
            gui.Text(Palette.Chosen is { } id ? $"Painting: {CandyNames.Of(id)} ({id})" : "Choose a candy, then click or drag on the board.", Tone.Faint);
        });
        gui.Scroll("Palette", 0, () => Palette.Draw(gui, CandyNames.All));
    }

    /// <summary>The cells and the chargers' lists stay.</summary>
    private static LevelDocument WithoutCandies(LevelDocument level) => level.MapCells(static (_, cell) => cell with { Candy = LevelCell.RandomCandy }) with
    {
        Counters = new() { PowerChargers = level.Counters.PowerChargers, PowerChargerPowers = level.Counters.PowerChargerPowers },
        Diamonds = level.Diamonds with { OnBoard = [] },
        Prizes = level.Prizes with { Surprise = [], PowerBlock = [] },
        TopEntries = [],
    };

    private void Reset()
    {
        foreach (string title in Editor.OpenedFrom(Title).Select(static window => window.Title).Append(DiamondWindow.Name))
            Draft.Forget($"{title}/");
        Draft.Set(WithoutCandies);
    }
}
