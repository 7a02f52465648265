using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Hints;

/// <summary>
/// Animates the candies of a hinted move and points at one of them. It remembers the candies, so that it can stop them after they
/// have moved.
/// </summary>
internal sealed class HintEffects(GamePlay board)
{
    private const float HandSeconds = 4;

    private readonly List<Hint> _hints = [];

    private SceneObject? Hand { get => field.Live(); set; }

    /// <summary>In a move with specials both candies lean towards each other; otherwise the moving candy leans towards its target.</summary>
    public void Begin(MatchMaker move)
    {
        var start = move.CurrentBlock;
        var way = move.SwapingBlock is { } target ? (target._Block.LocalPosition - start._Block.LocalPosition).AsVector2() : Vector2.Zero;
        Offer(start, way, calls: move.SwapingBlock is null);
        if (move.MatchingBlocks is null)
            Offer(move.SwapingBlock, -way);
        foreach (var partner in move.MatchingBlocks ?? [])
            Offer(partner, Vector2.Zero);
    }

    public void PointAt(Candy candy)
    {
        if (candy.World.IsHeadless)
            return;
        Hand = candy.World.Spawn("Prefabs/GamePlay/handParent", candy.Object);
        Hand.Destroy(HandSeconds);
    }

    public void End()
    {
        foreach (var hint in _hints)
            hint.End();
        _hints.Clear();
        Hand?.Destroy();
    }

    private void Offer(BlockManager? cell, Vector2 lean, bool calls = false)
    {
        if (cell?._Candy is not { } candy)
            return;
        var hint = new Hint(lean, calls);
        _hints.Add(hint);
        board.Motion.Play(candy, hint);
    }
}
