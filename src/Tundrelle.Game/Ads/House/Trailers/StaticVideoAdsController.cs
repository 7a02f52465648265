using Tundrelle.Engine.Videos;
using Tundrelle.Game.Ads.House.Downloads;
using Tundrelle.Game.Ads.House.OwnBanners;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Ads.House.Trailers;

/// <summary>The trailers of the maker's other games, which the Windows-store edition shows as rewarded videos: each once in a cycle, a few in a run.</summary>
public sealed partial class StaticVideoAdsController : Singleton<StaticVideoAdsController>
{
    private const string RemoteFolder = "video", Folder = "VideoAdsWSA";

    private readonly DownloadCache _videos = new(RemoteFolder, Folder) { Bucket = Bucket.VideoAds, Accepts = static file => WebpVideo.Read(file) is not null };
    private readonly DownloadCache _icons = new(RemoteFolder, Folder) { Bucket = Bucket.VideoAds, Accepts = AdPicture.IsUsable };
    private readonly List<VideoDetailsForWSA> _listed = [];
    private readonly List<VideoDetailsForWSA> _remaining = [];

    /// <summary>The player closed a trailer after its end.</summary>
    public event Action? OnAdVideoCompleted;

    /// <summary>There was no trailer, or it was stopped early or could not be played.</summary>
    public event Action? OnAdVideoFailed;

    public IReadOnlyList<VideoDetailsForWSA> lstVideoDetails => _listed;

    public VideoDetailsForWSA? currentActiveVideoDetails { get; private set; }

    /// <summary>Trailers that were watched to the end in this run.</summary>
    public int sucessfullyShowVideoCount { get; private set; }

    /// <summary>Also begins a new cycle when the last is used up.</summary>
    public bool isVideoAviableToShow()
    {
        if (sucessfullyShowVideoCount >= sessionWiseShowVideoLimit)
            return false;
        if (_remaining.Count == 0)
            _remaining.AddRange(_listed.Where(static video => video.isVideoDownloaded));
        foreach (var video in _remaining)
            video.isVideoDownloaded = _videos.Has(video.VideoFile);
        _remaining.RemoveAll(static video => !video.isVideoDownloaded);
        return _remaining.Count > 0;
    }

    /// <summary>Plays the next trailer of the cycle. Exactly one of the two events follows.</summary>
    public void showRewardVideoForWSA()
    {
        if (TakeNextVideo() is not { } video)
        {
            OnAdVideoFailed?.Invoke();
            return;
        }
        var banner = World.FindComponent<StaticBannerAdsController>();
        banner?.TemporaryDisableAds();
        var player = FullScreenAd.Open<TrailerPlayer>("Screens/Ads/Trailer");
        player.Rewarded += () => sucessfullyShowVideoCount++;
        player.Closed += _ =>
        {
            banner.Live()?.TemporaryEnableAds();
            (player.isWatchVideoCompleted ? OnAdVideoCompleted : OnAdVideoFailed)?.Invoke();
        };
        Play(video, player);
    }

    internal void Play(VideoDetailsForWSA video, TrailerPlayer player) => player.Play(video, _videos.Read(video.VideoFile), _icons.LoadPicture(video.IconFile));

    private VideoDetailsForWSA? TakeNextVideo()
    {
        currentActiveVideoDetails = null;
        while (currentActiveVideoDetails is null && _remaining.Count > 0)
        {
            var video = World.Looks.Pick(_remaining);
            _remaining.Remove(video);
            if (_videos.Has(video.VideoFile))
                currentActiveVideoDetails = video;
        }
        return currentActiveVideoDetails;
    }
}
