namespace Tundrelle.Game.Ui.Stack;

/// <summary>Stands on the top object of a window's template: the window pauses the level from its opening until it is closed.</summary>
public interface IPausesLevel;
