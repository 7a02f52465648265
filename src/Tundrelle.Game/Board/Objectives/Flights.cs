using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Objectives;

/// <summary>
/// Copies of collected things fly to their goal in the HUD or to a collector. The copy is null in a headless world; the
/// arrival is timed by the rules, so it is the same with and without a window.
/// </summary>
public sealed class Flights(GamePlay board)
{
    public const float UsualSeconds = 0.8f;

    private const float Depth = ArcFlight.Depth;
    private const float BowHeight = 0.5f;
    private const float RunUp = 0.4f;

    /// <summary>The run-up of candies that come from behind a new special: they must not hide it.</summary>
    private const float FarRunUp = 1.3f;

    /// <summary>The part of a flight to a goal in which the copy grows; it shrinks in the rest.</summary>
    private const float Growing = 0.68f;

    private static readonly string[] s_hits =
    [
        GamePlaySounds.collectPunch1, GamePlaySounds.collectPunch2, GamePlaySounds.collectPunch3,
        GamePlaySounds.collectPunch4, GamePlaySounds.collectPunch5, GamePlaySounds.collectPunch6,
    ];

    /// <summary>Collected candies that are still flying to their order, by colour.</summary>
    private readonly int[] _flying = new int[Candy.Colors + 1];

    /// <summary>How many candies of an order are counted but still flying to it.</summary>
    public int On(LevelGoal goal) => goal.OrderKind >= 0 && OrderKind.IsColor(goal.OrderKind) ? _flying[goal.OrderKind + 1] : 0;

    /// <summary>A picture with a trail, over the board at a place.</summary>
    public SceneObject? Copy([NamesContent(ContentKind.Picture)] string picture, Vector3 place)
    {
        var copy = board.SpawnEffect("Candy_1", place with { Z = Depth });
        copy?.Get<Sprite>()!.PictureName = SeasonalTheme.OnBoard(picture);
        return copy;
    }

    /// <summary>An object made from a template, over the board at a place.</summary>
    public SceneObject? CopyOf([NamesContent(ContentKind.Template)] string template, Vector3 place)
    {
        if (board.World.IsHeadless)
            return null;
        var copy = board.World.Spawn(template, board.Object, place with { Z = Depth });
        copy.SetLayerBelow(Layers.Flights);
        return copy;
    }

    /// <summary>Flies in an arc to the icon of a goal, which reacts and updates its number.</summary>
    /// <param name="rule">Applied at the arrival; the end of the move waits for it.</param>
    public Routine ToGoal(SceneObject? copy, LevelGoal goal, float seconds = UsualSeconds, Action? rule = null)
    {
        if (copy is not null)
            Fly(copy, goal, seconds);
        var arrival = Arrive(copy, goal, seconds, rule, units: 0);
        return rule is null ? board.Start(arrival) : board.Pending.Run(arrival);
    }

    /// <summary>Flies a picture from a place to a goal, unless that is met or the level lacks it.</summary>
    public void ToOpenGoal([NamesContent(ContentKind.Picture)] string picture, Vector3 place, LevelGoal goal, float seconds = UsualSeconds)
    {
        if (board.Goals.IsOpen(goal))
            ToGoal(Copy(picture, place), goal, seconds);
    }

    /// <summary>Flies to a place in the world, shrinks on the way and vanishes.</summary>
    /// <param name="bend">How far the path curves to the left, in units of the world.</param>
    /// <param name="shown">Runs at the arrival. Nothing waits for it, so it applies no rule.</param>
    public void To(SceneObject? copy, Vector3 target, float seconds, float bend = 0, Action? shown = null)
    {
        if (copy is null)
            return;
        var (start, end) = (copy.Position, target with { Z = copy.Position.Z });
        var aside = start == end ? Vector3.Zero : bend * Vector3.Normalize(new Vector3(start.Y - end.Y, end.X - start.X, 0));
        copy.ScaleTo(copy.LocalScale * 0.7f, seconds).Ease(Ease.InQuad).Only(Axes.XY);
        copy.MoveAlong(seconds, (start + end) / 2 + aside, end).Ease(Ease.InOutSine);
        board.Start(Land(copy, seconds, shown));
    }

    /// <summary>Flies in an arc after something that may move, shrinks on the way and vanishes.</summary>
    /// <param name="target">Its place now; null once it is gone.</param>
    /// <param name="shown">Runs at the arrival. Nothing waits for it, so it applies no rule.</param>
    public void Follow(SceneObject? copy, Func<Vector3?> target, float seconds, Action? shown = null)
    {
        if (copy is not null)
            board.Start(Chase(copy, target, seconds, shown));
    }

    /// <summary>The first six arrivals of a cascade step are heard, each a little higher.</summary>
    public void PlayHit()
    {
        int hit = board.Pass.hitCount++;
        if (hit < s_hits.Length)
            board.PlayClip(s_hits[hit]);
    }

    /// <summary>A removed candy of an ordered colour. It counts at once; the shown number follows when it arrives.</summary>
    internal void Collect(Candy candy)
    {
        Cheer();
        var goal = LevelGoal.Order(candy.Color - 1);
        var copy = board.World.IsHeadless ? null : LiftOff(candy, goal);
        board.Motion.Leave(candy);
        int units = candy.Units ?? 0;
        _flying[candy.Color] += units;
        board.Start(Arrive(copy, goal, UsualSeconds, rule: null, units));
    }

