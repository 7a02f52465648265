using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Connect;

/// <summary>Asks before the logout.</summary>
public sealed class FacebookLogout_Message : Popup
{
    [Bound]
    public void OnDisconnectButtonPressed() => Answer(() =>
    {
        FacebookManager.instance.Logout();
        Close();
    });
}

/// <summary>Offers to keep the progress in an account.</summary>
public sealed class SaveYourProgress : Popup
{
    [Bound]
    public void OnFacebookConnectButton() => Answer(() =>
    {
        Close();
        LoginToFacebook.Open();
    });
}
