namespace Tundrelle.Game.Board.Motion;

/// <summary>
/// The runs of cells of all columns. A falling candy shows only inside them: it slides out from under the frame, and passes
/// behind it where cells are missing.
/// </summary>
internal sealed class CellRuns
{
    private const float Cell = GamePlay.ObjectBaseScale;

    /// <summary>In cells. A picture this near to the middle of a column is in that column alone.</summary>
    private const float Tolerance = 0.01f;

    private readonly List<CellRun>[] _columns;

    public CellRuns(GamePlay board)
    {
        _columns = [.. Enumerable.Range(0, board.TotalColumnCount).Select(static _ => new List<CellRun>())];
        foreach (var cell in board.Cells)
        {
            if (!cell._BlockType.HasGround)
                continue;
            var runs = _columns[cell._ColumnID];
            float middle = GameProcess.PlaceOf(cell._RowID, cell._ColumnID, board.TotalRowCount, board.TotalColumnCount).Y;
            if (board.CellAt(cell._RowID - 1, cell._ColumnID) is { _BlockType.HasGround: true })
                runs[^1] = runs[^1] with { Bottom = middle - Cell / 2 };
            else
                runs.Add(new CellRun(middle - Cell / 2, middle + Cell / 2));
        }
    }

    /// <summary>The run at a place or, outside the board, the nearest one of its column. Between two columns it spans both.</summary>
    public CellRun At(Vector2 place)
    {
        float column = place.X / Cell + (_columns.Length - 1) / 2f;
        var left = Nearest((int)MathF.Floor(column + Tolerance), place.Y);
        var right = Nearest((int)MathF.Ceiling(column - Tolerance), place.Y);
        return new CellRun(Math.Min(left.Bottom, right.Bottom), Math.Max(left.Top, right.Top));
    }

    /// <summary>Does a fall begin above the run in which it ends?</summary>
    public bool IsEntrance(Vector2 from, Vector2 to) => from.Y > At(to).Top - Cell * (0.5f - Tolerance);

    private CellRun Nearest(int column, float height)
    {
        var nearest = default(CellRun);
        float least = float.MaxValue;
        foreach (var run in _columns[Math.Clamp(column, 0, _columns.Length - 1)])
        {
            float distance = Math.Max(height - run.Top, run.Bottom - height);
            if (distance < least)
                (nearest, least) = (run, distance);
        }
        return nearest;
    }
}
