using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.SmallYeti;
using Tundrelle.Game.Board.Elements.Snow;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Yeti;

/// <summary>
/// The second boss. He makes a snowball one move ahead and throws it to freeze a row, a column or both. In a small-yeti
/// level he has no health and throws only small yetis; the level is won when enough of them have fallen.
/// </summary>
public sealed class YetiElement : BossElement
{
    /// <summary>From the start of a throw until the snowball lands.</summary>
    public const float ThrowSeconds = 1.5f;

    private const float PrepareSeconds = 0.2f;
    private const float AimSeconds = 1;
    private const float StunnedSeconds = 1;
    private const float FreezeSeconds = 1;

    /// <summary>For each layer that melts off in a small-yeti level.</summary>
    private const int ThawScore = 150;

    private bool _isFirstAttackChecked;

    /// <summary>He scrapes a snowball together.</summary>
    public event Action<Snowball>? Preparing;

    /// <summary>He takes aim; a throw follows unless a heavy blow stops it.</summary>
    public event Action? Aiming;

    /// <summary>He throws a snowball at a cell.</summary>
    public event Action<Snowball, BlockManager>? Throwing;

    /// <summary>The snowball that he holds will not be thrown.</summary>
    public event Action? CalledOff;

    public event Action? Laughing;

    /// <summary>One of his small yetis has fallen; true when that has won the level.</summary>
    public event Action<bool>? Bereaved;

    public override Objective Objective => Objective.SecondBoss;

    public override BossLook Look => new("Parts/Hud/Bosses/Yeti", isSmallYetiMode ? "txtLittleYetiLvlStart" : "txtYetiHint4");

    public bool isSmallYetiMode { get; private set; }

    public override bool HasHealth => !isSmallYetiMode;

    /// <summary>The snowball that he holds.</summary>
    public Snowball? YetiAttackMode { get; private set; }

    public override long State => base.State * 8 + ((int?)YetiAttackMode + 1 ?? 0);

    protected override string RocketHitSound => "YetiRocketHitSound";

    protected override Boss Settings => Level.Bosses.Yeti;

    private Odds Attacks => field ??= new(Level.Bosses.Attacks);

    private SnowElement Snow => Board.Elements.Get<SnowElement>();

