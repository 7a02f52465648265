using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>
/// Darkens the board or the whole window, and draws a glowing border around the lit cells. These are holes in the veil, so
/// whatever lies on them stays bright, objects of several cells too.
/// </summary>
public sealed class LessonVeil : Component
{
    /// <summary>How far a piece of the border reaches to both sides of its edge.</summary>
    private const float BorderReach = 5;

    private readonly List<SceneObject> _pieces = [];

    /// <summary>The inactive patterns from which the pieces are copied.</summary>
    public SceneObject? Shade { get => field.Live(); set; }

    public SceneObject? Border { get => field.Live(); set; }

    /// <summary>Stands between the cells of a swap that no hand shows.</summary>
    public SceneObject? Arrows { get => field.Live(); set; }

    internal void Draw(GamePlay board, ShownStep shown, Area grid, Area window)
    {
        foreach (var piece in _pieces)
            piece.DestroyNow();
        _pieces.Clear();
        var cellSize = grid.Size / new Vector2(board.TotalColumnCount, board.TotalRowCount);
        if (shown.Step.DimsScreen)
        {
            Put(Shade!, window with { Min = new(window.Min.X, grid.Max.Y) });
            Put(Shade!, window with { Max = new(window.Max.X, grid.Min.Y) });
            Put(Shade!, new(new(window.Min.X, grid.Min.Y), new(grid.Min.X, grid.Max.Y)));
            Put(Shade!, new(new(grid.Max.X, grid.Min.Y), new(window.Max.X, grid.Max.Y)));
        }
        foreach (var cell in board.Cells)
        {
            if (shown.Lit.Contains(cell))
                Outline(cell._RowID, cell._ColumnID);
            else if (shown.Step.DimsScreen || cell._BlockType.HasGround)
                Put(Shade!, AreaOf(cell._RowID, cell._ColumnID));
        }
        Arrows!.Active = shown.Step is { Task: StepTask.Swap, Hand: null };
        if (Arrows.Active && shown.Targets is [var one, var other])
        {
            Arrows.Rect!.AnchoredPosition = AreaOf(one._RowID, one._ColumnID).With(AreaOf(other._RowID, other._ColumnID)).Centre;
            Arrows.LocalAngle = one._RowID == other._RowID ? 90 : 0;
        }

        Vector2 Corner(int row, int column) => new(grid.Min.X + column * cellSize.X, grid.Max.Y - row * cellSize.Y);

        Area AreaOf(int row, int column) => new(Corner(row + 1, column), Corner(row, column + 1));

        void Outline(int row, int column)
        {
            var (min, max) = AreaOf(row, column);
            Edge(board.CellAt(row - 1, column), new(new(min.X, max.Y), max));
            Edge(board.CellAt(row + 1, column), new(min, new(max.X, min.Y)));
            Edge(board.CellAt(row, column - 1), new(min, new(min.X, max.Y)));
            Edge(board.CellAt(row, column + 1), new(new(max.X, min.Y), max));
        }

        void Edge(BlockManager? beyond, Area line)
        {
            if (beyond is null || !shown.Lit.Contains(beyond))
                Put(Border!, line.Grown(BorderReach));
        }
    }

    private void Put(SceneObject pattern, Area area)
    {
        var piece = pattern.Clone();
        (piece.Rect!.AnchoredPosition, piece.Rect.Size, piece.Active) = (area.Centre, Vector2.Max(area.Size, Vector2.Zero), true);
        _pieces.Add(piece);
    }
}
