using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Effects;

namespace Tundrelle.Game.Board.Cells;

/// <summary>
/// The front edge of a cell's jelly, over the foot of its candy. It darkens with the rest of the jelly, and shows only while
/// that candy sits there, so it never cuts through one that falls past.
/// </summary>
internal sealed class JellyEdge : Decoration, IEveryTick
{
    /// <summary>How far off the candy's picture is, in cells, when all of the edge shows, and when none.</summary>
    private const float Near = 0.2f;
    private const float Far = 0.5f;

    public BlockManager? Cell { get; set; }

    void IEveryTick.Tick()
    {
        if (Get<Sprite>() is { } edge)
            edge.Alpha = Math.Clamp((Far - Distance()) / (Far - Near), 0, 1) * (1 - BoardVeil.Opacity);
    }

    private float Distance()
    {
        if (Cell?._Candy is not { } candy)
            return Far;
        var place = (candy.Object.LocalPosition + candy.Object.LocalScale * new Vector3(candy.Sprite.Offset, 0)).AsVector2();
        return Vector2.Distance(place, Cell._Block.LocalPosition.AsVector2()) / GamePlay.ObjectBaseScale;
    }
}
