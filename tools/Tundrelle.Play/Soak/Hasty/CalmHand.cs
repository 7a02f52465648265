using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Games;
using Tundrelle.Play.Journeys;

namespace Tundrelle.Play.Soak.Hasty;

/// <summary>The sensible half of a hasty player: makes moves, answers windows, and mends what the rash half has begun. A level is soon decided.</summary>
internal sealed class CalmHand(World world, Chance chance)
{
    private enum Wish { Win, Lose, WeakBoss, Play }

    /// <summary>A level that is not decided otherwise is won after this many moves.</summary>
    private const int ManyMoves = 14;

    private readonly Hand _hand = new(world);
    private readonly RashHand _any = new(world, chance);
    private readonly Answers _answers = new(new Chance(1), buys: false);
    private double _next;
    private int _answered;
    private int _moves;
    private int _decidedAfter;
    private Wish _wish;

    public void BeginLevel()
        => (_wish, _decidedAfter, _moves, _next) = ((Wish)chance.Range(0, 4), chance.Range(0, 3), 0, 0);

    public void Wait(double seconds) => _next = world.RealTime + seconds;

    /// <summary>On the map: answers the window on top, or opens the next level.</summary>
    /// <returns>Whether its window is open.</returns>
    public bool OpenLevel()
    {
        if (_hand.ClickAny(Answers.AboveAllWindows) || !InputController.canInput)
            return false;
        string window = StackManager.instance.PeekScreenName();
        if (window == EpisodeScreenManager.ScreenName)
        {
            UserProfile.CurrentLevel = UserProfile.lastUnlokedLevel;
            EpisodeScreen.instance!.OpenBoostScreen();
        }
        else if (window != "BoostScreen" && !_hand.ClickAny(_answers.To(window)))
        {
            _hand.PressBack();
        }
        return window == "BoostScreen";
    }

    /// <returns>What it did, unless that was a move.</returns>
    public string? Act()
    {
        if (world.RealTime < _next)
            return null;
        Wait(0.25);
        if (_hand.ClickAny(Answers.AboveAllWindows) || !InputController.canInput)
            return null;
        string window = StackManager.instance.PeekScreenName();
        if (window == "GamePlay")
            return GamePlay.instance is { } board && !(LessonWalker.IsLessonRunning && LevelWatch.IsOpen) ? Play(board) : null;
        Wait(0.9);
        if (window == EpisodeScreenManager.ScreenName)
            OpenLevel();
        // What is sensible does not always lead on.
        else if (++_answered % 4 == 0 || !_hand.ClickAny(_answers.To(window)))
            return chance.Coin() ? PressBack() : _any.PressButton();
        return null;
    }

    private string PressBack()
    {
        _hand.PressBack();
        return "closes the window with Escape";
    }

    private string? Play(GamePlay board)
    {
        if (board.Powers.Armed is { IsCommitted: true } begun)
        {
            Wait(1);
            _hand.Click(chance.Pick(board.Cells.Where(begun.Accepts).ToList())._Block);
            return $"ends power {begun.Id}";
        }
        if (board.Powers.Armed is { } armed && GamePlayUI.instance.PowerPanelBottom?.Find(armed.Id) is { } button)
        {
            Wait(1);
            _hand.Click(button.Object);
            return $"puts power {armed.Id} away";
        }
        if (GamePlayUI.instance.IsSettingsOpen)
        {
            Wait(1.2);
            return PressBack();
        }
        if (!LevelWatch.IsOpen)
            return null;
        if (_moves++ >= _decidedAfter)
            Decide(board);
        _hand.Swap(board);
        return null;
    }

    /// <summary>Brings the level near its end.</summary>
    private void Decide(GamePlay board)
    {
        if (_wish == Wish.Win || _moves > ManyMoves)
        {
            Array.Clear(board.Rules.objectives);
            board.Outcome.ShouldUpdateScore = true;
        }
        else if (_wish == Wish.Lose && board.Rules.IsTimed)
        {
            board.Counters.timeCounter = Math.Min(board.Counters.timeCounter, 2);
            Wait(3);
        }
        else if (_wish == Wish.Lose)
        {
            board.SetMoves(1);
        }
        else if (_wish == Wish.WeakBoss && BossElement.Of(board) is { HasHealth: true, IsFighting: true, Health: > 6 } boss)
        {
            boss.reduceMoleHealth(boss.Health - 5);
        }
    }
}
