using Tundrelle.Game.Board.State;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Turns;

/// <summary>
/// Closes a move once the board is still: counts it, decides whether the level is won or lost, praises, and opens the
/// gate or begins the closing sequence. What the board's objects do between two moves has its turn here, one after another.
/// </summary>
internal sealed class EndOfMove(GamePlay board)
{
    private const int FirstWarning = 5;
    private const int LastWarning = 2;

    private LevelOutcome Outcome => board.Outcome;

    public IEnumerator<Wait> Run(bool countMove, bool affected)
    {
        board.Turn = new TurnState();
        if (countMove || affected)
            board.HideBombColors();
        if (countMove && !Outcome.askedOnce)
        {
            board.Work.checkColumns = true;
            if (board.Rules.AllMet)
                Outcome.gameComplete = true;
            if (board.Counters.totalMoves != -1)
                CountMove();
            Praise();
        }
        if (Outcome.gameComplete && !Outcome.askedOnce)
            board.BeginClosing();
        else if (!PlayState.isGamePaused)
            HandOver();
        if (!Outcome.gameOver)
            board.Work.isAutoMatchOn = false;
        board.Pass.GetEntireLineBlockList.Clear();
        board.ResetBoardPosition();
        ChangeColors();
        yield break;
    }

    private void CountMove()
    {
        board.reduceMoveCounter();
        if (board.Counters.moveCount <= 0)
        {
            if (board.Rules.AllMet)
            {
                Outcome.gameComplete = true;
                board.EndPlay();
            }
            else
            {
                Outcome.gameOver = true;
            }
        }
        else if (board.Counters.moveCount is FirstWarning or LastWarning && !Outcome.gameComplete && !board.World.View.IsLandscape)
        {
            board.Hud.PlayGirl("Girl_Afraid");
        }
    }

    /// <summary>A word for a long cascade; the longer it was, the bigger the word.</summary>
    private void Praise()
    {
        int steps = board.Move.matches;
        board.Move.matches = 0;
        if (steps < 4 || Outcome.gameOver || !board.Move.shouldShowSatisfaction)
            return;
        bool isModest = board.World.Looks.Range(1f, 10f) > 6;
        int word = steps >= 8 ? 3 : steps / 2 - (isModest ? 1 : 0);
        board.Start(board.showSatisfaction(word));
    }

    private void HandOver()
    {
        InputController.instance.EnableInput();
        board.Work.isPowerInUseFlag = false;
        if (!Outcome.gameOver)
            Hints.MatchIndicator.instance?.StartHint();
    }

    /// <summary>Some levels play with other colours after a number of moves.</summary>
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
