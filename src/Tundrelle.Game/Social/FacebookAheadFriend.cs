using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Social.Sharing;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social;

/// <summary>Shows the player passing a friend who is still on the level just won, and offers to share it.</summary>
public sealed class FacebookAheadFriend : Popup
{
    /// <summary>Seconds that the maker's server gets to compose the picture.</summary>
    private const float ComposeSeconds = 3;

    private const float HopDelay = 0.55f;

    private int _level;
    private Person? _friend;

    public SceneObject beatingFriend { get; set; } = null!;

    public SceneObject beatedFriend { get; set; } = null!;

    public Label message { get; set; } = null!;

    /// <param name="isAheadAll">Names no friend.</param>
    public void SetAhedadFriendData(int levelNo, bool isAheadAll)
    {
        _level = levelNo;
        _friend = isAheadAll ? null : FacebookManager.instance.Friends.FirstOrDefault(friend => friend.LastUnlockedLevel == levelNo);
        Show(beatingFriend, FacebookManager.MeId, FacebookManager.MeName);
        Show(beatedFriend, _friend?.id ?? "", _friend?.name ?? "");
        message.setTextWithID(_friend is null ? "txt_aheadOfAll" : "txt_aheadOfFriend", new TextFormation("###", Label.Literal(_friend?.FirstName ?? "")));
        Later(HopDelay, () => Object.PlaySound("friendsPassed"));
    }

    [Bound]
    public void OnShareButtonPressed()
    {
        if (_friend is not { } friend || !WebServer.IsReachable)
        {
            Answer(ShareButtonClickCalled);
            return;
        }
        Answer(() =>
        {
            WebServer.RequestShareImage("ahead_single", FacebookManager.MeId, friend.id, static _ => { });
            Later(ComposeSeconds, ShareButtonClickCalled);
        }, delay: 0, pause: ComposeSeconds + 0.5f);
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    private static void Show(SceneObject side, string id, string name)
    {
        FacebookImageUpdator.Show(side, id);
        side.FindBelow("Text-Name")!.Get<Label>()!.Text = Label.Literal(Person.FirstWordOf(name));
    }

    private void ShareButtonClickCalled()
    {
        if (!LoginToFacebook.Require())
            return;
        DataBaseManager.instance.EnableCommonSync(ShouldCallDisableLoading: true, UserProfile.DefaultThresoldTime);
        (_friend is null ? Post.AheadOfAll(_level) : Post.AheadOf(_friend, _level)).Share(isDone =>
        {
            DataBaseManager.instance.DisableCommonSync(DisableForcefully: false);
            if (isDone && !IsDestroyed)
                Close();
        });
    }
}
