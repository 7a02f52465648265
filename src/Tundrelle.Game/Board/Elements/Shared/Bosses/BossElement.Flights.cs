using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Objectives;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Elements.Shared.Bosses;

/// <summary>What flies at the boss: candies of its colours, and the rockets of the player's powers.</summary>
public abstract partial class BossElement
{
    private const int CandyPoints = 2;
    private const int CandyScore = 5;
    private const double PowerRocketDamage = 8;

    private static readonly string[] s_punches =
    [
        MoleAudio._mole_Punch_1, MoleAudio._mole_Punch_2, MoleAudio._mole_Punch_3,
        MoleAudio._mole_Punch_4, MoleAudio._mole_Punch_5, MoleAudio._mole_Punch_6,
    ];

    private string? _lastPunch;

    /// <summary>Marks the boss's belly; set by the HUD.</summary>
    public SceneObject? Body { get => field.Live(); set; }

    /// <summary>Where flights end: at the belly, or at the upper edge of the view on a board without a HUD.</summary>
    public Vector3 Target => (Body?.Position ?? new Vector3(0, World.View.HalfHeight, 0)) with { Z = ArcFlight.Depth };

    /// <summary>Takes a collected candy as a blow. A plain one costs the same whatever its badge says; a doughnut costs its count.</summary>
    public override void Catch(BlockManager cell, Candy candy)
    {
        double damage = (candy.IsPlain ? CandyPoints : candy.Count) * FullHealth / bossHealthCount;
        TotalReducedMoleHealth += damage;
        Board.AddScore((candy.Count + (candy.IsPlain ? 1 : 0)) * CandyScore);
        if (!World.IsHeadless)
            ShowFlight(candy);
        reduceMoleHealth(damage, Flights.UsualSeconds);
    }

    /// <summary>
    /// Fires one rocket from below the board, for a power, a booster or a combo. It closes the input gate and starts an
    /// end-of-move sequence that counts no move. Ends when the rocket has hit.
    /// </summary>
    public IEnumerator<Wait> OnRocketPopPower()
    {
        if (!IsFighting || Board.Outcome.IsDecided)
            yield break;
        // A rocket can follow a move that freed a worm. A boss that still counted as healed would show neither the hit nor the stun.
        (isWarmHit, TotalAddedMoleHealth) = (false, 0);
        InputController.instance.DisableInput();
        yield return Board.Pending.Run(FirePowerRocket());
        Board.Start(Board.afterMove(countMove: false, affected: true));
    }

    /// <summary>Shows the burst of a candy of this colour on the boss.</summary>
    protected abstract void ShowHit(int color, Vector3 place);

    private IEnumerator<Wait> FirePowerRocket()
    {
        var start = new Vector3(Board.Object.Position.X + 1.5f, -World.View.HalfHeight - 1, 0);
        yield return Board.Start(new FlyingRocket(Board, isBig: true, start, angle: 0).FlyAt(this));
        TotalReducedMoleHealth += PowerRocketDamage;
        reduceMoleHealth(PowerRocketDamage, isFromPower: true);
    }

    private void ShowFlight(Candy candy)
    {
        int color = candy.Color;
        var copy = Board.Flights.Copy($"Candy_{color}_Collect", candy.Object.Position);
        Board.Motion.Leave(candy);
        var target = Target + new Vector3(World.Looks.Range(-0.3f, 0.3f), World.Looks.Range(-0.12f, 0.08f), 0);
        copy?.TurnTo(World.Looks.Range(-170f, 170f), Flights.UsualSeconds).Ease(Ease.InQuad);
        Board.Flights.To(copy, target, Flights.UsualSeconds, World.Looks.Range(0.3f, 1.1f), () =>
        {
            _lastPunch = World.Looks.Pick([.. s_punches.Where(punch => punch != _lastPunch)]);
            Board.PlayClip(_lastPunch);
            if (!isWarmHit)
                ShowHit(color, target);
        });
    }
}
