namespace Tundrelle.Game.Board.Input;

/// <summary>What can keep the player from acting on the level.</summary>
[Flags]
public enum Hindrance
{
    None = 0,

    /// <summary>The input gate is closed, as during a move, or a loading screen shows.</summary>
    InputGate = 1,

    /// <summary>Somebody pauses the level: <see cref="Ui.PlayState.PausedBy"/>.</summary>
    Pause = 2,

    /// <summary>A power is being aimed or is at work.</summary>
    Power = 4,

    /// <summary>A lesson, a story or help is on the screen.</summary>
    Help = 8,

    /// <summary>There is no level, or it is still opening.</summary>
    Opening = 16,

    /// <summary>The board moves or shuffles, though the gate is open.</summary>
    Move = 32,

    /// <summary>The level is won or lost.</summary>
    Ending = 64,

    /// <summary>Something is being brought to the board, or the cloud syncs.</summary>
    Delivery = 128,

    /// <summary>Another window lies over the level.</summary>
    Window = 256,
}
