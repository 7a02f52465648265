using Tundrelle.Engine.Videos;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Ads;

public enum VideoEnd
{
    Watched,
    ClosedEarly,
    Broken,
}

/// <summary>Plays the viewer of the demo network's rewarded video.</summary>
internal static class Videos
{
    public static TheoryData<VideoEnd> Ends => [.. Enum.GetValues<VideoEnd>()];

    /// <summary>Keeps a world clear of adverts until <see cref="AwaitLoaded"/>.</summary>
    public static void Withhold() => AdClient.Current.Network = new SleepingNetwork();

    public static void AwaitLoaded(AdPlacement placement = AdPlacement.Other)
    {
        (AdClient.Current.Network as SleepingNetwork)?.Wake();
        Assert.True(World.Current.RunUntil(() => RewardedVideo.IsAvailable(placement), 15), "no video was loaded");
    }

    /// <summary>Waits for the video to open, ends it that way and returns in the step of its outcome.</summary>
    public static void Finish(VideoEnd end)
    {
        var world = World.Current;
        Assert.True(world.RunUntil(() => FullScreenAd.IsShowing, 3), "no video opened");
        if (end == VideoEnd.Broken)
        {
            world.FindComponent<VideoPlayer>()!.Open("not a video"u8.ToArray());
        }
        else
        {
            world.Run(end == VideoEnd.Watched ? 5.5 : 2);
            var button = world.Find(end == VideoEnd.Watched ? "btn-video-collect" : "btn-video-close");
            world.Input.ReportClick(world.View.ToPixel(button!.Position));
        }
        Assert.True(world.RunUntil(() => !RewardedVideo.IsPlaying, 1), "the video had no outcome");
    }

    /// <summary>The same, and waits until the game takes input again.</summary>
    public static void FinishAndSettle(VideoEnd end, double seconds = 2)
    {
        Finish(end);
        World.Current.Run(seconds);
        Assert.True(World.Current.RunUntil(() => InputController.canInput, 10), "the input gate stayed closed");
        Assert.Equal(0, World.Current.Log.ErrorCount);
    }

    /// <summary>Does not finish its start until it is woken, and then gives way to the game's own network.</summary>
    private sealed class SleepingNetwork : IAdNetwork
    {
        private Action? _started;

        public void Initialize(Action done) => _started = done;

        public void SetConsent(bool personalised) { }

        public void Load(AdKind kind, string unit, IReadOnlyDictionary<string, string> extras, Action<IAd?, AdError?> done) { }

        public void Wake()
        {
            AdClient.Current.Network = null!;
            _started?.Invoke();
        }
    }
}
