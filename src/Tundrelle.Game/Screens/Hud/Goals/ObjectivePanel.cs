using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>
/// The HUD's goal counters. Each goal gets a slot, the target score the last one, and the row shrinks to hold them all. The
/// slots stay hidden until the icons have flown in.
/// </summary>
public sealed class ObjectivePanel : Component
{
    private const float HopDelay = 0.35f;
    private const float HopGap = 0.16f;

    private readonly List<ObjectiveSlot> _goals = [];
    private int _targetScore;

    /// <summary>The slots in use, in display order.</summary>
    public IReadOnlyList<ObjectiveSlot> Goals => _goals;

    /// <summary>Holds the slots side by side.</summary>
    public SceneObject? Row { get => field.Live(); set; }

    /// <summary>The wider slot for a level with one counted goal.</summary>
    public SceneObject? SoleSlot { get => field.Live(); set; }

    public BossSign? BossSign { get => field.Live(); set; }

    protected override void OnEnable()
    {
        var hud = GamePlayUI.instance;
        hud.LevelRead += Fill;
        hud.GoalCounted += Count;
        hud.GoalTicked += Tick;
        hud.ScoreShown += CountScore;
        Clear();
    }

    protected override void OnDisable()
    {
        var hud = GamePlayUI.instance;
        hud.LevelRead -= Fill;
        hud.GoalCounted -= Count;
        hud.GoalTicked -= Tick;
        hud.ScoreShown -= CountScore;
    }

    /// <summary>Shows the pictures and numbers of all goals.</summary>
    public void Reveal()
    {
        foreach (var slot in _goals)
            slot.Reveal(shows: true);
        BossSign?.ComeOut();
    }

    /// <summary>The ticks hop one after another, each a little higher up the scale; then confetti bursts from the panel.</summary>
    public IEnumerator<Wait> Celebrate()
    {
        yield return Wait.Seconds(HopDelay);
        BossSign?.Hop();
        foreach (var slot in _goals)
        {
            slot.Hop();
            yield return Wait.Seconds(HopGap);
        }
        yield return Wait.Seconds(ObjectiveSlot.HopSeconds - HopGap);
        Object.PunchScale(new Vector3(0.12f, 0.12f, 0), 0.5f, vibrations: 6);
        // Behind the panel and the girl, but in front of the land and the board.
        ParticleSpawner.ParticlePool.Spawn("goals_confetti", Object.Parent, Object.Position)?.MoveToBack();
        Object.PlaySound(GamePlaySounds.goalsConfetti);
    }

    private void Fill(GamePlay board)
    {
        Clear();
        int count = board.Goals.Listed.Count() + (board.Goals.NeedsScore ? 1 : 0);
        foreach (var (goal, picture, left) in board.Goals.Listed)
            Claim(count == 1 && left > 0 ? SoleSlot : FreeSlot(), goal, picture, left);
        _targetScore = board.Rules.targetScore;
        if (board.Goals.NeedsScore)
            Claim(count == 1 ? SoleSlot : FreeSlot(), Objective.Score, "objScore", _targetScore);
        var weapon = _goals.Find(static slot => slot.HitsBoss);
        BossSign?.Show(weapon?.Goal.Objective);
        if (weapon is not null && BossSign is { } sign)
            GamePlayUI.instance.GoalIcons[weapon.Goal] = sign.Object;
    }

    private SceneObject? FreeSlot()
        => Row is { } row ? row.Children.FirstOrDefault(static slot => !slot.Active) ?? World.Spawn("Parts/Hud/Objective", row) : null;

    private void Claim(SceneObject? place, LevelGoal goal, string picture, int count)
    {
        if (place?.Get<ObjectiveSlot>() is not { } slot)
            return;
        slot.Object.Active = true;
        slot.Show(goal, picture, count);
        slot.Reveal(shows: false);
        _goals.Add(slot);
        GamePlayUI.instance.GoalIcons[goal] = slot.Icon!.Object;
    }

    private void Clear()
    {
        foreach (var slot in _goals)
            slot.Object.Active = false;
        _goals.Clear();
        GamePlayUI.instance.GoalIcons.Clear();
    }

    private void Count(LevelGoal goal, int left)
    {
        foreach (var slot in _goals)
        {
            if (slot.Goal == goal)
                slot.CountDown(left);
        }
    }

    private void CountScore(int score, float _)
    {
        if (SlotOf(Objective.Score) is not { IsMet: false } slot)
            return;
        slot.CountDown(Math.Max(0, _targetScore - score));
        if (slot.Left == 0)
            slot.Tick();
    }

    private void Tick(LevelGoal goal)
    {
        foreach (var slot in _goals.Where(slot => slot.Goal == goal))
        {
            slot.Tick();
            if (slot.HitsBoss)
                BossSign?.Tick();
        }
    }

    private ObjectiveSlot? SlotOf(LevelGoal goal)
    {
        foreach (var slot in _goals)
        {
            if (slot.Goal == goal)
                return slot;
        }
        return null;
    }
}
