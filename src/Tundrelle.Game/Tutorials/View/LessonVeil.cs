using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>
/// Darkens the window, and draws a glowing border around the lit cells. These are holes in the veil, so whatever lies on them
/// stays bright, even objects larger than a cell.
/// </summary>
public sealed class LessonVeil : Component
{
    private readonly List<SceneObject> _borders = [];

    public PlainShape? Shade { get => field.Live(); set; }

    /// <summary>The inactive pattern from which the borders are copied. All lines in it follow the border.</summary>
    public SceneObject? Border { get => field.Live(); set; }

    /// <summary>Stands between the cells of a swap that no hand shows.</summary>
    public SceneObject? Arrows { get => field.Live(); set; }

    internal void Draw(GamePlay board, ShownStep shown, Area grid, Area window)
    {
        var (rows, columns) = (board.TotalRowCount, board.TotalColumnCount);
        var outline = new LitOutline(grid, rows, columns, (row, column) => board.CellAt(row, column) is { } cell && shown.Lit.Contains(cell));
        Shade!.Quads = [.. outline.Shade(rows, columns), .. Around(grid, window)];

        foreach (var border in _borders)
            border.DestroyNow();
        _borders.Clear();
        foreach (var course in outline.Borders)
        {
            var border = Border!.Clone();
            foreach (var line in border.GetAllBelow<SmoothLine>(alsoInactive: true))
                line.Points = course;
            border.Active = true;
            _borders.Add(border);
        }

        Arrows!.Active = shown.Step is { Task: StepTask.Swap, Hand: null };
        if (Arrows.Active && shown.Targets is [var one, var other])
        {
            var between = new Vector2(one._ColumnID + other._ColumnID + 1, -one._RowID - other._RowID - 1) / 2;
            Arrows.Rect!.AnchoredPosition = new Vector2(grid.Min.X, grid.Max.Y) + between * grid.Size / new Vector2(columns, rows);
            Arrows.LocalAngle = one._RowID == other._RowID ? 90 : 0;
        }
    }

    /// <summary>The window without the grid.</summary>
    private static IEnumerable<Quad> Around(Area grid, Area window)
    {
        Area[] parts =
        [
            window with { Min = new(window.Min.X, grid.Max.Y) },
            window with { Max = new(window.Max.X, grid.Min.Y) },
            new(new(window.Min.X, grid.Min.Y), new(grid.Min.X, grid.Max.Y)),
            new(new(grid.Max.X, grid.Min.Y), new(window.Max.X, grid.Max.Y)),
        ];
        return from part in parts
               where part.Size is { X: > 0, Y: > 0 }
               select new Quad(part.Min, new(part.Min.X, part.Max.Y), part.Max, new(part.Max.X, part.Min.Y));
    }
}
