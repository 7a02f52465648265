using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>A window of the shop. A level is paused from the first of them until the last has gone.</summary>
public abstract class ShopPopup : Component, IPausesLevel
{
    [Bound]
    public void OnClosePressed() => GameUIController.instance.AnswerTap(this, Close);

    protected void Close() => StackManager.instance.Close(Object);

    /// <summary>Shows the connection message when the player is offline.</summary>
    protected static bool CheckConnection()
    {
        if (UserProfile.instance?.isInternetAvailable() != false)
            return true;
        InputController.instance.EnableInput();
        StackManager.instance.ShowMessage("txt_error", "msg_internet");
        return false;
    }

    protected override void OnEnable() => PlayState.isGamePaused = true;

    protected override void OnDisable()
    {
        if (StackManager.instance.GameWindowStack.Any(window => window != Object && window.Get<IPausesLevel>() is not null))
            return;
        PlayState.isGamePaused = false;
        PlayState.OnMessageClosed();
    }
}
