using Tundrelle.Engine.Input;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;
using Tundrelle.Game.Tutorials.View;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tutorials;

/// <summary>Follows every lesson of its world through the pointer, as a player would. Add it to an object that outlives the levels.</summary>
public sealed class LessonWalker : Component
{
    /// <summary>A lesson runs on the current board and no window keeps it waiting: a scripted player leaves the board to the walker.</summary>
    public static bool IsLessonRunning => Runner is not null && LevelEvents.Current.HoldsLesson?.Invoke() != true;

    /// <summary>Seconds for which it looks at each step; long enough for the step's buttons to appear.</summary>
    public float Pause { get; set; } = 0.7f;

    /// <summary>The step, counted from 1 among those it meets, at which it presses the skip button; 0 for never.</summary>
    public int SkipsAt { get; set; }

    /// <summary>What went wrong that the lesson itself cannot see: a covered button, a shown swap that goes back.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Raised before it does a step, with the step's number.</summary>
    public event Action<int>? Acting;

    private static LessonRunner? Runner => GamePlay.instance?.Lesson as LessonRunner;

    protected override void OnEnable() => Start(Walk());

    private IEnumerator<Wait> Walk()
    {
        ShownStep? last = null;
        for (int number = 0; ;)
        {
            yield return Wait.Until(static () => IsPlayersTurn() || StoryButton() is not null);
            yield return Wait.Seconds(Pause);
            if (StoryButton() is { } close)
                Click(close.Object);
            if (!IsPlayersTurn())
                continue;
            var runner = Runner!;
            if (runner.Open is { } shown && shown != last)
            {
                number++;
                Acting?.Invoke(number);
            }
            last = runner.Open;
            if (SkipsAt > 0 && number == SkipsAt && runner.Overlay!.SkipButton is { IsRunning: true } skip)
                Click(skip.Object);
            else
                yield return Start(Do(runner, runner.Get<GamePlay>()!));
            yield return Wait.Seconds(0.1f);
        }
    }

    private static bool IsPlayersTurn() => InputController.canInput && Runner is { IsBoardStill: true } runner && (runner.Open is not null || runner.AwaitsCue);

    /// <summary>The button that closes the story before a lesson.</summary>
    private static Button? StoryButton()
        => InputController.canInput && Runner is { HasStory: true, Overlay: null } && StackManager.instance.PeekScreenName() != "GamePlay"
            ? StackManager.instance.PeekScreen()?.GetBelow<Button>() : null;

    private IEnumerator<Wait> Do(LessonRunner runner, GamePlay board)
    {
        var shown = runner.Open;
        switch (shown?.Step.Task)
        {
            case StepTask.Swap:
                int made = board.Counters.MovesMade;
                yield return Start(Drag(shown.Targets[0], shown.Targets[1]));
                yield return Wait.Until(() => board.IsDestroyed || runner.IsBoardStill || board.Outcome.IsDecided);
                if (board.Counters.MovesMade == made && !board.Outcome.IsDecided)
                    Faults.Add($"the swap in line {shown.Step.Line} made no move");
                break;
            case StepTask.Tap or StepTask.PickWithPower or StepTask.UsePower:
                Tap(shown.Targets[0]._Block);
                break;
            case StepTask.PressPower:
                Click(HudAccents.ButtonOf(shown.Step.Power));
                break;
            case not null when shown.Step.Ok is not null:
                Click(runner.Overlay!.OkButton?.Object);
                break;
            default:
                var finder = new MoveFinder(board);
                finder.Search(oneSpecialIsEnough: false);
                if (finder.NormalMatchProbability is [{ SwapingBlock: { } target } move, ..])
                    yield return Start(Drag(move.CurrentBlock, target));
                else if (board.Cells.FirstOrDefault(static cell => cell._Candy?.Kind.Has(Trait.Fires) == true) is { } special)
                    Tap(special._Block);
                break;
        }
    }

    private void Click(SceneObject? button)
    {
        if (button is not null && World.Pointer.ObjectAt(PixelOf(button))?.GetAbove<Button>() == button.Get<Button>())
            Tap(button);
        else
            Faults.Add($"the button {button?.Name ?? "of the step"} is missing or covered");
    }

    private void Tap(SceneObject thing) => World.Input.ReportClick(PixelOf(thing));

    private IEnumerator<Wait> Drag(BlockManager from, BlockManager to)
    {
        World.Input.Report(new PointerEvent(PointerPhase.Down, PixelOf(from._Block)));
        yield return Wait.NextFrame;
        World.Input.ReportDrop(PixelOf(to._Block));
        yield return Wait.Seconds(0.1f);
    }

    private Vector2 PixelOf(SceneObject thing) => World.View.ToPixel(thing.Position);
}
