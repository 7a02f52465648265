namespace Tundrelle.Game.Board.Display;

/// <summary>Moves its object to the centre of the board, or to its upper edge, when it appears. Without a board it stays where it is.</summary>
public sealed class OverBoard : Component
{
    /// <summary>How far the health bar and the hits of a boss who stands on the upper edge reach below it, in halves of the object's height.</summary>
    private const float BossReach = 1.3f;

    /// <summary>A fixed local y that replaces the board's centre in upright windows; 0 for none.</summary>
    public float UprightY { get; set; }

    /// <summary>On the board's upper edge, as far as the window has room for it there.</summary>
    public bool IsAtEdge { get; set; }

    protected override void OnEnable()
    {
        if (UprightY != 0 && !World.View.IsLandscape)
        {
            Object.LocalPosition = Object.LocalPosition with { Y = UprightY };
        }
        else if (GamePlay.instance is { TotalRowCount: > 0 } board)
        {
            Object.Position = (IsAtEdge ? Edge(board) : board.Middle) with { Z = Object.Depth };
        }
    }

    private Vector3 Edge(GamePlay board)
    {
        float half = Object.Rect!.Size.Y / 2 * Object.WorldScale.Y;
        float edge = board._BlockList[0][0]._Block.Position.Y + GamePlay.ObjectBaseScale / 2 * board.Object.WorldScale.Y;
        if (!World.View.IsLandscape && board.Elements.Boss is not null)
            edge -= BossReach * half;
        return board.Middle with { Y = Math.Min(edge, World.View.HalfHeight - half) };
    }
}
