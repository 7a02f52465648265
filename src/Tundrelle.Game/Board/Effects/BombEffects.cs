namespace Tundrelle.Game.Board.Effects;

/// <summary>The effects of colour bombs.</summary>
internal sealed class BombEffects(GamePlay board)
{
    private const float FlightSeconds = 1;

    /// <summary>Seconds between two comets, and the limit from the first comet to the last.</summary>
    private const float TrailGap = 0.03f;
    private const float LongestTrailGap = 0.45f;

    /// <summary>A colour bomb spins and sends a comet to each candy; they set out one after another and arrive together.</summary>
    public void Reach(BlockManager bomb, List<BlockManager> targets)
    {
        bomb._Candy?.Object.TurnTo(-720, FlightSeconds).Ease(Ease.InOutQuad);
        bomb._Candy?.Object.ScaleTo(1.35f, FlightSeconds).Ease(Ease.OutQuad).Only(Axes.XY);
        for (int i = 0; i < targets.Count; i++)
        {
            if (targets[i] == bomb || targets[i]._Candy is not { } candy)
                continue;
            float delay = MathF.Min(i * TrailGap, LongestTrailGap);
            board.Later(delay, () => Fly(bomb._Block.Position - new Vector3(0, 0, 5), candy, FlightSeconds - delay));
        }
    }

    /// <summary>Two colour bombs whirl into the middle of the board and become a ball of light, which bursts over everything.</summary>
    public void Meet(BlockManager first, BlockManager second)
    {
        const float seconds = 0.95f;
        var middle = board.Middle;
        var whirl = new SceneObject(board.World, "whirl", board.Object) { Position = (first._Block.Position + second._Block.Position) / 2 - Vector3.UnitZ };
        foreach (var bomb in (Candy?[])[first._Candy, second._Candy])
        {
            if (bomb is null || board.Effects.Copy(bomb) is not { } copy)
                continue;
            bomb.Sprite.Enabled = false;
            copy.SetParent(whirl);
            copy.MoveLocalTo(Vector3.Zero, seconds).Ease(Ease.InBack, overshoot: 3);
            copy.ScaleTo(copy.LocalScale * 1.6f, seconds / 2).Ease(Ease.OutQuad);
        }
        whirl.MoveTo(middle - Vector3.UnitZ, 0.4f).Ease(Ease.OutSine);
        whirl.TurnTo(-1080, seconds).Ease(Ease.InQuad);
        whirl.Destroy(seconds);
        board.SpawnEffect("5-matchobject", middle - Vector3.UnitZ);
        board.Later(seconds, () =>
        {
            board.SpawnEffect("match 5 togather", middle - 2 * Vector3.UnitZ);
            board.Effects.Blow();
        });
    }

    /// <summary>Flies a comet along a curve, with a burst at the end.</summary>
    private void Fly(Vector3 start, Candy target, float seconds)
    {
        int color = target.Color;
        if (board.SpawnEffect($"five match trail-{color}", start) is not { } trail)
            return;
        var end = target.Object.Position with { Z = start.Z };
        var looks = board.World.Looks;
        var bow = new Vector3(looks.Range(-1.6f, 1.6f), looks.Range(-1.6f, 1.6f), 0);
        trail.MoveAlong(seconds, (start + end) / 2 + bow, end).Ease(Ease.InOutSine)
            .OnEnd(() => board.SpawnEffect($"updated match 5-{color}", end - Vector3.UnitZ));
    }
}
