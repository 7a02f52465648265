using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Screens.Help;
using Tundrelle.Game.Tutorials.Scripts;
using Tundrelle.Game.Tutorials.View;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tutorials.Running;

/// <summary>
/// Plays a script on the board that it stands on. Each step shows on a still board, and the board takes only the move that
/// the step asks for. The lesson has one ending, <see cref="Close"/>, even when the level ends under it.
/// </summary>
public sealed class LessonRunner(LessonEntry entry, LessonScript script) : Component, ILesson
{
    private const float SkipPause = 0.5f;

    /// <summary>What the board has reported since the last step ended.</summary>
    private readonly HashSet<LessonCue> _heard = [];

    private int _index;
    private LessonStep? _step;
    private bool _isSkipped;

    [Dormant("only tests look at it")]
    public LessonScript Script => script;

    /// <summary>The step that waits for the player; null while the lesson holds all input.</summary>
    public ShownStep? Open { get; private set; }

    /// <summary>The player makes moves of his own until the board reports what the next step is about.</summary>
    public bool AwaitsCue { get; private set; }

    public bool IsClosed { get; private set; }

    /// <summary>Why the lesson ended before its last step; null when it was completed or skipped.</summary>
    public string? Failure { get; private set; }

    public BlackBgHelp? Overlay { get => field.Live(); private set; }

    /// <summary>It opens with a story, and the level waits until that has gone.</summary>
    public bool HasStory { get; } = entry.IsStoryDue;

    /// <summary>No move, power or shuffle is at work.</summary>
    public bool IsBoardStill => !Board.Pending.IsBusy && !Board.IsEndingMove && !Board.Work.shuffling
        && (!PlayState.isPowerInUse || Board.Powers.Armed is not null);

    private GamePlay Board => field ??= Get<GamePlay>()!;

    public IEnumerator<Wait> Begin()
    {
        PlayState.SetHelp(this, true);
        PlayState.SetPaused(this, HasStory);
        yield return Wait.Seconds(script.Wait);
        Start(Introduce());
    }

    public bool TakesPress(BlockManager cell) => AwaitsCue || Open?.TakesPress(cell) == true;

    public bool Allows(BlockManager cell, BlockManager? other) => AwaitsCue || Open?.Allows(cell, other) == true;

    public void Notice(LessonCue cue, BlockManager? cell = null)
    {
        _heard.Add(cue);
        if (Open?.Take(cue) != true)
            return;
        // With an OK button the words stay only after OK.
        float stays = Open.Step.Ok is null ? Open.Step.Stays : 0;
        if (stays > 0)
            Overlay!.Unveil();
        Complete(stays);
    }

    protected override void OnRoutineFailed() => Close("an error stopped it");

    protected override void OnDisable() => Close("the level was left");

    private IEnumerator<Wait> Introduce()
    {
        // The story and the speech box would cover the mascot's bubble.
        yield return Wait.Until(() => Board.Session.introDone && PandaTips.instance is null && LevelEvents.Current.HoldsLesson?.Invoke() != true);
        if (HasStory)
        {
            InputController.instance.EnableInput();
            var story = StackManager.instance.SpawnUIScreen(entry.Story!);
            yield return Wait.Until(() => story.Live()?.IsActiveInScene != true);
            PlayState.SetPaused(this, false);
        }
        Overlay = BlackBgHelp.Spawn(Board, script.Name);
        Overlay.OkPressed += Confirm;
        Overlay.SkipPressed += Skip;
        GoTo(0);
    }

    /// <param name="index">The number of steps ends the lesson.</param>
    /// <param name="stays">Seconds for which the last step's words stay.</param>
    private void GoTo(int index, float stays = 0)
    {
        StopAll();
        (_index, Open) = (index, null);
        _heard.Clear();
        World.FindComponent<GamePlayInput>()?.ClearTappedObjects();
        var next = script.Steps.ElementAtOrDefault(index);
        _step = next is { KeepsLateSkip: true } && Overlay!.IsSkipComing ? next with { Skip = _step?.Skip } : next;
        Overlay!.TakesAnswers = false;
        Start(Run(_step, stays));
    }

