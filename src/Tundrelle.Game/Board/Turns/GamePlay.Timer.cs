using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>The clock of timed levels, and of elements that count seconds.</summary>
public sealed partial class GamePlay
{
    /// <summary>The game goes on while the player waits.</summary>
    public bool HasClock => Rules.IsTimed || Array.Exists(Elements.Present, static element => element.NeedsClock);

    /// <summary>Starts the clock, or restarts the one that is running.</summary>
    public void startTimer()
    {
        if (!HasClock)
            return;
        stopTimer();
        Start(nameof(Timer), Timer());
    }

    public void stopTimer() => Stop(nameof(Timer));

    private IEnumerator<Wait> Timer()
    {
        while (!Rules.IsTimed || Counters.timeCounter > 0)
        {
            yield return Wait.Seconds(1);
            if (PlayState.isGamePaused || Work.isTimerHeld)
                continue;
            if (Rules.IsTimed)
                Hud.ShowMoves(--Counters.timeCounter);
            if (Elements.Any && (!Rules.IsTimed || Counters.timeCounter > 0))
                yield return Start(Run(Sequence.EachSecond));
        }
        // While candies still move, the end of the move decides: it may meet the last goal.
        if (!Rules.AllMet)
            Outcome.gameOver = true;
        else if (InputController.canInput && !IsEndingMove && !Outcome.askedOnce)
            BeginClosing();
    }
}
