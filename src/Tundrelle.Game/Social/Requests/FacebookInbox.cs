using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Requests;

/// <summary>The lives that friends have sent, and their pleas for one. Accepting takes the ticked lives and answers the ticked pleas.</summary>
public sealed class FacebookInbox : Popup
{
    private List<AppRequestsData>? _requests;
    private bool _isAnswering;

    /// <summary>The list with its buttons.</summary>
    public SceneObject MessagesPanel { get; set; } = null!;

    public SceneObject NoMessagePanel { get; set; } = null!;

    public bool isInboxChanges { get; private set; }

    private static FacebookManager Manager => FacebookManager.instance;

    private TickList List => MessagesPanel.GetBelow<TickList>(alsoInactive: true)!;

    [Bound]
    public void OnAcceptButtonPressed() => Answer(Accept);

    [Bound]
    public void OnInviteButtonPressed() => Answer(() =>
    {
        Close();
        if (LoginToFacebook.Require())
            Open("Facebook-SendLives");
    });

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    protected override void OnFirstFrame()
    {
        Manager.OnApprequestListReceived += CreateMessageContainer;
        CreateMessageContainer();
        Manager.GetAppRequestData();
    }

    protected override void OnDisable()
    {
        Manager.OnApprequestListReceived -= CreateMessageContainer;
        if (isInboxChanges)
            Manager.GetAppRequestData();
    }

    private static void FillRow(SceneObject row, AppRequestsData request)
    {
        var (isLife, isPlea) = (request.Is(RequestKind.SendLife), request.Is(RequestKind.AskLife));
        row.Find<Label>("Text-name")!.setTextWithID(
            isLife ? "txt_fbmsglifeaccept" : isPlea ? "txt_fbmsglifesend" : "txt_fbmsgother", new TextFormation("###", Label.Literal(request.senderName)));
        row.Find("Image-life")!.Active = isLife;
        row.Find("Image-plea")!.Active = isPlea && !isLife;
        FacebookImageUpdator.Show(row, request.sender_uid);
    }

    /// <summary>An unchanged list keeps the player's ticks.</summary>
    private void CreateMessageContainer()
    {
        var requests = Manager.lstAppRequestsData;
        if (_requests?.SequenceEqual(requests) == true)
            return;
        _requests = [.. requests];
        NoMessagePanel.Active = requests.Count == 0;
        MessagesPanel.Active = requests.Count > 0;
        List.Show(_requests, FillRow);
    }

    private void Accept()
    {
        if (_isAnswering || !LoginToFacebook.Require())
            return;
        var ticked = List.TickedOf(_requests!);
        if (ticked.FindAll(static request => request.Is(RequestKind.SendLife)) is { Count: > 0 } lives)
        {
            LifeController.instance.OnLifeRefilled(lives.Count);
            Finish(lives, "lifeAddAnimationSound");
        }
        if (ticked.FindAll(static request => request.Is(RequestKind.AskLife) && !request.Is(RequestKind.SendLife)) is { Count: > 0 } pleas)
            SendMessages(pleas);
    }

    private void SendMessages(List<AppRequestsData> pleas)
    {
        _isAnswering = true;
        Manager.SendAppRequest(RequestKind.SendLife, [.. pleas.Select(static plea => plea.sender_uid)], reached =>
        {
            _isAnswering = false;
            if (reached.Count > 0)
                Finish(pleas.FindAll(plea => reached.Contains(plea.sender_uid)), "friendsSent");
        }, isAnswer: true);
    }

    private void Finish(List<AppRequestsData> handled, [NamesContent(ContentKind.Sound)] string sound)
    {
        isInboxChanges = true;
        Manager.DeleteAppRequests(handled);
        if (IsDestroyed)
            return;
        Object.PlaySound(sound);
        World.Spawn("Parts/Social/HeartBurst", Object);
    }
}
