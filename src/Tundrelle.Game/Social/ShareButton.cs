using Tundrelle.Engine.Binding;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Social.Sharing;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social;

/// <summary>What a window lets the player share.</summary>
public enum ShareTopic
{
    LevelComplete,
    EpisodeUnlock,
    DailyReward,
    MegaBonus,
    LevelGift,
    ThemeGift,
    ThemeBox,
    EventReward,
}

/// <summary>A window whose post names a number: the episode that was unlocked, or the daily reward that was drawn.</summary>
public interface IShareSubject
{
    int SharedNumber { get; }
}

/// <summary>The share button of every window. It logs in first if need be, and a completed share closes its window.</summary>
public sealed class ShareButton : FriendsOnly
{
    private const float AfterLoginDelay = 1;

    /// <summary>The connection screen that this button opened.</summary>
    private SceneObject? _connection;

    private bool _isUnfinished;

    public ShareTopic Topic { get; set; }

    protected override bool IsOffered => base.IsOffered && (Topic != ShareTopic.LevelGift || Manager.isUserLoggedIn());

    private SceneObject? Window => Object.GetAbove<Popup>()?.Object;

    private Post Post => Post.About(Topic, Object.GetAbove<IShareSubject>()?.SharedNumber ?? 0);

    [Bound]
    public void OnShareButtonPressed() => GameUIController.instance.AnswerTap(this, ShareButtonClickCalled);

    protected override void OnEnable() => Manager.OnLoginCompleted += OnLoginCompleted;

    protected override void OnDisable()
    {
        Manager.OnLoginCompleted -= OnLoginCompleted;
        if (_isUnfinished)
            Record(isDone: false);
    }

    private void ShareButtonClickCalled()
    {
        if (Manager.isUserLoggedIn())
            ShareDialogCalled();
        else if (!FacebookManager.isInternetAvailable && Post.ReportsOfflineByMessage)
            StackManager.instance.ShowConnectionError();
        else
            _connection = LoginToFacebook.Open();
    }

    private void OnLoginCompleted(bool isSuccess)
    {
        if (isSuccess && _connection.Live() is { } connection)
        {
            Later(AfterLoginDelay, () =>
            {
                StackManager.instance.Close(connection);
                Later(GameUIController.TapPause, ShareDialogCalled);
            });
        }
        else if (Topic == ShareTopic.EpisodeUnlock && _connection.Live() is { } failed)
        {
            Start(CloseWindowAfter(failed));
        }
        _connection = null;
    }

    /// <summary>A failed login ends the celebration of an episode, once the player has read of the failure.</summary>
    private IEnumerator<Wait> CloseWindowAfter(SceneObject connection)
    {
        yield return Wait.Until(() => !StackManager.instance.GameWindowStack.Contains(connection));
        StackManager.instance.Close(Window!);
    }

    private void ShareDialogCalled()
    {
        if (!Manager.isUserLoggedIn() || StackManager.instance.PeekScreen() != Window)
            return;
        _isUnfinished = true;
        Post.Share(OnShareCompleted);
    }

    private void OnShareCompleted(bool isDone)
    {
        if (!isDone || IsDestroyed || Window is not { } window)
            return;
        Record(isDone: true);
        window.PlaySound("friendsSent");
        if (Topic == ShareTopic.LevelComplete)
            return;
        Object.Active = false;
        StackManager.instance.Close(window);
    }

    private void Record(bool isDone)
    {
        _isUnfinished = false;
        if (Post.SharingFrom(Topic) is { } source && (isDone || Topic != ShareTopic.ThemeBox))
            DataBaseManager.instance.InsertSharingData(source, "Facebook", isRewardGiven: false, isDone, Manager.Friends.Count());
    }
}
