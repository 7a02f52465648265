namespace Tundrelle.Game.Ui;

/// <summary>Marks a sheet above the window stack whose buttons work while the input gate is closed.</summary>
public interface IOwnInput;
