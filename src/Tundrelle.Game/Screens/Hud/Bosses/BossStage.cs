using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Hud.Bosses;

/// <summary>
/// The boss's place on the level screen, with its health bar. It takes the girl's place, and some of the board's in upright windows: above the
/// board, or left of it where that leaves larger cells, as in a nearly square window.
/// </summary>
public sealed class BossStage : OrientationLayout
{
    /// <summary>In upright windows the stage gets the board area's height beyond this, within its own limits; in canvas units.</summary>
    private const float BoardHeight = 550;
    private const float LowestStage = 160;
    private const float HighestStage = 290;

    /// <summary>A stage left of the board is this wide, and stands this far above the lower end of the board's area.</summary>
    private const float StageWidth = 350;
    private const float Ground = 16;

    private const float BarAppearsAfter = 3;
    private const float PulseSeconds = 3.7f;
    private const float PulsePause = 7.5f;
    private const int LevelWithoutPulse = 10;

    /// <summary>The whole stage; inactive in levels without a boss.</summary>
    public SceneObject? Scene { get => field.Live(); set; }

    /// <summary>The box whose height follows the window's.</summary>
    public SceneObject? Place { get => field.Live(); set; }

    /// <summary>Holds the place, and moves it beside the board.</summary>
    public SceneObject? Shift { get => field.Live(); set; }

    /// <summary>Rises with the boss's entry.</summary>
    public SceneObject? Platform { get => field.Live(); set; }

    /// <summary>The hill under a boss that brings no ground of its own, in upright windows.</summary>
    public SceneObject? Hill { get => field.Live(); set; }

    public SceneObject? Holder { get => field.Live(); set; }

    public BossHealthBar? HealthBar { get => field.Live(); set; }

    /// <summary>The board's box; its parent is the area that board and stage share.</summary>
    public SceneObject? BoardRoom { get => field.Live(); set; }

    /// <summary>What gives way to a boss.</summary>
    public List<SceneObject> Hidden { get; set; } = [];

    public BossCharacter? Character { get => field.Live(); private set; }

    /// <summary>The boss of the level that was read last.</summary>
    public BossElement? Boss { get; private set; }

    /// <summary>Brings in the boss, once the objective popup has opened.</summary>
    public void Open()
    {
        if (Character is not { } character)
            return;
        Platform?.RestartTween("moleUP");
        character.Start(character.Enter());
        if (Boss!.HasHealth)
            Start(ShowHealth());
    }

    public void Shake() => Object.ShakePosition(new Vector3(14, 14, 0), 0.4f, vibrations: 16);

    public override void Apply()
    {
        if (BoardRoom is not { Rect: { } room, Parent.Rect: { } area })
            return;
        bool isUpright = Boss is not null && !World.View.IsLandscape;
        float height = isUpright ? Math.Clamp(area.Size.Y - BoardHeight, LowestStage, HighestStage) : 0;
        bool isAbove = isUpright && Math.Min(area.Size.X, area.Size.Y - height) >= Math.Min(area.Size.X - StageWidth, area.Size.Y);
        bool isLeft = isUpright && !isAbove;
        if (isLeft)
            height = HighestStage;
        room.OffsetMin = new Vector2(isLeft ? StageWidth : 0, 0);
        room.OffsetMax = new Vector2(0, isAbove ? -height : 0);
        Shift?.Rect?.AnchoredPosition = isLeft ? new Vector2((StageWidth - area.Size.X) / 2, height + Ground - area.Size.Y) : Vector2.Zero;
        if (isUpright && Place?.Rect is { } place)
            place.SizeDelta = place.SizeDelta with { Y = height };
        Character?.StandAboveBoard(isAbove);
        Hill?.Active = isAbove && Character?.HighGround is [];
    }

    protected override void OnEnable()
    {
        GamePlayUI.instance.LevelRead += Fill;
        BoardRoom?.Parent?.Rect?.Resized += Apply;
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        GamePlayUI.instance.LevelRead -= Fill;
        BoardRoom?.Parent?.Rect?.Resized -= Apply;
        base.OnDisable();
    }

    private void Fill(GamePlay board)
    {
        StopAll();
        Character?.Object.DestroyNow();
        Boss = BossElement.Of(board);
        Scene?.Active = Boss is not null;
        Character = Boss is null ? null : World.Spawn(Boss.Look.Character, Holder).Get<BossCharacter>();
        foreach (var thing in Hidden)
            thing.Active = Boss is null;
        Apply();
        if (Boss is not { } boss || HealthBar is not { } bar)
            return;
        Platform?.LocalScale = Vector3.Zero;
        Character!.Join(boss);
        bar.Content?.Active = false;
        bar.Show(boss.Health);
        boss.Damaged += () => bar.ShowDamage(boss.Health);
        boss.Healed += () => bar.ShowHealing(boss.Health);
        boss.Defeated += bar.Leave;
        boss.Fed += () =>
        {
            board.SpawnEffect("worm_back", boss.Target);
            board.SpawnEffect("health increase", bar.Object.Position with { Z = -1 });
        };
    }

    private IEnumerator<Wait> ShowHealth()
    {
        yield return Wait.Seconds(BarAppearsAfter);
        HealthBar?.Content?.Active = true;
        yield return Wait.Seconds(1);
        // The pulse ends when it meets a pause, and the opening is one. A lesson pulses the same pictures itself.
        yield return Wait.Until(static () => GameProcess.instance?.introDone == true && GamePlay.instance?.Lesson is null);
        if (UserProfile.CurrentLevel != LevelWithoutPulse)
            yield return Start(MoleObjectiveAnim());
    }

    /// <summary>Now and then the colours that hurt the boss pulse on the wall.</summary>
    private IEnumerator<Wait> MoleObjectiveAnim()
    {
        while (Boss is { IsFighting: true } boss && !PlayState.isGamePaused)
        {
            foreach (var slot in GamePlayUI.instance.GoalPanel?.Get<ObjectivePanel>()?.Goals.Where(slot => slot.Goal == boss.Objective) ?? [])
            {
                slot.Object.ScaleTo(1.3f, PulseSeconds / 4).From(Vector3.One).Ease(Ease.InOutSine).Loop(4, LoopKind.BackAndForth);
                ParticleSpawner.ParticlePool.Spawn("mole_object-shine", place: slot.Object.Position with { Z = -5 });
            }
            yield return Wait.Seconds(PulseSeconds + PulsePause);
        }
    }
}
