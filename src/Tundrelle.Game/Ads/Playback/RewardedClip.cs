using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Videos;

namespace Tundrelle.Game.Ads.Playback;

/// <summary>The demo network's rewarded video. It can be closed at any time, and rewards at its end.</summary>
public sealed class RewardedClip : FullScreenAd
{
    private const string Clip = "rewarded_clip";

    private double? _shownSeconds;

    public VideoPlayer Player { get; set; } = null!;

    public Image Progress { get; set; } = null!;

    public Label SecondsLeft { get; set; } = null!;

    /// <summary>Shows until the end.</summary>
    public SceneObject Watching { get; set; } = null!;

    /// <summary>Shows after the end.</summary>
    public SceneObject Earned { get; set; } = null!;

    internal static RewardedClip Open() => Open<RewardedClip>("Screens/Ads/RewardedClip");

    public override void Tick()
    {
        base.Tick();
        if (Player.Length == 0)
            return;
        Progress.Fill = (float)(Player.Time / Player.Length);
        double seconds = Math.Ceiling(Player.Length - Player.Time);
        if (seconds != _shownSeconds)
            (_shownSeconds, SecondsLeft.Text) = (seconds, seconds.ToString(CultureInfo.InvariantCulture));
    }

    protected override void OnCreate()
    {
        Player.Failed += Fail;
        Player.Ended += OnEnded;
        Player.Open(World.Content.Files.Read(Clip));
        Player.Play();
    }

    private void OnEnded()
    {
        (Watching.Active, Earned.Active) = (false, true);
        Reward();
    }
}
