namespace Tundrelle.Game.Board.Display;

/// <summary>Tells what stands beside the board and what would stand on it.</summary>
public static class BoardRoom
{
    private const float CellAndFrame = 0.8f;

    /// <summary>The board or its frame reaches into the rectangle of this object.</summary>
    public static bool Touches(this GamePlay board, SceneObject thing) => thing.Rect is { } rect && board.Cells.Any(cell =>
    {
        var centre = cell._Block.Position;
        var place = thing.ToLocal(centre).AsVector2();
        var side = thing.ToLocal(centre + GamePlay.ObjectBaseScale * cell._Block.WorldScale.X * Vector3.UnitX).AsVector2();
        float reach = CellAndFrame * Vector2.Distance(place, side);
        return cell._BlockType.HasGround && Vector2.Distance(place, Vector2.Clamp(place, rect.Min, rect.Max)) < reach;
    });
}
