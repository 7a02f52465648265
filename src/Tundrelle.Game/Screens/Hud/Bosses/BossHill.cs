using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>
/// The hill on which a boss stands above an upright board: snow, or a cake under the land's topping. It takes its size from the
/// board, whose upper rows hide its foot. Where they cannot, a cloud carries him.
/// </summary>
public sealed class BossHill : Decoration, IEveryTick
{
    /// <summary>A hill of this width carries the boss and what lies around him, in the units of the stage.</summary>
    private const float Enough = 1400;

    /// <summary>The foot lies at most this many rows below the first.</summary>
    private const int Depth = 3;

    /// <summary>A narrower row would make it a pillar.</summary>
    private const int FewestCells = 5;

    /// <summary>This many cells of it show on each side of a narrower row above its foot. More would make it a dome behind a tower.</summary>
    private const int Slope = 1;

    private static readonly Vector2 s_cloud = new(1320, 400);

    private (GamePlay, Vector3, Vector3) _fittedTo;

    void IEveryTick.Tick()
    {
        if (GamePlay.instance is not { TotalRowCount: > 0 } board || board.CellAt(0, 0)?._Block is not { } corner)
            return;
        var place = (board, corner.Position, corner.WorldScale);
        if (place == _fittedTo)
            return;
        _fittedTo = place;
        Fit(board);
        // The board slides in at the opening, and the hill comes with it.
        float farSide = board.CellAt(0, board.TotalColumnCount - 1)!._Block.Position.X;
        Object.Position = Object.Position with { X = (corner.Position.X + farSide) / 2 };
    }

    private void Fit(GamePlay board)
    {
        if (Object is not { Rect: { } rect, Parent.WorldScale: { X: > 0 } unit })
            return;
        var rows = Enumerable.Range(0, board.TotalRowCount).Select(row => GroundOf(board, row)).SkipWhile(static row => row.Count == 0).Take(Depth + 1).ToList();
        int widest = rows.Where(row => Carries(board, row)).Select(static row => row.Count).DefaultIfEmpty().Max();
        Get<Image>()!.PictureName = widest == 0 ? "boss_cloud" : $"boss_hill_{board.Hud.Topping}";
        if (widest == 0)
        {
            rect.SizeDelta = s_cloud;
            return;
        }
        float cell = GamePlay.ObjectBaseScale * board.CellAt(0, 0)!._Block.Parent!.WorldScale.X;
        var hiding = rows.Find(row => Carries(board, row) && row.Count >= Math.Min(widest, Enough * unit.X / cell))!;
        // If the rows below are no narrower, it reaches further down, which keeps its slopes round.
        var foot = rows.SkipWhile(row => row != hiding).TakeWhile(row => Carries(board, row) && row.Count >= hiding.Count).Last()[0]._Block;
        int narrowest = rows.TakeWhile(row => row != hiding).Select(WidthOf).DefaultIfEmpty(hiding.Count).Min();
        int width = Math.Clamp(narrowest + 2 * Slope, FewestCells, hiding.Count);
        rect.SizeDelta = new Vector2(width * cell / unit.X, (Object.Position.Y - foot.Position.Y) / unit.Y);
    }

    private static List<BlockManager> GroundOf(GamePlay board, int row)
        => [.. Enumerable.Range(0, board.TotalColumnCount).Select(column => board.CellAt(row, column)!).Where(static cell => cell._BlockType.HasGround)];

    /// <summary>From its first cell to its last, gaps included.</summary>
    private static int WidthOf(List<BlockManager> row) => row is [var first, .., var last] ? last._ColumnID - first._ColumnID + 1 : row.Count;

    /// <summary>It is wide enough, stands in the middle and has no gap through which the hill's foot would show.</summary>
    private static bool Carries(GamePlay board, List<BlockManager> row)
        => row.Count >= FewestCells && WidthOf(row) == row.Count
            && Math.Abs(row[0]._ColumnID + row[^1]._ColumnID - board.TotalColumnCount + 1) <= 1;
}
