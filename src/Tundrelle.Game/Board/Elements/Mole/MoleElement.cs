using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Shared.Hazards;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Elements.Mole;

/// <summary>The first boss. It charges one move ahead, then throws magic that turns one cell into a hazard.</summary>
public sealed class MoleElement : BossElement
{
    private const int LastAttack = 29;
    private const int DoubleWalnut = 3;
    private const int DoubleJelly = 16;
    private const int LastJelly = 19;

    private const float AimSeconds = 1;
    private const float AnswerSeconds = 0.6f;
    private const float SwingSeconds = 0.2f;
    private const float FlightSeconds = 1.5f;

    /// <summary>How far each ball curves out.</summary>
    private static readonly Vector2[] s_bows = [new(-1.5f, 0.9f), new(0, 1.9f), new(1.5f, 0.9f)];

    /// <summary>An attack is due in this move or the next.</summary>
    public event Action? Charging;

    public event Action? Throwing;

    /// <summary>The attack that it has charged for does not come.</summary>
    public event Action? CalledOff;

    /// <summary>An attack has landed, and the mole is pleased.</summary>
    public event Action? Laughing;

    public override Objective Objective => Objective.FirstBoss;

    public override BossLook Look => new("Parts/Hud/Bosses/Mole", "txt_levelObj_4");

    /// <summary>Where its magic gathers; set by the HUD.</summary>
    public SceneObject? Paw { get => field.Live(); set; }

    protected override Boss Settings => Level.Bosses.Mole;

    private Odds Attacks => field ??= new(Level.Bosses.Attacks);

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives.Adding(Objective),
        Bosses = level.Bosses with { Mole = AnySettings(chance, LastAttack) },
    };

    /// <summary>A healed mole throws at once, even when it is stunned or the move does not count.</summary>
    public IEnumerator<Wait> AnswerHeal()
    {
        if (TotalAddedMoleHealth <= 0 || !isWarmHit || Board.Outcome.IsDecided)
            yield break;
        yield return Wait.Seconds(AnswerSeconds);
        TotalAddedMoleHealth = 0;
        Throw();
    }

    /// <summary>Draws an attack and applies it. A cell over a rocket always gets its jelly back, and no other cell gets any.</summary>
    public IEnumerator<Wait> bossAttacksAsPerPro(BlockManager b)
    {
        int kind = Attacks.DrawOrFirst(World.Rules, 0, LastAttack);
        if (MoleTargets.IsOverRocket(Board, b))
            kind = DoubleJelly;
        else if (kind is >= DoubleJelly and <= LastJelly)
            kind = DoubleWalnut;
        if (!isWarmHit)
            Laughing?.Invoke();
        HazardTable.Apply(Board, b, kind, HazardSource.Mole);
        Board.PlayClip(MoleAudio._mole_generateHurdle, 0.1f);
        yield return Wait.Seconds(0.6f);
    }

    protected override void ShowHit(int color, Vector3 place) => Board.SpawnEffect($"mole_hit_{color}", place);

    protected override IEnumerator<Wait> Turn() => CheckForMole();

    private IEnumerator<Wait> CheckForMole()
    {
        int move = Board.Counters.MovesMade;
        bool isActive = !SitsOutTurn();
        bool followsSchedule = isActive && Board.Counters.moveCount > 0;
        if (!moleAttacked && (isWarmHit || followsSchedule && Schedule.IsDue(move)))
        {
            if (isActive)
                Charging?.Invoke();
            yield return Wait.Seconds(AimSeconds);
            if (isActive && TookHeavyBlow)
            {
                CalledOff?.Invoke();
                yield break;
            }
            Throw();
            if (isActive)
                Schedule.Use(move);
        }
        if (followsSchedule && Schedule.IsDue(move + 1))
            Charging?.Invoke();
    }

    /// <summary>Throws magic at a random cell. The other turns go on while it flies.</summary>
    private void Throw()
    {
        moleAttacked = true;
        if (Board.Outcome.IsDecided || MoleTargets.selectRandomBlock(Board) is not [_, ..] targets)
            CalledOff?.Invoke();
        else
            Board.Pending.Run(ThrowAt(World.Rules.Pick(targets)));
    }

    private IEnumerator<Wait> ThrowAt(BlockManager target)
    {
        using var hold = Board.Work.HoldTimer();
        Throwing?.Invoke();
        yield return Wait.Seconds(SwingSeconds);
        ShowBalls(target);
        yield return Wait.Seconds(FlightSeconds);
        Board.SpawnEffect("mole-magic-blast", target._Block.Position with { Z = ArcFlight.Depth });
        yield return Board.Pending.RunWhenStill(Strike(target));
    }

    /// <summary>Turns the cell into a hazard. Another turn may have covered it during the flight; the attack is then lost.</summary>
    private IEnumerator<Wait> Strike(BlockManager target)
    {
        if (!MoleTargets.MayHit(Board, target))
            yield break;
        yield return Board.Start(bossAttacksAsPerPro(target));
        yield return Board.Start(Board.Settle());
    }

    private void ShowBalls(BlockManager target)
    {
        if (World.IsHeadless)
            return;
        var start = (Paw?.Position ?? Target) with { Z = ArcFlight.Depth };
        Board.SpawnEffect("mole-magic-attack_End", start);
        Board.SpawnEffect("mole-magic-target", target.Front);
        foreach (var bow in s_bows)
        {
            var ball = Board.SpawnEffect("mole-magic-balls", start)!;
            ball.FlyTo(target._Block.Position with { Z = ArcFlight.Depth }, bow, FlightSeconds).Ease(Ease.InOutSine);
            ParticleSpawner.ParticlePool.Despawn(ball, FlightSeconds);
        }
    }
}
