using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Ui.Stack;

public sealed partial class StackManager
{
    private const float BackPause = 0.5f;

    /// <summary>Closes the top window unless it vetoes. The back key and all close buttons call this.</summary>
    /// <param name="ignoreInput">Works even while the input gate is closed; for the window's own buttons.</param>
    [Bound]
    public void OnBackButtonPressed(bool ignoreInput)
    {
        if (!ignoreInput && !InputController.canInput)
            return;
        InputController.instance.DisableInputForDelay(BackPause);
        if (PeekScreen() is not { } window)
            return;
        if (GetPrespawnedScreenData(window) is { isScreen: true })
            LeaveScreen(window);
        else
            CloseWindow(window);
    }

    /// <summary>Closes this window, even when another has opened over it. Does nothing when it is closed already.</summary>
    public void Close(SceneObject window)
    {
        if (PeekScreen() == window)
            OnBackButtonPressed(true);
        else if (_windows.Contains(window))
            CloseWindow(window);
    }

    /// <summary>
    /// Removes all windows above a screen of the scene, without transitions, and opens that screen behind the loading screen. A screen
    /// that is not on the stack takes the place of the topmost full screen.
    /// </summary>
    public void ReturnTo(string screenName, float loadTime)
    {
        bool isOnStack = GameWindowStack.Any(window => window.Name == screenName);
        while (PeekScreenName() != screenName && PopScreeen() is { } window)
        {
            Remove(window);
            if (!isOnStack && GetPrespawnedScreenData(window) is { isScreen: true })
                break;
        }
        Open(screenName, loadTime);
    }

    /// <summary>Uncovers the screen below. A full screen closes only if its <see cref="INavigationController"/> agrees.</summary>
    private void LeaveScreen(SceneObject screen)
    {
        if (screen.Get<INavigationController>()?.OnBackButton() != true)
            return;
        PopScreeen();
        bool removesItself = screen.OnWindowDepawned();
        if (PeekScreen() is { } below)
            Show(below);
        invokeScreenStatusMethod(false, screen.Name);
        if (!removesItself)
            screen.Active = false;
    }

    private void CloseWindow(SceneObject window)
    {
        if (window.Get<INavigationController>()?.OnBackButton() == false)
            return;
        _windows.Remove(window);
        window.Get<WindowPause>()?.Enabled = false;
        bool removesItself = window.OnWindowDepawned();
        invokeScreenStatusMethod(false, window.Name);
        window.Get<IWindowClosed>()?.OnWindowClosed();
        if (!removesItself)
            Remove(window);
    }

    private void Remove(SceneObject window)
    {
        if (GetPrespawnedScreenData(window) is null)
            window.Destroy();
        else
            window.Active = false;
    }
}
