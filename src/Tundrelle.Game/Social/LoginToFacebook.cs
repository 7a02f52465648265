using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social;

/// <summary>The connection screen: it logs in and shows how that went.</summary>
public sealed class LoginToFacebook : Popup
{
    public const string WindowName = "Facebook-Connection";

    private const float ConnectDelay = 0.25f;
    private const float PatienceSeconds = 10;
    private const float FillSeconds = 1f / 3;

    public Label txtConnectionTitle { get; set; } = null!;

    public Label txtConnectionDesc { get; set; } = null!;

    public SceneObject ConnectionLoading { get; set; } = null!;

    public SceneObject ConnectionSuccess { get; set; } = null!;

    public SceneObject ConnectionFail { get; set; } = null!;

    public SceneObject btnClose { get; set; } = null!;

    public SceneObject btnOK { get; set; } = null!;

    /// <summary>False shows the failure without trying.</summary>
    public bool isConnectionCalled { get; set; } = true;

    /// <summary>Opens the screen; offline it shows the failure at once.</summary>
    public static SceneObject Open()
    {
        var window = Open(WindowName)!;
        window.Get<LoginToFacebook>()!.isConnectionCalled = FacebookManager.isInternetAvailable;
        return window;
    }

    /// <summary>True when the player is online and logged in. Otherwise it opens the screen.</summary>
    public static bool Require()
    {
        if (FacebookManager.instance.isUserLoggedIn())
            return true;
        Open();
        return false;
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    protected override void OnEnable() => FacebookManager.instance.OnLoginCompleted += OnLoginCompleted;

    protected override void OnDisable() => FacebookManager.instance.OnLoginCompleted -= OnLoginCompleted;

    protected override void OnFirstFrame()
    {
        if (isConnectionCalled)
            Later(ConnectDelay, ConnectingToFacebook);
        else
            ShowResult(isSuccess: false);
    }

    private void ConnectingToFacebook()
    {
        if (!StackManager.instance.GameWindowStack.Contains(Object))
            return;
        if (FacebookManager.instance.isUserLoggedIn())
        {
            ShowResult(isSuccess: true);
            return;
        }
        InputController.instance.DisableInputForDelay(PatienceSeconds);
        Later(PatienceSeconds, EnableCloseButton);
        FacebookManager.instance.Login();
    }

    private void EnableCloseButton() => btnClose.Active = true;

    private void OnLoginCompleted(bool isSuccess)
    {
        CancelCalls();
        ShowResult(isSuccess);
        InputController.instance.EnableInput();
    }

    private void ShowResult(bool isSuccess)
    {
        ConnectionLoading.Active = false;
        ConnectionSuccess.Active = btnClose.Active = isSuccess;
        ConnectionFail.Active = !isSuccess;
        btnOK.Active = true;
        txtConnectionTitle.setTextWithID(isSuccess ? "txt_connect_fb_success_title" : "txt_connect_fb_fail_title");
        txtConnectionDesc.setTextWithID(isSuccess ? "txt_connect_fb_success_desc" : "txt_connect_fb_fail_desc");
        Object.PlaySound(isSuccess ? "friendsConnected" : "friendsNotConnected");
        var status = (isSuccess ? ConnectionSuccess : ConnectionFail).FindBelow("Image-connect-status")!.Get<Image>()!;
        World.Tweens.Value(status.Object, 0, 1, FillSeconds, fill => status.Fill = fill).Ease(Ease.Linear);
    }
}
