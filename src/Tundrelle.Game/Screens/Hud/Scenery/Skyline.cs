using Tundrelle.Game.Board;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>The upper and the lower edge of a board's frame, behind which things may stand.</summary>
internal sealed class Skyline
{
    /// <summary>From the middle of a cell to the top of the frame and of what lies on it, in cells.</summary>
    private const float FrameTop = 0.98f;

    /// <summary>From the middle of a cell to the other sides of the frame.</summary>
    private const float FrameSide = 0.75f;

    /// <summary>A thing of which less than this share shows is better left out.</summary>
    private const float LeastShown = 0.35f;

    private readonly float _cell;

    /// <summary>The middles of the cells with ground.</summary>
    private readonly Vector2[] _cells;

    /// <summary>Those with ground, from the left.</summary>
    private readonly (float X, float Top, float Bottom)[] _columns;

    /// <param name="middle">That of the board.</param>
    /// <param name="cell">The width of a cell.</param>
    public Skyline(GamePlay board, Vector2 middle, float cell)
    {
        _cell = cell;
        _cells = [.. board.Cells.Where(static cell => cell._BlockType.HasGround).Select(cell => new Vector2(XOf(cell._ColumnID), YOf(cell._RowID)))];
        _columns = [.. _cells.GroupBy(static cell => cell.X, static cell => cell.Y)
            .OrderBy(static column => column.Key)
            .Select(column => (column.Key, column.Max() + FrameTop * cell, column.Min() - FrameSide * cell))];

        float XOf(int column) => middle.X + (column - (board.TotalColumnCount - 1) / 2f) * cell;

        float YOf(int row) => middle.Y - (row - (board.TotalRowCount - 1) / 2f) * cell;
    }

    public float Left => _columns is [var first, ..] ? first.X - FrameSide * _cell : 0;

    /// <summary>The top of the frame in front of a thing; null if nothing is in front of it.</summary>
    public float? TopBefore(float x, float halfWidth) => Before(x, halfWidth).Max(static column => (float?)column.Top);

    /// <summary>The bottom of the frame over a thing; infinite if nothing is over it.</summary>
    public float BottomOver(float x, float halfWidth) => Before(x, halfWidth).Min(static column => (float?)column.Bottom) ?? float.PositiveInfinity;

    /// <summary>A part of the thing would show through a notch of the board, apart from the rest.</summary>
    public bool HasNotchBefore(float x, float halfWidth)
    {
        float highest = float.NegativeInfinity;
        bool isDescending = false;
        foreach (var column in Before(x, halfWidth))
        {
            if (isDescending && column.Top > highest)
                return true;
            isDescending |= column.Top < highest;
            highest = column.Top;
        }
        return false;
    }

    /// <summary>The board covers a thing with these corners but for a sliver.</summary>
    public bool Hides(Vector2 least, Vector2 most)
    {
        const int Rows = 8;
        int shown = 0;
        for (int i = 0; i < Rows * Rows; i++)
        {
            var place = least + (most - least) * new Vector2(i % Rows + 0.5f, i / Rows + 0.5f) / Rows;
            if (!_cells.Any(cell => Math.Max(MathF.Abs(cell.X - place.X), MathF.Abs(cell.Y - place.Y)) < FrameSide * _cell))
                shown++;
        }
        return shown < LeastShown * Rows * Rows;
    }

    private IEnumerable<(float X, float Top, float Bottom)> Before(float x, float halfWidth)
        => _columns.Where(column => MathF.Abs(column.X - x) < halfWidth + FrameSide * _cell);
}