    private IEnumerator<Wait> Run(LessonStep? step, float stays)
    {
        if (stays > 0)
            yield return Wait.Seconds(stays);
        Overlay!.Clear(keepsSkip: step?.Skip is not null);
        // A cue comes before its move has begun.
        yield return Wait.NextFrame;
        if (step?.After is { } cue)
        {
            AwaitsCue = true;
            AllowHints(true);
            yield return Wait.Until(() => _heard.Contains(cue) || Board.Outcome.IsDecided);
            AwaitsCue = false;
        }
        AllowHints(false);
        yield return Wait.Until(() => IsDue() || Board.Outcome.IsDecided);
        if (step is null)
        {
            Close();
            yield break;
        }
        yield return Wait.Seconds(step.Wait);
        yield return Wait.Until(() => IsDue() && !PlayState.isGamePaused || Board.Outcome.IsDecided);
        var shown = new ShownStep(Board, step);
        if (Board.Outcome.IsDecided)
        {
            Close("the level is over");
        }
        else if ((shown.FindObstacle() ?? Overlay!.FindObstacle(step)) is { } obstacle)
        {
            Close(obstacle);
            World.Log.Warn($"lesson {script.Name} ends early: {Failure}");
        }
        else
        {
            Start(Show(shown));
        }

        bool IsDue() => IsBoardStill || step?.During is { } early && _heard.Contains(early);
    }

    private IEnumerator<Wait> Show(ShownStep shown)
    {
        var step = shown.Step;
        Board.Forced = step.Forced;
        AllowHints(!step.IsSeen);
        if (step.IsSeen)
            Overlay!.Show(shown);
        if (step.During is not null)
            yield return Wait.Until(() => IsBoardStill || Board.Outcome.IsDecided);
        if (step.IsSeen)
            Overlay!.ShowButtons(step);
        InputController.instance.EnableInput();
        if (step.OpensAfter > 0)
            yield return Wait.Seconds(step.OpensAfter);
        if (step.Task == StepTask.PressPower)
        {
            Board.Powers.Lesson = new PowerLesson(step.Power);
            Overlay!.ShowPower(step.Power);
        }
        Open = shown;
        Overlay!.TakesAnswers = true;
        yield return Wait.Until(() => Board.Outcome.IsDecided);
        Close("the level is over");
    }

    private void AllowHints(bool allowed)
    {
        PlayState.SetHelp(this, !allowed);
        if (allowed)
            MatchIndicator.instance?.StartHint();
    }

    private void Complete(float stays)
    {
        if (!_isSkipped && Open!.Step.LeavesHand is { } place)
            BlackBgHelp.LeaveHand(Board.CellAt(place.Row, place.Column));
        GoTo(script.IndexAfter(_index), stays);
    }

    private void Confirm()
    {
        if (Open?.Step.Ok is not { } pause)
            return;
        InputController.instance.DisableInputForDelay(pause);
        Complete(Open.Step.Stays);
    }

    private void Skip()
    {
        if (IsClosed || _step?.Skip is not { } target)
            return;
        _isSkipped = true;
        AwaitsCue = false;
        InputController.instance.DisableInputForDelay(SkipPause);
        GoTo(script.IndexOf(target));
    }

    /// <summary>Gives the board, the HUD and the back key to the player again. Only the first call counts.</summary>
    private void Close(string? failure = null)
    {
        if (IsClosed)
            return;
        (IsClosed, Open, AwaitsCue) = (true, null, false);
        Failure = failure is null ? null : $"step {_index + 1}: {failure}";
        StopAll();
        (Board.Lesson, Board.Powers.Lesson) = (null, null);
        if (!Board.Forced.OutlivesLesson)
            Board.Forced = Forced.Nothing;
        if (entry.Once is { } key)
            World.Preferences.SetInt(key, 1);
        PlayState.SetHelp(this, false);
        PlayState.SetPaused(this, false);
        if (failure is not null && IsRunning && !Board.Outcome.IsDecided)
        {
            Board.Powers.TakeBackLoan();
            if (IsBoardStill)
                InputController.instance.EnableInput();
        }
        Overlay?.Close(isLevelRunning: IsRunning);
    }
}
