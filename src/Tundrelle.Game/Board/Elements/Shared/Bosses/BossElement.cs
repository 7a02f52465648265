using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>
/// What the bosses share: health, the colours that hurt them, the stun and the attack schedule. The HUD only listens to
/// the events, so a fight goes the same way without one.
/// </summary>
public abstract partial class BossElement : Element, IRocketTarget
{
    /// <summary>Lets the last blows land before the last move is judged.</summary>
    private const float LastMoveSeconds = 2;

    /// <summary>The boss of a board, or null. Of two, only the first fights.</summary>
    public static BossElement? Of(GamePlay board) => (BossElement?)board.Elements.Boss;

    public abstract Objective Objective { get; }

    public abstract BossLook Look { get; }

    /// <summary>Without health there is no health bar, and neither candies nor rockets fly at the boss.</summary>
    public virtual bool HasHealth => true;

    public bool IsFighting => Board.Rules.IsOpen(Objective) && Of(Board) == this;

    /// <summary>The candy colours that hurt it; none once it is defeated.</summary>
    public List<int> ColorToDisplayForBoss { get; } = [];

    public AttackSchedule Schedule { get; private set; } = null!;

    /// <summary>It has thrown in this end-of-move sequence.</summary>
    public bool moleAttacked { get; protected set; }

    public override long State => (long)Math.Round(Health * 1000) << 32 ^ Schedule.State << 1 ^ (IsStunned ? 1L : 0);

    /// <summary>Its part of the level file.</summary>
    protected abstract Boss Settings { get; }

    public override bool IsIn(LevelDocument level) => level.Objectives.Has(Objective);

    public override void Begin()
    {
        Schedule = new AttackSchedule(Settings.AttackIntervals);
        bossHealthCount = Math.Max(1, Settings.Health ?? 1);
        if (!IsFighting)
            return;
        ColorToDisplayForBoss.AddRange(Level.Bosses.Colors.Select(static color => color.Id));
        if (!HasHealth)
            return;
        foreach (int color in ColorToDisplayForBoss)
            Board.Goals.AddSlot(Objective, $"Candy_{color}");
    }

    public override void BeginMove()
    {
        (TotalReducedMoleHealth, TotalAddedMoleHealth) = (0, 0);
        (isWarmHit, _hasFlinched) = (false, false);
    }

    public override void BeginTurn() => moleAttacked = false;

    /// <summary>A badge raises what such a candy scores, not what it hurts.</summary>
    public override bool Wants(int color) => ColorToDisplayForBoss.Contains(color);

    public override bool Attracts(int color) => HasHealth && Wants(color);

    /// <summary>Lets the last blows land before the last move is judged.</summary>
    public IEnumerator<Wait> AwaitLastBlows()
    {
        if (IsFighting)
            yield return Wait.Seconds(LastMoveSeconds);
    }

    /// <summary>Lets the boss act after a counted move. In a lost level it only recovers.</summary>
    public IEnumerator<Wait>? TakeTurn()
    {
        if (Board.Outcome.gameOver)
            Recover();
        return IsFighting && !Board.Outcome.IsDecided ? Turn() : null;
    }

    /// <summary>Names the colours that hurt the boss, for a colour bomb that a power sets off.</summary>
    public void WishColors(List<int> wishes)
    {
        if (wishes.Count == 0)
            wishes.AddRange(ColorToDisplayForBoss);
    }

    /// <summary>The boss's turn after a counted move, while the level goes on.</summary>
    protected abstract IEnumerator<Wait> Turn();

    /// <summary>Random settings for a soak run.</summary>
    /// <param name="lastAttack">The highest attack kind of this boss.</param>
    protected static Boss AnySettings(Chance chance, int lastAttack) => new()
    {
        AttackIntervals = chance.Coin() ? [chance.Range(1, 4)] : [chance.Range(1, 4), chance.Range(4, 8), chance.Range(1, 5)],
        Health = chance.Range(10, 900),
        Attacks = chance.Coin() ? [] : [new(chance.Range(0, lastAttack + 1), 40), new(chance.Range(0, lastAttack + 1), WeightedId.Unset)],
        Colors = [new(chance.Range(1, 3), 2), new(chance.Range(3, 8), 2)],
    };
}
