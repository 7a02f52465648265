using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Board.Turns;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>How a move ends, and a won level with it.</summary>
public sealed partial class GamePlay
{
    /// <summary>The end-of-move sequence is running; it will open the input gate.</summary>
    public bool IsEndingMove => EndOfMove.IsRunning;

    /// <summary>
    /// An element may begin something between two moves. Unlike <see cref="Input.PlayersTurn"/>, which is for what the player does, it ignores
    /// windows and waits for flights.
    /// </summary>
    public bool IsIdle => InputController.canInput && !IsEndingMove && !Pending.IsBusy && !Outcome.IsDecided;

    internal EndOfMove EndOfMove => field ??= new(this);

    /// <summary>Closes a move: bonuses, the count of moves, the turns of board objects, win or loss.</summary>
    /// <param name="countMove">The player has made a move; the end of a power is not one.</param>
    public IEnumerator<Wait> afterMove(bool countMove, bool affected) => EndOfMove.Run(countMove, affected);

    /// <summary>After an error in a routine of the level: makes sure that the player can go on once the board is still.</summary>
    internal void CloseInterruptedMove()
    {
        if (!IsRunningRoutine(nameof(InterruptedMove)))
            Start(nameof(InterruptedMove), new InterruptedMove(this).Run());
    }

    /// <summary>Takes one off the moves left. A level won with its last move keeps that one.</summary>
    public void reduceMoveCounter()
    {
        if (Outcome.gameComplete && Counters.moveCount < 2)
        {
            Outcome.wonOnLastMove = true;
            return;
        }
        SetMoves(Counters.moveCount - 1);
        if (Counters.moveCount is >= 1 and <= 3 && !Outcome.gameComplete)
            Hud.WarnOfLastMoves();
    }

    /// <summary>Deals the candies anew on a board without moves, or loses the level when that is impossible.</summary>
    public IEnumerator<Wait> ShuffleBoard() => new BoardShuffle(this).Run();

    /// <summary>Plays the closing sequence of a won level.</summary>
    public IEnumerator<Wait> RederIzore() => UserProfile.IsIntroLevel ? IntroLevelRederIzore() : new ClosingSequence(this).Run();

    public IEnumerator<Wait> IntroLevelRederIzore() => new IntroClosingSequence(this).Run();

    /// <summary>Puts every candy exactly onto its cell.</summary>
    public void ResetBoardPosition()
    {
        foreach (var cell in Cells)
        {
            if (cell._Candy?.Object is { } candy)
                candy.LocalPosition = cell._Block.LocalPosition with { Z = candy.LocalPosition.Z };
        }
    }

    /// <summary>Declares the level won. From here on nothing is lost any more, though the closing sequence waits for a still board.</summary>
    internal void Win()
    {
        Outcome.gameComplete = true;
        EndPlay();
        Session.SecureWin();
    }

    /// <summary>Begins the closing sequence.</summary>
    internal void BeginClosing()
    {
        Win();
        Outcome.gameOver = false;
        Outcome.askedOnce = true;
        InputController.instance.DisableInput();
        stopTimer();
        Start(nameof(RederIzore), RederIzore());
    }

    /// <summary>Ends the closing sequence, or cuts it short. The session opens the result in its next tick.</summary>
    internal void EndClosing()
    {
        Outcome.rederIzoreComplete = true;
        InputController.instance.EnableInput();
    }
}