    private SmallYetiElement SmallYetis => Board.Elements.Get<SmallYetiElement>();

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives.Adding(Objective),
        Bosses = level.Bosses with { Yeti = AnySettings(chance, (int)Snowball.SmallYeti) },
    };

    public override void Begin()
    {
        isSmallYetiMode = Level.Bosses.SmallYetiMoves.Count > 0 && Level.Bosses.Attacks.Any(static attack => attack.Id == (int)Snowball.SmallYeti);
        base.Begin();
        Stunned += () => YetiAttackMode = null;
        // In such a level the first chance of the attack list is the number of small yetis to defeat.
        if (isSmallYetiMode && IsFighting)
            SmallYetis.AskFor(Math.Max(1, (int)Level.Bosses.Attacks[0].Percent));
    }

    public override void BeginMove()
    {
        base.BeginMove();
        if (Board.Forced.YetiFreezesRow && YetiAttackMode is null)
            Prepare(Snowball.Row);
    }

    /// <summary>When the schedule of a small-yeti level begins with move 1, he takes a turn before the player does.</summary>
    public IEnumerator<Wait>? TakeFirstTurn()
    {
        if (_isFirstAttackChecked || !isSmallYetiMode || Settings.AttackIntervals is not [1, ..] || !IsFighting || Board.Outcome.IsDecided)
            return null;
        _isFirstAttackChecked = true;
        return Turn();
    }

    /// <summary>The snow melts, then the small yetis jump, even if this move lost the level; in that case he drops his snowball to cheer.</summary>
    public IEnumerator<Wait> ThawAndJump()
    {
        if (Board.Outcome.gameOver)
            YetiAttackMode = null;
        if (!IsFighting || Board.Outcome.gameComplete)
            yield break;
        yield return Board.Start(Snow.checkForFreezedObject(isSmallYetiMode ? ThawScore : 0));
        if (isSmallYetiMode)
            yield return Board.Start(new SmallYetiJumps(Board).MoveSmallYeti());
    }

    /// <param name="isLast">It was the last one that the level asks for.</param>
    internal void LoseSmallYeti(bool isLast)
    {
        Bereaved?.Invoke(isLast);
        if (isLast)
            Defeat();
    }

    protected override void ShowHit(int color, Vector3 place) => Board.SpawnEffect($"yeti_hit_{color}", place);

    protected override IEnumerator<Wait> Turn() => Board.Forced.YetiFreezesRow ? FreezeRowForLesson() : CheckForYeti();

    /// <summary>Freezes a row, even when he is stunned, because the lesson's next steps are about it.</summary>
    private IEnumerator<Wait> FreezeRowForLesson()
    {
        yield return Wait.Seconds(AimSeconds);
        SitsOutTurn();
        YetiAttackMode = Snowball.Row;
        Throw();
    }

    private IEnumerator<Wait> CheckForYeti()
    {
        if (TookHeavyBlow || IsStunned)
        {
            yield return Wait.Seconds(StunnedSeconds);
            SitsOutTurn();
            // Only a worm lets a stunned yeti keep his snowball, and then he throws it.
            if (isWarmHit && !moleAttacked && YetiAttackMode is not null)
                Throw();
            yield break;
        }
        int move = Board.Counters.MovesMade;
        if (YetiAttackMode is null && Schedule.IsDue(move + 1))
        {
            Prepare(DrawBall());
            yield return Wait.Seconds(PrepareSeconds);
        }
        if (moleAttacked || !Schedule.IsDue(move))
            yield break;
        Aiming?.Invoke();
        yield return Wait.Seconds(AimSeconds);
        if (TookHeavyBlow)
            yield break;
        Throw();
        Schedule.Use(move);
    }

    private void Prepare(Snowball ball)
    {
        YetiAttackMode = ball;
        Preparing?.Invoke(ball);
    }

    private Snowball DrawBall()
        => isSmallYetiMode ? Snowball.SmallYeti : (Snowball)Attacks.DrawOrFirst(World.Rules, (int)Snowball.Cross, (int)Snowball.Column);

    /// <summary>Throws a snowball at a random target; without one the attack is lost. The other turns go on while it flies.</summary>
    private void Throw()
    {
        var ball = YetiAttackMode ?? DrawBall();
        (YetiAttackMode, moleAttacked) = (null, true);
        if (Board.Outcome.IsDecided || YetiTargets.SelectBlockForYetiAttack(Board, ball) is not [_, ..] targets)
            CalledOff?.Invoke();
        else
            Board.Pending.Run(ThrowAt(ball, World.Rules.Pick(targets)));
    }

    private IEnumerator<Wait> ThrowAt(Snowball ball, BlockManager target)
    {
        using var hold = Board.Work.HoldTimer();
        Throwing?.Invoke(ball, target);
        yield return Wait.Seconds(ThrowSeconds);
        Board.SpawnEffect("yeti-magic-blast-big", target._Block.Position with { Z = -5 });
        Board.PlayClip("SnowballHitOnBoardSound");
        yield return Board.Pending.RunWhenStill(Freeze(ball, target));
    }

    private IEnumerator<Wait> Freeze(Snowball ball, BlockManager cell)
    {
        if (Board.Outcome.gameComplete)
            yield break;
        Board.PlayClip("YetiFreezingBoardSound");
        if (ball is Snowball.Cross or Snowball.Row)
            Snow.FreezeRow(cell);
        if (ball is Snowball.Cross or Snowball.Column)
            Snow.FreezeColumn(cell);
        if (ball == Snowball.SmallYeti)
            SmallYetis.generateSmallYeti(cell);
        Board.PlayClip(MoleAudio._mole_generateHurdle);
        Laughing?.Invoke();
        yield return Wait.Seconds(FreezeSeconds);
        yield return Board.Start(Board.Settle());
    }
}
