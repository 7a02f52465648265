namespace Tundrelle.Game.Ui.Stack;

/// <summary>A component of a window that is asked before the back key closes the window.</summary>
public interface INavigationController
{
    /// <summary>Returns whether the window may close. It may act instead, such as by closing a drawer, and return false.</summary>
    bool OnBackButton();
}
