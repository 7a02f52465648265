using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Board.Display;

/// <summary>
/// Stands on the holder of the board and gives it its place and size: in the middle of the part of the screen that is left
/// for it, as large as boards of its size usually are, smaller where there is less room, and larger in a nearly square upright window.
/// </summary>
public sealed class BoardPlace : OrientationLayout
{
    /// <summary>The holder's own units in one unit of the board.</summary>
    private const float BoardUnit = 100;

    private const float CellSize = GamePlay.ObjectBaseScale * BoardUnit;

    /// <summary>The frame adds this to the cells, left and right together.</summary>
    private const float Frame = 36;

    /// <summary>The width of the board's part in an upright window of the usual shape.</summary>
    private const float UprightWidth = 620;

    /// <summary>A goal whose collected candies need more room around the board.</summary>
    private const int RoomyGoal = 40;

    /// <summary>The part of the screen that is the board's.</summary>
    public SceneObject? Area { get => field.Live(); set; }

    public override void Apply()
    {
        if (Area is not { Rect: { } room } area)
            return;
        var middle = (room.Min + room.Max) / 2;
        Object.Position = area.ToWorld(new(middle, 0)) with { Z = Object.Depth };
        if (GamePlay.instance is not { TotalRowCount: > 0 } board)
            return;
        float across = room.Size.X / (board.TotalColumnCount * CellSize + Frame);
        float up = room.Size.Y / (board.TotalRowCount * CellSize + Frame);
        float spread = World.View.IsLandscape ? 1 : MathF.Max(1, room.Size.X / UprightWidth);
        float scale = MathF.Min(UsualScale(board) * spread, MathF.Min(across, up));
        Object.LocalScale = new(scale, scale, 1);
        middle.Y += RowsBelowMiddle(board.Level.Grid) * CellSize * scale;
        Object.Position = area.ToWorld(new(middle, 0)) with { Z = Object.Depth };
    }

    protected override void OnEnable()
    {
        Area?.Rect?.Resized += Apply;
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        Area?.Rect?.Resized -= Apply;
        base.OnDisable();
    }

    /// <summary>How far the board hangs below the middle of its rows: a level file may leave rows above or below it without cells.</summary>
    private static float RowsBelowMiddle(LevelGrid grid)
    {
        var filled = Enumerable.Range(0, grid.Rows).Where(row => grid.Cells[row].Any(static cell => cell.Code > 1)).ToList();
        return filled.Count == 0 ? 0 : (filled[0] + filled[^1] - (grid.Rows - 1)) / 2f;
    }

    private float UsualScale(GamePlay board)
    {
        int longest = Math.Max(board.TotalRowCount, board.TotalColumnCount);
        if (World.View.IsLandscape)
            return board.TotalRowCount > 7 ? 0.95f : 1;
        if (longest == 9 || board.TotalRowCount >= 7 && board.Rules.orderNo.Contains(RoomyGoal))
            return 0.85f;
        return longest == 8 ? 0.95f : 1;
    }
}