    /// <summary>Sends off a copy of the candy, from behind the new special if it has run into one.</summary>
    private SceneObject? LiftOff(Candy candy, LevelGoal goal)
    {
        var special = board.Pass.Gathered.GetValueOrDefault(candy);
        if (Copy($"Candy_{candy.Color}_Collect", special?._Block.Position ?? candy.Object.Position) is not { } copy)
            return null;
        ParticleSpawner.ParticlePool.Spawn("ice cold smoke-green", copy, copy.Position);
        copy.SetLayerBelow(Layers.Flights);
        // The slice of orange flies as it lies, the others turn on their way.
        if (candy.Color != 2)
            copy.TurnTo(-90, 0.55f).Ease(Ease.InOutSine).InRealTime();
        copy.TurnTo(0, 0.3f).Ease(Ease.InOutSine).InRealTime().After(0.55f);
        if (special is not null)
            Hide(copy);
        Fly(copy, goal, UsualSeconds, special is null ? RunUp : FarRunUp);
        return copy;
    }

    /// <summary>Keeps the copy behind the candies of the board until it has come out.</summary>
    private void Hide(SceneObject copy)
    {
        const float seconds = 0.18f;
        var sprite = copy.Get<Sprite>()!;
        int order = sprite.SortingOrder;
        (copy.Layer, sprite.SortingOrder) = (Layers.Board, Candy.SortingOrder - 1);
        board.Later(seconds, () => (copy.Layer, sprite.SortingOrder) = (Layers.Flights, order));
    }

    /// <summary>The run-up leads upwards and to the middle of the board, so that nothing leaves the screen.</summary>
    private void Fly(SceneObject copy, LevelGoal goal, float seconds, float runUp = RunUp)
    {
        board.Hud.AwaitAtGoals(seconds);
        var target = board.Hud.PlaceOfGoal(goal) with { Z = Depth };
        var size = copy.LocalScale;
        float inwards = Math.Clamp(board.Middle.X - copy.Position.X, -RunUp, RunUp);
        copy.MoveAlong(seconds, copy.Position + new Vector3(inwards, runUp, 0), target + new Vector3(0, 0.12f, 0)).Ease(Ease.OutSine).InRealTime();
        copy.ScaleTo(size * 1.3f, seconds * Growing).Only(Axes.XY).InRealTime();
        copy.ScaleTo(size * 0.65f, seconds * (1 - Growing)).Only(Axes.XY).InRealTime().After(seconds * Growing);
    }

    private static IEnumerator<Wait> Land(SceneObject copy, float seconds, Action? shown)
    {
        try
        {
            yield return Wait.Seconds(seconds);
        }
        finally
        {
            Drop(copy);
        }
        shown?.Invoke();
    }

    private static IEnumerator<Wait> Chase(SceneObject copy, Func<Vector3?> target, float seconds, Action? shown)
    {
        var (start, end, size) = (copy.Position, copy.Position, copy.LocalScale);
        try
        {
            for (float time = 0; time < seconds && !copy.IsDestroyed; time += copy.World.Delta)
            {
                end = (target() ?? end) with { Z = start.Z };
                float part = time / seconds;
                float bow = MathF.Sin(part * MathF.PI);
                copy.Position = Vector3.Lerp(start, end, part * part) + Vector3.UnitY * (bow * BowHeight);
                copy.LocalScale = size * (1 + bow / 5 - part / 2);
                yield return Wait.NextFrame;
            }
        }
        finally
        {
            Drop(copy);
        }
        shown?.Invoke();
    }

    /// <summary>Ends a flight, even one that outlasts the level. The copy goes at once; its smoke fades where it is.</summary>
    private static void Drop(SceneObject? given)
    {
        if (given.Live() is not { } copy)
            return;
        var pool = ParticleSpawner.ParticlePool;
        if (copy.Children.FirstOrDefault(static child => child.Get<PooledObject>() is not null) is { } trail)
        {
            trail.SetParent(ParticleSpawner.PartiplePoolRoot);
            pool.Despawn(trail, 0.1f);
        }
        if (copy.Get<PooledObject>() is null)
            copy.Destroy();
        else
            pool.Despawn(copy);
    }

    /// <summary>At most once in a move, and not in every one.</summary>
    private void Cheer()
    {
        if (board.Turn.isJumpDone || board.Counters.match3Counts % 4 != 0)
            return;
        board.Turn.isJumpDone = true;
        board.Hud.PlayGirl("Girl_Happy");
    }

    private IEnumerator<Wait> Arrive(SceneObject? copy, LevelGoal goal, float seconds, Action? rule, int units)
    {
        try
        {
            yield return Wait.RealSeconds(seconds);
            rule?.Invoke();
            if (units > 0)
                _flying[goal.OrderKind + 1] -= units;
            if (goal.OrderKind >= 0 && OrderKind.IsColor(goal.OrderKind))
                board.Counters.ShowColor(goal.OrderKind + 1);
            board.Goals.Show(goal);
            PlayHit();
            if (copy.Live() is not { } landed)
                yield break;
            board.Hud.HitGoal(goal);
            board.SpawnEffect("objective collect1", landed.Position);
        }
        finally
        {
            Drop(copy);
        }
    }
}
