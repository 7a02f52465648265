using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social.Requests;

/// <summary>A popup in which the player ticks friends and sends them one kind of request. It stays open afterwards.</summary>
public abstract class FriendPicker : Popup
{
    private const int MostRecipients = 50;
    private const float BatchPause = 0.5f;

    private List<Person> _people = [];
    private bool _isSending;

    protected static FacebookManager Manager => FacebookManager.instance;

    protected abstract RequestKind Kind { get; }

    protected abstract IEnumerable<Person> People { get; }

    private TickList List => Object.GetBelow<TickList>(alsoInactive: true)!;

    [Bound]
    public void OnAcceptButtonPressed() => Answer(() =>
    {
        if (!_isSending && LoginToFacebook.Require() && List.TickedOf(_people) is { Count: > 0 } ticked)
            SendLifeRequest(new(ticked.Select(static person => person.id).Chunk(MostRecipients)));
    });

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    protected override void OnFirstFrame()
    {
        ShowRows();
        Manager.GetPlayingFriendsList();
    }

    protected override void OnEnable() => Manager.OnPlayingFriendsListReceived += ShowRows;

    protected override void OnDisable() => Manager.OnPlayingFriendsListReceived -= ShowRows;

    protected void ShowRows()
    {
        _people = [.. People];
        Object.FindBelow("txt-nobody")!.Active = _people.Count == 0;
        List.Show(_people, static (row, person) =>
        {
            row.Find<Label>("Text-name")!.Text = Label.Literal(person.name);
            FacebookImageUpdator.Show(row, person.id);
        });
    }

    /// <summary>Sends one batch after the other; a failure drops the rest.</summary>
    private void SendLifeRequest(Queue<string[]> batches)
    {
        _isSending = true;
        Manager.SendAppRequest(Kind, batches.Dequeue(), reached =>
        {
            _isSending = reached.Count > 0 && batches.Count > 0;
            if (_isSending)
                Later(BatchPause, () => SendLifeRequest(batches));
            else if (reached.Count > 0 && !IsDestroyed)
                Celebrate();
        });
    }

    private void Celebrate()
    {
        Object.PlaySound("friendsSent");
        World.Spawn("Parts/Social/HeartBurst", Object);
    }
}

public sealed class FacebookInviteFriends : FriendPicker
{
    protected override RequestKind Kind => RequestKind.Invite;

    protected override IEnumerable<Person> People => Manager.lstInvitableFriendsData;
}
