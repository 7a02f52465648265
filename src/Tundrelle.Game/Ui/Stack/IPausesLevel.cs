namespace Tundrelle.Game.Ui.Stack;

/// <summary>Marks a window that pauses the level while it is open. A message that closes over it leaves the level paused.</summary>
public interface IPausesLevel;
