using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.EndOfMove;

/// <summary>Closes a move once the board is still: counts it, decides whether the level is won or lost, and opens the gate.</summary>
internal sealed class EndOfMove(GamePlay board)
{
    public IEnumerator<Wait> Run(bool countMove, bool affected)
    {
        board.Turn = new TurnState();
        if (countMove || affected)
            board.HideBombColors();
        if (countMove && !board.Outcome.askedOnce)
            Count();
        if (!board.Outcome.gameOver)
            board.Work.isAutoMatchOn = false;
        board.ResetBoardPosition();
        if (!GamePlayUI.instance.isGamePaused)
            InputController.instance.EnableInput();
        MatchIndicator.instance?.StartHint();
        yield break;
    }

    private void Count()
    {
        board.Work.checkColumns = true;
        var hud = GamePlayUI.instance;
        if (hud.totalMoves != -1)
            hud.moveCount--;
        if (board.Rules.AllMet)
            board.Outcome.gameComplete = true;
        else if (hud.totalMoves != -1 && hud.moveCount <= 0)
            board.Outcome.gameOver = true;
        board.Move.matches = 0;
    }
}
