namespace Tundrelle.Game.Ui.Stack;

/// <summary>A component of a window that acts when the back key or a close button has closed it, as a result does by returning to the map.</summary>
public interface IWindowClosed
{
    /// <summary>The window is off the stack and the listeners have been told; it may still be playing its closing transition.</summary>
    void OnWindowClosed();
}
