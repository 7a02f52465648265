using Tundrelle.Engine.Binding;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>Damage, healing, the stun and the defeat. All amounts are percent of the full health.</summary>
public abstract partial class BossElement
{
    public const double FullHealth = 100;

    /// <summary>From the defeat until the boss has hit the ground.</summary>
    public const float FallSeconds = 2.71f;

    /// <summary>This much damage in a move stuns the boss.</summary>
    private const double HeavyBlow = 8;

    /// <summary>Shares such as a third do not add up exactly.</summary>
    private const double Tolerance = 1e-6;

    private const int PowerScore = 2000;
    private const int DefeatScore = 5000;

    private bool _hasFlinched;

    /// <summary>A blow has lowered <see cref="Health"/>.</summary>
    public event Action? Damaged;

    /// <summary>The boss shows the blow; true for the first one of a move.</summary>
    public event Action<bool>? Flinched;

    /// <summary>A rocket bursts on the boss; the blow follows in the same step.</summary>
    public event Action? Blasted;

    public event Action? Stunned;

    public event Action? Woke;

    /// <summary>A worm has reached the boss; <see cref="Healed"/> follows.</summary>
    public event Action? Fed;

    public event Action? Healed;

    public event Action? Defeated;

    public double Health { get; private set; } = FullHealth;

    /// <summary>The full health in points; a candy costs two.</summary>
    public int bossHealthCount { get; private set; }

    /// <summary>The damage of this move, counted when it is launched.</summary>
    public double TotalReducedMoleHealth { get; set; }

    /// <summary>The healing of this move that the boss has not answered yet.</summary>
    public double TotalAddedMoleHealth { get; set; }

    /// <summary>A worm has healed it in this move.</summary>
    public bool isWarmHit { get; private set; }

    public bool IsStunned { get; private set; }

    protected bool TookHeavyBlow => TotalReducedMoleHealth >= HeavyBlow - Tolerance;

    /// <summary>A rocket bursts on the boss, who cries out.</summary>
    [NamesContent(ContentKind.Sound)]
    protected virtual string RocketHitSound => MoleAudio._mole_RocketHitmole;

    private bool IsVulnerable => HasHealth && IsFighting;

    /// <summary>Whole percent; a boss that lives never shows 0.</summary>
    public static int PercentOf(double health) => health is > 0 and < 1 ? 1 : (int)Math.Round(health);

    public override string? DescribeRemains(LevelGoal goal) => goal == Objective && IsVulnerable ? $"{PercentOf(Health)}%" : null;

    /// <summary>Strikes one blow. Callers whose blows count towards the stun add to <see cref="TotalReducedMoleHealth"/> themselves.</summary>
    /// <param name="delay">The flight time of a candy; 0 for a rocket, which has arrived.</param>
    /// <param name="isFromPower">The blow scores.</param>
    public void reduceMoleHealth(double helathCountToReduce, float delay = 0, bool isFromPower = false)
    {
        if (!IsVulnerable)
            return;
        if (delay > 0)
        {
            Board.Pending.After(delay, () => Land(helathCountToReduce, isFromPower));
            return;
        }
        Board.PlayClip(RocketHitSound);
        Land(helathCountToReduce, isFromPower);
    }

    /// <summary>Shows a rocket that bursts on the boss.</summary>
    internal void ShowBlast()
    {
        Board.SpawnEffect("mole_hit", Target);
        if (IsVulnerable)
            Blasted?.Invoke();
    }

    /// <summary>Heals the boss: a worm has reached it.</summary>
    public IEnumerator<Wait> IncreaseMoleHealth(double helathCountToAdd)
    {
        isWarmHit = true;
        if (!IsVulnerable)
            yield break;
        Fed?.Invoke();
        Board.PlayClip(MoleAudio._mole_WormPowerGreen);
        Board.PlayClip(MoleAudio._mole_WormPowerRed, 0.2f);
        yield return Wait.Seconds(1.2f);
        if (!IsVulnerable)
            yield break;
        Health = Math.Min(FullHealth, Health + helathCountToAdd);
        Healed?.Invoke();
        yield return Wait.Seconds(1.2f);
    }

    /// <summary>Wins the level, whatever else it asks for. A boss with health falls off its stage first.</summary>
    protected void Defeat()
    {
        ColorToDisplayForBoss.Clear();
        IsStunned = false;
        Board.Goals.Meet(Objective);
        InputController.instance.DisableInput();
        Board.Win();
        if (HasHealth)
        {
            Board.AddScore(DefeatScore);
            Board.Pending.Run(Fall());
        }
        if (!Board.IsEndingMove)
            Board.Start(Board.afterMove(countMove: false, affected: true));
    }

    /// <summary>Call once in each turn. A heavy blow costs the boss this turn and the next, in which it wakes.</summary>
    /// <returns>True when it sits out this turn.</returns>
    protected bool SitsOutTurn()
    {
        if (TookHeavyBlow)
        {
            IsStunned = true;
            return true;
        }
        bool wasStunned = IsStunned;
        EndStun();
        return wasStunned;
    }

    /// <summary>
    /// A lost level ends the stun, even for a player who then plays on. Blows that land only after the boss's last turn do not
    /// bring it back.
    /// </summary>
    private void Recover()
    {
        TotalReducedMoleHealth = 0;
        EndStun();
    }

    private void EndStun()
    {
        if (!IsStunned)
            return;
        IsStunned = false;
        Woke?.Invoke();
    }

    private void Land(double damage, bool isFromPower)
    {
        if (!IsVulnerable)
            return;
        if (_hasFlinched || !isWarmHit)
        {
            Flinched?.Invoke(!_hasFlinched);
            _hasFlinched = true;
        }
        if (isFromPower)
            Board.AddScore(PowerScore);
        Health = Health - damage > Tolerance ? Health - damage : 0;
        Damaged?.Invoke();
        if (Health == 0)
        {
            Defeat();
        }
        else if (Board.Outcome.gameOver)
        {
            Recover();
        }
        else if (TookHeavyBlow || IsStunned)
        {
            IsStunned = true;
            if (!isWarmHit)
                Stunned?.Invoke();
        }
    }

    private IEnumerator<Wait> Fall()
    {
        Defeated?.Invoke();
        yield return Wait.Seconds(FallSeconds);
    }
}
