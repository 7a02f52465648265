namespace Tundrelle.Game.Ui.Stack;

/// <summary>Marks a component whose window pauses the level from its opening until it is closed.</summary>
public interface IPausesLevel;
