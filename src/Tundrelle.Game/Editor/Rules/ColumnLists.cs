using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>Lists of the columns where something enters or leaves. They keep a column that is deleted from the board.</summary>
internal static class ColumnLists
{
    public static void ColumnsField(
        this EditorWindow window, Gui gui, string label, LevelValue<IReadOnlyList<int>> columns, float width, int maxLength = 50, string example = "2,5,7")
        => window.Field(
            gui, label, columns.Get(window.Level), Syntax.Numbers(example, max: window.Level.Grid.Columns - 1),
            typed => window.Draft.Set(level => columns.Set(level, typed)), maxLength, width, FaultOf(columns, window.Level));

    public static IEnumerable<Problem> ColumnProblems(this LevelValue<IReadOnlyList<int>> columns, LevelDocument level, string name)
        => FaultOf(columns, level) is { } fault ? [new(Severity.Error, $"{name}: {fault}.")] : [];

    private static string? FaultOf(LevelValue<IReadOnlyList<int>> columns, LevelDocument level)
        => columns.Get(level).DefaultIfEmpty().Max() is var last && last >= level.Grid.Columns ? $"column {last} is outside the board" : null;
}
