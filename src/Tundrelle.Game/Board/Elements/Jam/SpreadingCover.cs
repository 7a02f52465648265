namespace Tundrelle.Game.Board.Elements.Jam;

/// <summary>A cover from which jam spreads. Its view answers the trigger "spread".</summary>
public abstract class SpreadingCover : Cover;
