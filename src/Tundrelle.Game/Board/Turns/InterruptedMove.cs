using Tundrelle.Game.Board.State;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Turns;

/// <summary>
/// An error in the middle of a move would leave the input gate closed. This waits until nothing on the board changes any
/// more and closes what was interrupted: the move, or the closing sequence.
/// </summary>
internal sealed class InterruptedMove(GamePlay board)
{
    /// <summary>Longer than any pause of a move or of the closing sequence.</summary>
    private const float StillSeconds = 4;

    public IEnumerator<Wait> Run()
    {
        ulong before;
        do
        {
            before = StateHash.Of(board);
            yield return Wait.Seconds(StillSeconds);
        }
        while (StateHash.Of(board) != before || board.Pending.IsBusy);

        if (InputController.canInput)
            yield break;
        if (board.Outcome.askedOnce)
        {
            board.Hud.EndSkip();
            board.EndClosing();
        }
        else
        {
            board.Start(board.afterMove(countMove: false, affected: true));
        }
    }
}
