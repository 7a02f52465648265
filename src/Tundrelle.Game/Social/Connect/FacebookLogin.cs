using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Connect;

/// <summary>An offer to connect. A player who has never connected is promised the coins of the first login.</summary>
public class FacebookLogin : Popup
{
    /// <summary>The game offers this unasked only to a player who has never connected.</summary>
    internal static bool IsWorthOffering => Constants.isFacebookAvaiable && FacebookManager.isInternetAvailable
        && FacebookManager.instance.isFBInitialized && !FacebookManager.instance.isUserLoggedIn() && !FacebookManager.HasEverLoggedIn;

    [Bound]
    public void OnConnectButtonPressed() => Answer(Connect);

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    protected override void OnEnable()
    {
        if (GetType() == typeof(FacebookLogin))
            FirebaseController.analytics.LogScreenName(ScreenName.facebook_connect);
        Object.FindBelow("free-coins")!.Active = !FacebookManager.HasEverLoggedIn;
        Object.FindBelow("txt-friendsonmap")!.Active = FacebookManager.HasEverLoggedIn;
    }

    private void Connect()
    {
        Close();
        LoginToFacebook.Open();
    }
}

/// <summary>The offer after a won level.</summary>
public sealed class FacebookLogin_LevelCompleted : FacebookLogin;
