using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Social.Requests;

/// <summary>A picker with two tabs. It opens on all friends; the other tab leaves out those who could only be invited.</summary>
public abstract class LifePicker : FriendPicker
{
    private bool _showsAll = true;

    protected override IEnumerable<Person> People => _showsAll ? Manager.Friends.Concat<Person>(Manager.lstInvitableFriendsData) : Manager.Friends;

    [Bound]
    public void OnAllFriendsTabSelected() => Answer(() => SelectTab(showsAll: true), 0);

    [Bound]
    public void OnPlayingFriendsTabSelected() => Answer(() => SelectTab(showsAll: false), 0);

    private void SelectTab(bool showsAll)
    {
        if (showsAll == _showsAll)
            return;
        _showsAll = showsAll;
        Object.FindBelow("btn-all")!.Find("active")!.Active = showsAll;
        Object.FindBelow("btn-playing")!.Find("active")!.Active = !showsAll;
        ShowRows();
    }
}

public sealed class FacebookSendLives : LifePicker
{
    protected override RequestKind Kind => RequestKind.SendLife;
}

public sealed class FacebookLives : LifePicker
{
    protected override RequestKind Kind => RequestKind.AskLife;
}
