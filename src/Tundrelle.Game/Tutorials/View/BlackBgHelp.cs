using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Powers;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>The overlay of a lesson: the dimming, the hand, the speech box or a card, and the OK and skip buttons.</summary>
public sealed class BlackBgHelp : Component, IEveryTick
{
    private const float OkDelay = 0.5f;
    private const float LeaveSeconds = 0.25f;
    private const float LeftHandSeconds = 5;

    /// <summary>The speech box is this much taller with an OK button.</summary>
    private const float OkRoom = 60;

    private readonly List<SceneObject> _pulsed = [];
    private readonly HashSet<BlockManager> _relined = [];
    private GamePlay _board = null!;
    private HudAccents _hud = null!;
    private ShownStep? _shown;
    private SceneObject? _veil;
    private SceneObject? _box;
    private (Area Board, Vector2 Window) _arrangedFor;

    internal event Action? OkPressed;

    internal event Action? SkipPressed;

    public Button? SkipButton { get => field.Live(); set; }

    public HandAnimation? Hand { get => field.Live(); set; }

    /// <summary>The OK button of the step that shows.</summary>
    internal Button? OkButton => _box?.FindBelow("btnPurple")?.Get<Button>();

    /// <summary>The step is open: its OK and skip buttons work.</summary>
    internal bool TakesAnswers { get; set; }

    /// <summary>A step has asked for the skip button, which has not yet appeared.</summary>
    internal bool IsSkipComing => SkipButton?.Get<helpBtnAnimation>()?.IsWaiting == true;

    internal static BlackBgHelp Spawn(GamePlay board, string name)
    {
        var root = board.World.Spawn("Prefabs/GamePlay/BlackBgHelp", GamePlayUI.instance.Object);
        root.Name = name;
        root.FollowLanguage();
        var overlay = root.Get<BlackBgHelp>()!;
        (overlay._board, overlay._hud) = (board, root.Add<HudAccents>());
        overlay.SkipButton!.Clicked += button => overlay.Answer(button, overlay.SkipPressed);
        return overlay;
    }

    /// <summary>Points at a candy for a few seconds, as a hint does.</summary>
    internal static void LeaveHand(BlockManager? cell)
        => cell?._Candy?.World.Spawn("Prefabs/GamePlay/handParent", cell._Candy.Object).Destroy(LeftHandSeconds);

    /// <summary>Why the step cannot be shown; null when it can.</summary>
    internal string? FindObstacle(LessonStep step)
    {
        if (step.Card is { } card && !World.Content.Templates.Has(card))
            return $"there is no template '{card}'";
        return step.Task == StepTask.PressPower && HudAccents.ButtonOf(step.Power) is null ? "the power has no button" : null;
    }

