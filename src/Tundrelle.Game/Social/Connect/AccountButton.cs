using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Connect;

/// <summary>A button of the settings or the menu that connects or logs out. Its parts follow the login.</summary>
public sealed class AccountButton : FriendsOnly
{
    public SceneObject? WhileLoggedOut { get; set; }

    public SceneObject? WhileLoggedIn { get; set; }

    /// <summary>Hides the whole button while the player is logged in.</summary>
    public bool GoesAtLogin { get; set; }

    [Bound]
    public void OnFacebookConnectButtonPressed() => GameUIController.instance.AnswerTap(this, static () =>
    {
        if (LoginToFacebook.Require())
            StackManager.instance.SpawnUIScreen("FacebookLogout_Message");
    });

    [Bound]
    public void OnSaveProgressButtonClicked()
        => GameUIController.instance.AnswerTap(this, static () => StackManager.instance.SpawnUIScreen(nameof(SaveYourProgress)));

    /// <summary>It listens even while it is hidden, since a logout brings it back.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        Manager.OnInitCompleted += OnLoginKnown;
        Manager.OnLoginCompleted += OnLoginKnown;
        Manager.OnLogoutCompleted += UpdateFacebookButton;
    }

    protected override void OnEnable() => UpdateFacebookButton();

    protected override void OnDestroy()
    {
        Manager.OnInitCompleted -= OnLoginKnown;
        Manager.OnLoginCompleted -= OnLoginKnown;
        Manager.OnLogoutCompleted -= UpdateFacebookButton;
    }

    private void OnLoginKnown(bool isLoggedIn) => UpdateFacebookButton();

    private void UpdateFacebookButton()
    {
        bool isLoggedIn = Manager.isUserLoggedIn();
        WhileLoggedIn?.Active = isLoggedIn;
        WhileLoggedOut?.Active = !isLoggedIn;
        if (GoesAtLogin)
            Object.Active = IsOffered && !isLoggedIn;
    }
}
