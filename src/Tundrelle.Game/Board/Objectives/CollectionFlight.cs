using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Objectives;

/// <summary>
/// A copy of a collected candy flies in a bow to its goal in the HUD. The candy counts from the beginning; the number that
/// the player sees follows when the copy arrives.
/// </summary>
internal sealed class CollectionFlight(GamePlay board)
{
    private const float Seconds = 0.8f;
    private const float Depth = -7.5f;

    private static readonly string[] s_hits =
    [
        GamePlaySounds.collectPunch1, GamePlaySounds.collectPunch2, GamePlaySounds.collectPunch3,
        GamePlaySounds.collectPunch4, GamePlaySounds.collectPunch5, GamePlaySounds.collectPunch6,
    ];

    public void Launch(Candy candy)
    {
        if (!board.Rules.IsOpen(Objective.Orders) || !board.Rules.IsOrdered(candy))
            return;
        Cheer();
        var goal = LevelGoal.Order(candy.Color - 1);
        var copy = board.SpawnEffect("Candy_1", candy.Object.Position with { Z = Depth });
        board.Motion.Leave(candy);
        if (copy is not null)
            Fly(copy, candy.Color, board.Hud.PlaceOfGoal(goal) with { Z = Depth });
        board.Start(Arrive(copy, candy.Color, goal));
    }

    /// <summary>At most once in a move, and not in every one.</summary>
    private void Cheer()
    {
        if (board.Turn.isJumpDone || board.Counters.match3Counts % 4 != 0)
            return;
        board.Turn.isJumpDone = true;
        board.Hud.PlayGirl("Girl_Happy");
    }

    private static void Fly(SceneObject copy, int color, Vector3 target)
    {
        copy.Get<Sprite>()!.PictureName = $"Candy_{color}_Collect";
        ParticleSpawner.ParticlePool.Spawn("ice cold smoke-green", copy, copy.Position);
        copy.SetLayerBelow(Layers.Flights);
        copy.MoveAlong(Seconds, copy.Position + new Vector3(-0.5f, -0.3f, 0), target + new Vector3(0, -0.3f, 0))
            .Ease(Ease.OutSine).InRealTime();
        copy.ScaleTo(1.3f, 0.55f).Only(Axes.XY).InRealTime();
        copy.ScaleTo(0.65f, 0.3f).Only(Axes.XY).InRealTime().After(0.55f);
        // The slice of orange flies as it lies, the others turn on their way.
        if (color != 2)
            copy.TurnTo(-90, 0.55f).Ease(Ease.InOutSine).InRealTime();
        copy.TurnTo(0, 0.3f).Ease(Ease.InOutSine).InRealTime().After(0.55f);
    }

    private IEnumerator<Wait> Arrive(SceneObject? copy, int color, LevelGoal goal)
    {
        yield return Wait.RealSeconds(Seconds);
        board.Counters.ShowColor(color);
        board.ShowOrder(goal.OrderKind);
        int hit = board.Pass.hitCount++;
        if (hit < s_hits.Length)
            board.PlayClip(s_hits[hit]);
        if (copy.Live() is null)
            yield break;
        board.Hud.HitGoal(goal);
        Land(copy!);
    }

    /// <summary>The trail fades where it is while the candy is gone already.</summary>
    private void Land(SceneObject copy)
    {
        var pool = ParticleSpawner.ParticlePool;
        board.SpawnEffect("objective collect1", copy.Position);
        if (copy.Children.FirstOrDefault(static child => child.Get<PooledObject>() is not null) is { } trail)
        {
            trail.SetParent(ParticleSpawner.PartiplePoolRoot);
            pool.Despawn(trail, 0.1f);
        }
        pool.Despawn(copy);
    }
}
