using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>How a won level ends.</summary>
public sealed partial class GamePlay
{
    /// <summary>The closing sequence of a won level.</summary>
    public IEnumerator<Wait> RederIzore() => new ClosingSequence(this).Run();

    /// <summary>The level is won: from here on nothing is lost any more.</summary>
    internal void BeginClosing()
    {
        Outcome.gameComplete = true;
        Outcome.gameOver = false;
        Outcome.askedOnce = true;
        InputController.instance.DisableInput();
        stopTimer();
        Start(nameof(RederIzore), RederIzore());
    }
}
