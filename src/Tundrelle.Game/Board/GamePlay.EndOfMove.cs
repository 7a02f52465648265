using Tundrelle.Engine.Routines;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Board;

/// <summary>How a move ends.</summary>
public sealed partial class GamePlay
{
    /// <summary>Closes a move: bonuses, the count of moves, the turns of board objects, win or loss.</summary>
    /// <param name="countMove">The player has made a move; the end of a power is none.</param>
    public IEnumerator<Wait> afterMove(bool countMove, bool affected) => new EndOfMove.EndOfMove(this).Run(countMove, affected);

    /// <summary>One move less. A level won with its last move keeps that one.</summary>
    public void reduceMoveCounter()
    {
        var hud = GamePlayUI.instance;
        if (Outcome.gameComplete && hud.moveCount < 2)
            return;
        hud.moveCount--;
        if (hud.moveCount is >= 1 and <= 3 && !Outcome.gameComplete)
            hud.WarnOfLastMoves();
    }

    /// <summary>Puts every candy exactly onto its cell.</summary>
    public void ResetBoardPosition()
    {
        foreach (var cell in Cells)
        {
            if (cell._Candy?.Object is { } candy)
                candy.LocalPosition = cell._Block.LocalPosition with { Z = candy.LocalPosition.Z };
        }
    }
}