    internal void Show(ShownStep shown)
    {
        var step = shown.Step;
        _shown = shown;
        _veil = World.Spawn("Prefabs/GamePlay/BlackBgBlock", Object);
        _veil.MoveToBack();
        _hud.Show(step);
        _hud.ShowMarks(_board, step.Marks);
        if (step.Text is not null || step.Card is not null)
            ShowBox(step);
        foreach (var candy in shown.CellsAt(step.Pulse).Select(static cell => cell._Candy?.Object).OfType<SceneObject>())
        {
            candy.ScaleTo(0.8f, 0.5f).Only(Axes.XY).After(0.1f).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth);
            _pulsed.Add(candy);
        }
        if (!World.IsHeadless)
            ShowLinings(step);
        if (step.Hand is { } delay)
            Later(delay, () => PointAtMove(shown));
        Arrange();
    }

    internal void ShowButtons(LessonStep step)
    {
        Later(OkDelay, () => OkButton?.Object.Active = step.Ok is not null);
        SkipButton!.Object.Active = step.Skip is not null;
    }

    /// <summary>Shows the taught power alone on its bar.</summary>
    internal void ShowPower(int powerId) => _hud.ShowPowerAlone(powerId);

    /// <summary>Leaves only the step's words on the screen.</summary>
    internal void Unveil()
    {
        Dismiss(_veil);
        (_shown, _veil) = (null, null);
        Hand?.Object.Active = false;
    }

    /// <summary>Takes the step off the screen.</summary>
    internal void Clear(bool keepsSkip)
    {
        CancelCalls();
        foreach (var candy in _pulsed.Where(static candy => !candy.IsDestroyed))
        {
            candy.StopTweens();
            candy.LocalScale = Vector3.One;
        }
        _pulsed.Clear();
        _hud.Clear();
        Hand?.Object.Active = false;
        if (!keepsSkip)
            SkipButton?.Object.Active = false;
        Dismiss(_veil);
        Dismiss(_box);
        (_shown, _veil, _box) = (null, null, null);
    }

    internal void Close(bool isLevelRunning)
    {
        Clear(keepsSkip: false);
        foreach (var cell in _relined.Where(static cell => !cell._Block.IsDestroyed))
            cell.Show();
        _hud.Enabled = false;
        Get<PowerHide>()!.Enabled = false;
        Object.Destroy(isLevelRunning ? LeaveSeconds : 0);
    }

    /// <summary>Follows the board when the window changes.</summary>
    public void Tick()
    {
        if (_shown is not null && _arrangedFor != (AreaOfBoard(), Object.Rect!.Size))
            Arrange();
    }

    private static void Dismiss(SceneObject? thing)
    {
        if (thing.Live() is null)
            return;
        thing!.GetOrAdd<OpacityGroup>().IsInteractable = false;
        if (thing.IsActiveInScene)
            thing.RestartTween("1", below: true);
        thing.Destroy(LeaveSeconds);
    }

    private void ShowLinings(LessonStep step)
    {
        foreach (var (place, behind, front) in step.Linings)
        {
            if (_board.CellAt(place.Row, place.Column) is not { } cell)
                continue;
            CellView.ShowLining(cell, behind, front);
            _relined.Add(cell);
        }
    }

    private void PointAtMove(ShownStep shown)
    {
        if (shown.Step.Task == StepTask.PressPower)
            Hand!.Point([HudAccents.ButtonOf(shown.Step.Power)!], shown.Step.Press, fromAbove: true);
        else
            Hand!.Point([.. shown.Targets.Select(static cell => cell._Block)], shown.Step.Press);
    }

    private void ShowBox(LessonStep step)
    {
        _box = World.Spawn(step.Card ?? "Prefabs/GamePlay/HelpBox1", Object);
        _box.FollowLanguage();
        if (step.Text is { } text)
            _box.FindBelow("HelpText")?.Get<Label>()?.setTextWithID(text);
        if (step is { Card: null, Ok: not null })
            _box.Rect!.OffsetMin -= new Vector2(0, OkRoom);
        OkButton?.Clicked += button => Answer(button, OkPressed);
        _box.RestartTween("0", below: true);
        Hand!.Object.MoveToFront();
        GameUIController.instance.PlayPopupSound();
    }

    private void Answer(Button button, Action? answer)
    {
        if (!InputController.canInput || !TakesAnswers)
            return;
        bool skips = button == SkipButton;
        GameUIController.instance.OnButtonTap(button, PlayTapSound: !skips);
        if (skips)
            GameUIController.instance.Object.PlaySound("ButtonTapSound2");
        answer?.Invoke();
    }

    private Area AreaOf(BlockManager cell) => AreaOn(cell._Block.Position);

    /// <summary>As large as a cell.</summary>
    private Area AreaOn(Vector3 centre) => Area.Around(Object, centre, GamePlay.ObjectBaseScale * _board.CellAt(0, 0)!._Block.Parent!.WorldScale.AsVector2());

    /// <summary>The hand that points at a cell lies on it, and on those to the right and below.</summary>
    private Area AreaOfHand(BlockManager cell)
    {
        var area = AreaOf(cell);
        return area.With(area.Moved(new(area.Size.X, -area.Size.Y)));
    }

    private Area AreaOfBoard() => AreaOf(_board.CellAt(0, 0)!).With(AreaOf(_board.CellAt(_board.TotalRowCount - 1, _board.TotalColumnCount - 1)!));

    private void Arrange()
    {
        var (step, window) = (_shown!.Step, new Area(Object.Rect!.Min, Object.Rect.Max));
        _arrangedFor = (AreaOfBoard(), Object.Rect.Size);
        _veil!.Get<LessonVeil>()!.Draw(_board, _shown, _arrangedFor.Board, window);
        if (_box is null)
            return;
        var others = _hud.Marks.Select(mark => AreaOn(mark.Position)).Concat(_hud.KeptInView(step).Select(thing => Area.Of(Object, thing))).ToList();
        if (step.Skip is not null)
            others.Add(Area.Of(Object, SkipButton!.Object));
        if (step.Hand is not null)
            others.AddRange(_shown.Targets.Select(AreaOfHand));
        BoxPlace.Move(_box, World.View.IsLandscape ? step.WideAt : step.At, window, [.. _shown.Lit.Select(AreaOf)], others);
    }
}
