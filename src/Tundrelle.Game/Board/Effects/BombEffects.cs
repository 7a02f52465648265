using Tundrelle.Game.Board.Motion.Gestures;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The effects of colour bombs.</summary>
internal sealed class BombEffects(GamePlay board)
{
    private const float SpinSeconds = 1;
    private const float FlightSeconds = 0.6f;

    /// <summary>Seconds between two comets, and from the first to the last.</summary>
    private const float TrailGap = 0.03f;
    private const float LongestTrailGap = 0.25f;

    /// <summary>Seconds from its first comet until a bomb that has sent them all bursts, while they are still in flight.</summary>
    private const float SpentSeconds = 0.45f;

    /// <summary>How far a comet's path bows out, as a share of its length.</summary>
    private const float Bow = 0.32f;

    /// <summary>A colour bomb spins and sends a comet to each candy. They set out in a circle and curve with its turning.</summary>
    public void Reach(BlockManager bomb, List<BlockManager> targets)
    {
        bomb._Candy?.Object.TurnTo(-720, SpinSeconds).Ease(Ease.InOutQuad);
        bomb._Candy?.Object.ScaleTo(1.35f, SpinSeconds).Ease(Ease.OutQuad).Only(Axes.XY);
        var start = bomb._Block.Position - new Vector3(0, 0, 5);
        board.SpawnEffect("colour bomb", start);
        var candies = targets.Where(cell => cell != bomb).Select(static cell => cell._Candy).OfType<Candy>()
            .OrderBy(candy => MathF.Atan2(candy.Object.Position.X - start.X, candy.Object.Position.Y - start.Y)).ToList();
        float gap = MathF.Min(TrailGap, LongestTrailGap / Math.Max(candies.Count, 1));
        for (int i = 0; i < candies.Count; i++)
        {
            var candy = candies[i];
            board.Later(i * gap, () => Fly(start, candy));
        }
    }

    /// <summary>A bomb without comets has nothing left to wait for: it collapses and bursts into sparks of all colours.</summary>
    public void Spend(BlockManager cell, Candy bomb)
        => board.Later(SpentSeconds, () =>
        {
            // A removed one is a plain candy; a bomb on another cell has been spared.
            if (cell._Candy != bomb)
                return;
            board.Motion.Play(bomb, new Spent(() => bomb.Kind == CandyKind.ColorBomb && cell._Candy != bomb));
            board.Later(Spent.Seconds, () => board.SpawnEffect("colour bomb end", bomb.Front));
        });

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
    private void Fly(Vector3 start, Candy target)
    {
        int color = target.Color;
        if (board.SpawnEffect($"five match trail-{color}", start) is not { } comet)
            return;
        var end = target.Object.Position with { Z = start.Z };
        var aside = Bow * new Vector3(start.Y - end.Y, end.X - start.X, 0);
        comet.MoveAlong(FlightSeconds, (start + end) / 2 + aside, end).Ease(Ease.InOutSine).OnEnd(() =>
        {
            ParticleSpawner.ParticlePool.Despawn(comet);
            board.SpawnEffect($"updated match 5-{color}", end - Vector3.UnitZ);
        });
    }
}
