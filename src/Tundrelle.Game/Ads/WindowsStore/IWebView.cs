using Tundrelle.Engine.Outside;
using Tundrelle.Game.Ads.Playback;

namespace Tundrelle.Game.Ads.WindowsStore;

/// <summary>The states of a web view's ad, as its page names them.</summary>
public enum IronPelStatus
{
    NONE,
    INIT_ERROR,
    READY,
    OPEN,
    CLOSE,
    COMPLETION,
    NO_CAMPAIGNS,
    AD_BLOCK,
}

/// <summary>The port to a web view whose page shows a rewarded video.</summary>
public interface IWebView
{
    /// <param name="notify">Gets the name of each state, on the world's thread and never inside a call.</param>
    void Load(string page, Action<string> notify);

    void ShowAd();
}

/// <summary>The web view that the game ships with. It embeds no browser, and reports the states around the demo clip.</summary>
public sealed class DemoWebView(World world) : IWebView
{
    private readonly InboxLine _line = world.Inbox.OpenLine();
    private Action<string>? _notify;

    public void Load(string page, Action<string> notify)
    {
        _notify = notify;
        Send(IronPelStatus.READY);
    }

    public void ShowAd()
    {
        var clip = RewardedClip.Open();
        Send(IronPelStatus.OPEN);
        clip.Rewarded += () => Send(IronPelStatus.COMPLETION);
        clip.Closed += _ =>
        {
            Send(IronPelStatus.CLOSE);
            Send(IronPelStatus.READY);
        };
    }

    private void Send(IronPelStatus status) => _line.Post(() => _notify?.Invoke(status.ToString()));
}
