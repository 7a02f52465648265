namespace Tundrelle.Game.Ui.Stack;

/// <summary>A component of a window that has a say when the player goes back.</summary>
public interface INavigationController
{
    /// <summary>May the window close? It may also do something of its own, such as closing a drawer, and say no.</summary>
    bool OnBackButton();
}
