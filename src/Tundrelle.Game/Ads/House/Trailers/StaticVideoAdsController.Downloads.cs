using Tundrelle.Game.Ads.House.Downloads;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Ads.House.Trailers;

public sealed partial class StaticVideoAdsController
{
    /// <summary>The operator's values, and the preferences that keep them.</summary>
    public const string VersionKey = StoredKeys.CurrentVersionForVideoWSA,
        DownloadLimitKey = StoredKeys.SessionWiseVideoDownloadLimitForVideoWSA, ShowLimitKey = StoredKeys.SessionWiseShowVideoLimitForVideoWSA;

    private const string CountKey = "currentVersionVideoCountForVideoWSA";
    private const string ListFile = "VideoWSA.csv";
    private const float ListDelay = 2;

    private readonly DownloadCache _lists = new(RemoteFolder, Folder, CacheForm.Enciphered) { Bucket = Bucket.VideoAds };

    /// <summary>The version of the list that was read last.</summary>
    private int _listVersion;
    private int _downloads;
    private bool _isNewListPending;

    /// <summary>0 until the operator has announced a list.</summary>
    public int currentVersion => World.Preferences.GetInt(VersionKey);

    public int sessionWiseVideoDownloadLimit => World.Preferences.GetInt(DownloadLimitKey, 5);

    /// <summary>0 switches the trailers off.</summary>
    public int sessionWiseShowVideoLimit => World.Preferences.GetInt(ShowLimitKey, 2);

    /// <summary>Takes one of the operator's values; other names are ignored. The version is given as "VERSION,COUNT".</summary>
    public void SetValueFromAWS(string getKey, string getValue)
    {
        if (getKey.Contains(VersionKey))
        {
            SetVersion(getValue.Split(','));
        }
        else if (getKey.Contains(DownloadLimitKey))
        {
            World.Preferences.SetInt(DownloadLimitKey, ExtentionMenthods.TryParseInt(getValue, sessionWiseVideoDownloadLimit));
        }
        else if (getKey.Contains(ShowLimitKey))
        {
            int limit = ExtentionMenthods.TryParseInt(getValue, sessionWiseShowVideoLimit);
            if (limit > 0 && sessionWiseShowVideoLimit == 0)
                RestartDownloads();
            World.Preferences.SetInt(ShowLimitKey, limit);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _listVersion = currentVersion;
        if ((currentVersion != 0 || HouseAdSettings.UsesSamples) && !ReadList())
            FetchList();
    }

    private void SetVersion(string[] numbers)
    {
        if (_isNewListPending)
            return;
        World.Preferences.SetInt(VersionKey, ExtentionMenthods.TryParseInt(numbers[0], 1));
        World.Preferences.SetInt(CountKey, ExtentionMenthods.TryParseInt(numbers.ElementAtOrDefault(1), 0));
        if (_listVersion >= currentVersion)
            return;
        (_isNewListPending, _downloads) = (true, 0);
        _lists.Delete(ListFile);
        _listed.Clear();
        _remaining.Clear();
        Later(ListDelay, FetchList);
    }

    private void FetchList() => Fetch(_lists, ListFile, outcome =>
    {
        _isNewListPending = false;
        if (outcome == Download.Present)
            ReadList();
    });

    /// <returns>Whether the cache has a list.</returns>
    private bool ReadList()
    {
        if (_lists.ReadText(ListFile) is not { } text)
            return false;
        _listed.AddRange(VideoDetailsForWSA.ReadList(text).Where(static video => video.windowStoreId != HouseAdSettings.WindowsAppId
            && DownloadCache.IsSafeName(video.VideoFile) && DownloadCache.IsSafeName(video.IconFile)));
        _listVersion = currentVersion;
        if (sessionWiseShowVideoLimit > 0)
            RestartDownloads();
        return true;
    }

    private void RestartDownloads()
    {
        _downloads = sucessfullyShowVideoCount = 0;
        foreach (var video in _listed)
            video.isVideoDownloaded = _videos.Has(video.VideoFile) && _icons.Has(video.IconFile);
        DownloadVideoFromS3();
    }

    /// <summary>Fetches the next entry's icon, then its trailer, and goes on whatever the outcome.</summary>
    private void DownloadVideoFromS3()
    {
        if (_downloads >= sessionWiseVideoDownloadLimit || _listed.Find(static video => !video.isVideoDownloaded && !video.isVideoDownloadedFailed) is not { } next)
            return;
        next.isVideoDownloadedFailed = true;
        if (_icons.Has(next.IconFile))
            FetchVideo(next);
        else
            Fetch(_icons, next.IconFile, _ => FetchVideo(next));
    }

    private void FetchVideo(VideoDetailsForWSA video)
    {
        if (_videos.Has(video.VideoFile))
        {
            // A later step, so that a long list cannot overflow the stack.
            Later(0, DownloadVideoFromS3);
            return;
        }
        Fetch(_videos, video.VideoFile, outcome =>
        {
            if (outcome == Download.Present)
                (video.isVideoDownloaded, _downloads) = (true, _downloads + 1);
            DownloadVideoFromS3();
        });
    }

    /// <summary>Drops the answer if the version has changed meanwhile.</summary>
    private void Fetch(DownloadCache cache, string name, Action<Download> then)
    {
        int version = currentVersion;
        cache.Fetch(name, outcome =>
        {
            if (version == currentVersion)
                then(outcome);
        });
    }
}
