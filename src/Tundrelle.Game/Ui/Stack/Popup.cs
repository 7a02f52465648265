using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ui.Stack;

/// <summary>The component on the top node of a window that answers its buttons.</summary>
public abstract class Popup : Component
{
    /// <summary>True when the player is online. Otherwise it opens the input gate and shows the connection message.</summary>
    protected static bool RequireInternet()
    {
        if (UserProfile.instance?.isInternetAvailable() != false)
            return true;
        InputController.instance.EnableInput();
        StackManager.instance.ShowConnectionError();
        return false;
    }

    /// <inheritdoc cref="GameUIController.AnswerTap"/>
    protected void Answer(Action work, float delay = GameUIController.OnButtonClickMethodInvokeDelay, float pause = GameUIController.TapPause)
        => GameUIController.instance.AnswerTap(this, work, delay, pause);

    /// <summary>Closes this window, whatever has opened over it meanwhile.</summary>
    protected void Close() => StackManager.instance.Close(Object);

    /// <summary>Closes this window and opens another in its place.</summary>
    protected void GiveWayTo([NamesContent(ContentKind.Template, StackManager.Folder)] string window)
    {
        Close();
        Open(window);
    }

    /// <summary>Opens another window over this one.</summary>
    protected static SceneObject? Open([NamesContent(ContentKind.Template, StackManager.Folder)] string name)
        => StackManager.instance.SpawnUIScreen(name);
}
