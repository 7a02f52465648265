using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>The settings card for the e-mail account. It is absent without accounts, and on a device that has had a social login.</summary>
public sealed class PelButton : Popup
{
    public SceneObject LoginPanel { get; set; } = null!;

    public SceneObject LogoutPanel { get; set; } = null!;

    public Label txt_email { get; set; } = null!;

    private bool IsOffered
        => AccountManager.instance.Service is not null && !SocialAccount.isUserLoggedIn && World.Preferences.GetInt(DataBaseManager.HasLoggedInKey) == 0;

    [Bound]
    public void OnPelButtonPressed() => Answer(OpenAccount, 0.5f);

    /// <summary>It listens even while it is hidden.</summary>
    protected override void OnCreate()
    {
        AccountManager.instance.Changed += Refresh;
        SocialAccount.Changed += Refresh;
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy()
    {
        AccountManager.instance.Changed -= Refresh;
        SocialAccount.Changed -= Refresh;
    }

    private static void OpenAccount()
    {
        if (RequireInternet())
            Open(AccountManager.IsLoggedIn ? nameof(PelLogoutScreen) : nameof(PelLoginScreen));
    }

    private void Refresh()
    {
        bool isLoggedIn = AccountManager.IsLoggedIn;
        (LoginPanel.Active, LogoutPanel.Active) = (!isLoggedIn, isLoggedIn);
        txt_email.Text = isLoggedIn ? Label.Literal(UserProfile.UserEmailId) : "";
        Object.Active = IsOffered;
    }
}
