using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Turns;

/// <summary>
/// Closes a move once the board is still: pays its bonuses, counts it, gives the elements their turns, decides whether the
/// level is won or lost, and opens the input gate or begins the closing sequence. One runs at a time: a request that comes
/// meanwhile joins it, and the move counts once.
/// </summary>
internal sealed class EndOfMove(GamePlay board)
{
    private const int FirstWarning = 5;
    private const int LastWarning = 2;

    /// <summary>For each collectible of a move that freed at least two.</summary>
    private const int CollectibleBonus = 2500;

    /// <summary>Cascades of this many steps earn the first word of praise, and the greatest.</summary>
    private const int PraisedSteps = 4;
    private const int GreatSteps = 8;

    private bool _isDue;
    private bool _isCountDue;

    public bool IsRunning { get; private set; }

    private LevelOutcome Outcome => board.Outcome;

    /// <summary>On a board of plain candies nothing waits and nothing has a turn.</summary>
    private bool HasWork => (board.Elements.Any || board.HasGifts) && !Outcome.askedOnce;

    public IEnumerator<Wait> Run(bool countMove, bool affected)
    {
        if (countMove || affected)
            board.HideBombColors();
        _isDue = true;
        _isCountDue |= countMove;
        if (IsRunning)
            yield break;
        IsRunning = true;
        try
        {
            for (bool isCounted = false; _isDue;)
            {
                if (HasWork)
                    yield return Wait.Until(() => !board.Pending.IsMoving);
                _isDue = false;
                board.Move.finishMoveCalled = true;
                BeginTurn();
                if (HasWork)
                    yield return board.Start(board.Run(Sequence.Answers, asTurns: true));
                if (_isCountDue && !isCounted && !Outcome.askedOnce)
                {
                    isCounted = true;
                    yield return board.Start(TakeTurns());
                }
                if (HasWork)
                    yield return board.Start(Conclude());
                if (HasWork && !Outcome.gameComplete && !PlayState.isGamePaused)
                {
                    yield return board.Start(board.Run(Sequence.BeforeHandOver, asTurns: true));
                    yield return board.Start(Conclude());
                }
            }
        }
        finally
        {
            (IsRunning, _isDue, _isCountDue) = (false, false, false);
        }
        Finish();
    }

    /// <summary>Pays the move's bonuses, without the multiplier of a power, and begins the state of a new turn.</summary>
    private void BeginTurn()
    {
        board.Turn.PowerMultiplier = 1;
        if (board.Turn.destroyedCollectibles >= 2)
            board.AddScore(board.Turn.destroyedCollectibles * CollectibleBonus);
        board.RunAtOnce(Sequence.Bonuses);
        board.Turn = new TurnState();
        board.Top.BeginTurn();
        foreach (var element in board.Elements.Present)
            element.BeginTurn();
    }

    private IEnumerator<Wait> TakeTurns()
    {
        board.Lesson?.Notice(LessonCue.MoveEnded);
        board.Work.checkColumns = true;
        if (board.Rules.AllMet)
            board.Win();
        if (HasWork && !Outcome.gameComplete)
            yield return board.Start(board.Run(Sequence.BeforeCount, asTurns: true));
        if (!board.Rules.IsTimed)
            yield return board.Start(CountMove());
        if (HasWork)
            yield return board.Start(board.Run(Sequence.AfterCount, asTurns: true));
        Praise();
    }

    private IEnumerator<Wait> CountMove()
    {
        board.reduceMoveCounter();
        if (board.Counters.moveCount <= 0 && HasWork)
        {
            yield return board.Start(board.Run(Sequence.LastMove));
            yield return board.Start(Conclude());
        }
        if (board.Counters.moveCount > 0)
        {
            if (board.Counters.moveCount is FirstWarning or LastWarning && !Outcome.IsDecided && !board.World.View.IsLandscape)
                board.Hud.PlayGirl("Girl_Afraid");
        }
        else if (board.Rules.AllMet)
        {
            board.Win();
        }
        else
        {
            Outcome.gameOver = true;
        }
    }

    /// <summary>Waits for all pending work, fills the holes that it has left, and sees what it has brought about.</summary>
    private IEnumerator<Wait> Conclude()
    {
        while (true)
        {
            while (board.Pending.IsBusy)
                yield return Wait.NextFrame;
            if (board.Work.IsSettled)
                break;
            yield return board.Start(board.Settle());
        }
        board.Goals.Check();
    }

    /// <summary>Shows a word of praise for a long cascade; the longer it was, the bigger the word.</summary>
    private void Praise()
    {
        int steps = board.Move.matches;
        board.Move.matches = 0;
        if (steps < PraisedSteps || Outcome.gameOver || board.Work.shuffling || board.Forced.NoPraise)
            return;
        bool isModest = board.World.Looks.Range(1f, 10f) > 6;
        int word = steps >= GreatSteps ? 3 : steps / 2 - (isModest ? 1 : 0);
        board.Start(board.showSatisfaction(word));
    }

    /// <summary>A window that has opened during the move pauses the level too, but its buttons need the open gate.</summary>
    private void Finish()
    {
        if (Outcome.gameComplete && !Outcome.askedOnce)
            board.BeginClosing();
        else if (!PlayState.PausedBy.Contains(board.Session))
            HandOver();
        if (!Outcome.gameOver || board.Hud.IsSettingsOpen)
            board.Work.isAutoMatchOn = false;
        if (board.Hud.IsSettingsOpen)
            InputController.instance.DisableInputForDelay(1);
        board.Pass.GetEntireLineBlockList.Clear();
        board.ResetBoardPosition();
        ChangeColors();
    }

    private void HandOver()
    {
        InputController.instance.EnableInput();
        board.Work.isPowerInUseFlag = false;
        if (!Outcome.gameOver)
            MatchIndicator.instance?.StartHint();
    }

    /// <summary>Changes the chances of the colours after a number of moves, in levels that ask for it.</summary>
    private void ChangeColors()
    {
        if (LevelReader.instance is not { ProbabilityByMove: true } reader || board.Counters.MovesMade < reader.MoveInterval
            || board.Counters.moveInterval >= reader.IntervalCount)
        {
            return;
        }
        reader.UpdateColorProbByMove(board.Counters.moveInterval++);
    }
}
