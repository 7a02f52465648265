namespace Tundrelle.Game.Board.Lessons;

/// <summary>What the board reports to a running lesson.</summary>
public enum LessonCue
{
    SwapBegan,
    Tapped,
    MoveEnded,

    /// <summary>A machine is about to make the ice cream of <see cref="Forced.IceCreamAt"/>.</summary>
    FillerStarted,

    /// <summary>At least one small yeti has jumped, and the board has settled.</summary>
    SmallYetisMoved,

    /// <summary>The taught power was armed for the first time.</summary>
    PowerArmed,

    /// <summary>The swap power has its first candy.</summary>
    PowerPicked,

    /// <summary>The taught power was set off.</summary>
    PowerUsed,
}
