using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Powers;

/// <summary>
/// The powers of one level. A press takes a power from the stock and arms it, a second press gives it back, and a tap on
/// the board sets it off. One is in use at a time, and none costs a move.
/// </summary>
public sealed partial class PlayerPowers(GamePlay board)
{
    /// <summary>Seconds for which a press closes the input gate.</summary>
    private const float PressPause = 0.5f;

    private const int RocketDamage = 8;

    private readonly AimedPower[] _common = [new PlusOnePower(board), new HammerPower(board), new SwapPower(board), new BombPower(board)];
    private readonly TargetEffects _targets = new(board);

    /// <summary>The armed power was taken from the stock, and not lent by a lesson.</summary>
    private bool _isPaid;

    /// <summary>A power was armed; the argument is its id.</summary>
    public event Action<int>? AimBegan;

    /// <summary>The armed power was set off, disarmed or given up.</summary>
    public event Action? AimEnded;

    /// <summary>The power that waits for a tap on the board.</summary>
    public AimedPower? Armed { get; private set; }

    /// <summary>The power that the running lesson teaches; null when it teaches none.</summary>
    public PowerLesson? Lesson { get; set; }

    /// <summary>The aimed power with this id; null when there is none, or when the element that it works on is not in the level.</summary>
    public AimedPower? Find(int powerId)
        => _common.Concat(board.Elements.Present.Select(static element => element.OwnPower)).FirstOrDefault(power => power?.Id == powerId);

    /// <summary>Handles the press of a power's button: arms, disarms, fires the rocket, or asks for a purchase.</summary>
    public void Press(int powerId)
    {
        if (powerId == PowerId.Rocket)
        {
            FireRocket();
            return;
        }
        if (Armed?.Id == powerId)
            Disarm();
        else if (Find(powerId) is not { IsAvailable: true } power)
            return;
        else if (Lesson is { Stage: PowerLessonStage.AwaitsPress } lesson && lesson.PowerId == powerId)
            ArmForHelp(power, lesson);
        else if (TakeFromStock(powerId))
            Arm(power, isPaid: true);
    }

    /// <summary>Disarms the power because the level ends or the game closes. It goes back to the stock if a second press would have returned it.</summary>
    internal void PutAway()
    {
        if (Armed is not { } power)
            return;
        if (_isPaid && !power.IsCommitted)
            UserProfile.instance?.AddPowers(power.Id, 1, PowerSetOperation.PowerUsed);
        UserProfile.instance?.ArmedPower = 0;
        power.Abandon();
        board.Turn.PowerMultiplier = 1;
        EndAim();
    }

    /// <summary>Disarms the power that a lesson has lent, because the lesson ends early.</summary>
    internal void TakeBackLoan()
    {
        if (Armed is null || _isPaid)
            return;
        PutAway();
        PlayState.isPowerInUse = false;
    }

    private void FireRocket()
    {
        if (!board.Rules.IsOpen(Objective.FirstBoss) || !TakeFromStock(PowerId.Rocket))
            return;
        InputController.instance.DisableInputForDelay(PressPause);
        if (board.Elements.Boss is not { } boss)
            return;
        board.SpawnEffect("mole_hit", boss.Target);
        boss.reduceMoleHealth(RocketDamage);
    }

    /// <summary>Takes one if a power may be used now. With none left it asks for a purchase instead.</summary>
    private bool TakeFromStock(int powerId)
    {
        if (PlayState.isPowerInUse || !InputController.canInput || UserProfile.instance is not { } profile)
            return false;
        int stock = profile.GetPowerCount(powerId);
        if (stock < 1)
        {
            InputController.instance.DisableInputForDelay(PressPause);
            LevelEvents.Current.OnPowerWanted(powerId);
            return false;
        }
        if (!PlayersTurn.IsNow)
            return false;
        profile.SetPowerCount(powerId, stock - 1, PowerSetOperation.PowerUsed, isPowerUsed: true);
        return true;
    }

    private void ArmForHelp(AimedPower power, PowerLesson lesson)
    {
        if (!PlayersTurn.IsNowDespite(Hindrance.InputGate | Hindrance.Help) || !power.CanBeTaught)
            return;
        Arm(power, isPaid: false);
        UpdatePowersUsed();
        lesson.Stage = PowerLessonStage.AwaitsTap;
        board.Lesson?.Notice(LessonCue.PowerArmed);
    }

    /// <summary>Counts a use that the profile does not see, because a lesson lent the power.</summary>
    private void UpdatePowersUsed()
    {
        board.World.Preferences.AddInt(StoredKeys.TotalPowersUsed);
        UserProfile.ReportShare(UserProperty.ACC_PowerPerLevelP, StoredKeys.TotalPowersUsed, StoredKeys.TotalCompletedLevelsForPowers);
        UserProfile.CallTestToast(StoredKeys.TotalPowersUsed, ("PowerPerLevelPercent", StoredKeys.TotalPowersUsed, StoredKeys.TotalCompletedLevelsForPowers));
    }

    private void Arm(AimedPower power, bool isPaid)
    {
        InputController.instance.DisableInputForDelay(PressPause);
        (Armed, _isPaid) = (power, isPaid);
        UserProfile.instance?.ArmedPower = isPaid ? power.Id : 0;
        BeginAim(power);
    }

    /// <summary>Gives the armed power back at a second press. A lent one stays armed: its lesson has hidden the bar and goes on only when it is used.</summary>
    private void Disarm()
    {
        if (!InputController.canInput || Armed!.IsCommitted || !_isPaid)
            return;
        PutAway();
        PlayState.isPowerInUse = false;
        InputController.instance.DisableInputForDelay(PressPause);
        MatchIndicator.instance?.StartHint();
    }

    private void BeginAim(AimedPower power)
    {
        PlayState.isPowerInUse = true;
        MatchIndicator.instance?.StopHint();
        _targets.Begin(power);
        AimBegan?.Invoke(power.Id);
    }

    private void EndAim()
    {
        Armed = null;
        _targets.End();
        AimEnded?.Invoke();
    }
}
