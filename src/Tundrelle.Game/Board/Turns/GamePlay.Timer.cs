using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>The clock of timed levels.</summary>
public sealed partial class GamePlay
{
    /// <summary>Lets the seconds of a timed level run, anew if they run already.</summary>
    public void startTimer()
    {
        if (Rules.mode != LevelMode.Time)
            return;
        stopTimer();
        Start(nameof(Timer), Timer());
    }

    public void stopTimer() => Stop(nameof(Timer));

    private IEnumerator<Wait> Timer()
    {
        while (Counters.timeCounter > 0)
        {
            yield return Wait.Seconds(1);
            if (PlayState.isGamePaused || Work.isTimerHeld)
                continue;
            Counters.timeCounter--;
            Hud.ShowMoves(Counters.timeCounter);
        }
        // While candies still move, the end of the move decides: it may meet the last goal.
        if (!Rules.AllMet)
            Outcome.gameOver = true;
        else if (InputController.canInput && !IsEndingMove && !Outcome.askedOnce)
            BeginClosing();
    }
}
