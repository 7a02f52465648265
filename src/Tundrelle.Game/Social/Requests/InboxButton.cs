using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Requests;

/// <summary>The map's side button that opens the inbox. Its badge counts the waiting requests.</summary>
public sealed class InboxButton : Component
{
    private static FacebookManager Manager => FacebookManager.instance;

    [Bound]
    public void OnInboxButtonPressed() => GameUIController.instance.AnswerTap(this, OpenInbox);

    protected override void OnEnable()
    {
        Manager.OnApprequestListReceived += ShowBadge;
        Manager.OnLogoutCompleted += ShowBadge;
        StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdated;
        ShowBadge();
        Manager.GetAppRequestData();
    }

    protected override void OnDisable()
    {
        Manager.OnApprequestListReceived -= ShowBadge;
        Manager.OnLogoutCompleted -= ShowBadge;
        StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdated;
    }

    private static void OpenInbox()
    {
        if (!FacebookManager.isInternetAvailable)
            LoginToFacebook.Open();
        else
            StackManager.instance.SpawnUIScreen(Manager.isUserLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message");
    }

    /// <summary>Friends may have answered while the player was asking for lives.</summary>
    private static void OnScreenStatusUpdated(bool isSpawned, string screenName)
    {
        if (!isSpawned && screenName == "Facebook-Lives")
            Manager.GetAppRequestData();
    }

    private void ShowBadge()
    {
        int count = Manager.lstAppRequestsData.Count;
        Object.Find("badge")!.Active = count > 0;
        Object.Find<Label>("badge/txt-badge")!.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
