using Tundrelle.Game.Ads.House.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.House.Catalogue;

public sealed partial class SpotAdController
{
    private const float LoadDelay = 0.5f;
    private const float ButtonDelay = 0.3f;
    private const string ListFile = "SpotAd_GameDetails.csv";

    /// <summary>The version of the list that the server has announced, and the one whose pictures were complete.</summary>
    private const string AnnouncedVersion = StoredKeys.SpotAdDataUpdate, CompleteVersion = "SpotAdDataUpdateDate";
    private const string LandscapeVersion = "SpotAdLandscapeLastUpdateDate";
    private const string KidsIconsComplete = "KidsIconDownloade";

    private readonly DownloadCache _lists = new("SpotAdCsv", $"{Folder}/CSV", CacheForm.Enciphered);

    /// <summary>The version of the list in use; null for an outdated copy.</summary>
    private string? _version;

    /// <summary>A load has begun; tells whether the operator has announced a new version.</summary>
    public event Action<bool>? Loading;

    private bool HasPlayedEnough => SessionManager.instance.SessionCount >= FirebaseController.remoteConfig.SpotAd_Download_Start_SessionCount;

    /// <summary>
    /// Reads or downloads the list and then its pictures. That needs the player's consent, and either enough sessions or a
    /// visit to the more-games screen, which brings only the children's icons.
    /// </summary>
    public void LoadSpotAd()
    {
        var preferences = World.Preferences;
        if (!HouseAdSettings.IsOn || HouseAdSettings.UsesSamples || preferences.GetInt(StoredKeys.PersonalizeEnabled) != 1)
            return;
        if (preferences.GetInt(StoredKeys.MoreGamesOpen) != 1 && !HasPlayedEnough)
            return;
        CancelCalls(nameof(LoadSpotAdData));
        Later(LoadDelay, LoadSpotAdData);
    }

    /// <summary>Fetches the general tab's pictures for the landscape banner.</summary>
    [Dormant("the landscape banner has no place on a desktop")]
    public IEnumerator<Wait> DownloadSpotAdsLandscapeIcons()
    {
        var games = ParentGameList;
        string? stamp = World.Preferences.GetString(LandscapeVersion) == _version ? "" : null;
        return _landscapeIcons.FetchAll([.. games.Select(game => new WantedFile(game.LandscapeIconName, Stamp: stamp))], () =>
        {
            if (games.Any(game => _landscapeIcons[game.LandscapeIconName] != Download.Present))
                return;
            IsSpotAdLandscapeIconAvailable = true;
            NoteVersion(LandscapeVersion);
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _builtIn = GameList.ReadBuiltIn(World.Content.Files.ReadText("HouseAds/SpoadDetails_local") ?? "");
        if (HouseAdSettings.UsesSamples)
            ShowSamples();
        else if (HouseAdSettings.IsOn)
            Later(LoadDelay, LoadData);
    }

    private void ShowSamples()
    {
        _list = GameList.Read(_lists.ReadText(ListFile) ?? "");
        (ParentGameList, ChildGameList) = (_list.Parent, _list.Child);
        IsSpotAdShow = IsKidsIconDownloaded = IsSpotAdAvailable = IsSpotAdLandscapeIconAvailable = ParentGameList.Count > 0;
    }

    private void LoadData()
    {
        LoadSpotAd();
        // Until the children's icons have been complete once, the button leads to the built-in list.
        if (World.Preferences.GetInt(KidsIconsComplete) == 0 && World.Preferences.GetString(StoredKeys.MoreGamesLastSelectedTab, "Parent") == "Parent")
            Later(ButtonDelay, ShowButton);
    }

    private void ShowButton() => IsSpotAdShow = true;

    private void LoadSpotAdData()
    {
        string announced = World.Preferences.GetString(AnnouncedVersion, "2020-07-04 06:51:46").Trim();
        // A web folder without the cloud's constants has no way to announce a version. It is asked at each load, and the cached list serves offline.
        bool hasNoVersion = HouseAdSettings.Address is not null && !World.Preferences.Has(AnnouncedVersion);
        bool isNew = hasNoVersion || World.Preferences.GetString(CompleteVersion) != announced;
        Loading?.Invoke(isNew);
        if (!isNew && ReadSpotAdDataCSV(announced))
            return;
        _lists.Fetch(ListFile, outcome =>
        {
            if (outcome == Download.Present)
                ReadSpotAdDataCSV(announced);
            else if (hasNoVersion)
                ReadSpotAdDataCSV(null);
        });
    }

    /// <returns>Whether the cache has a list.</returns>
    private bool ReadSpotAdDataCSV(string? version)
    {
        if (_lists.ReadText(ListFile) is not { } text)
            return false;
        (_list, _version) = (GameList.Read(text), version);
        Stop(nameof(DownloadPictures));
        Start(nameof(DownloadPictures), DownloadPictures());
        return true;
    }

    private IEnumerator<Wait> DownloadPictures()
    {
        yield return Fetch(_icons, _list.Child.Select(IconOf));
        if (!HasPlayedEnough)
            yield break;
        yield return Fetch(_icons, _list.Parent.Select(IconOf));
        yield return Fetch(_banners, _list.Parent.Select(BannerOf));
        yield return Fetch(_banners, _list.Child.Select(BannerOf));

        Wait Fetch(DownloadQueue queue, IEnumerable<WantedFile> files)
            => Start(nameof(DownloadPictures), queue.FetchAll([.. files], CheckAllIconAndBannerDownloaded));

        // An icon without a stamp is fetched at every load.
        static WantedFile IconOf(SpotAdDetails game) => new(game.IconName, game.GameId, game.UpdateDateAndTime.Length > 0 ? game.UpdateDateAndTime : null);

        static WantedFile BannerOf(SpotAdDetails game) => new(game.BannerName, game.GameId, game.UpdateDateAndTime);
    }

    /// <summary>A failed download holds its tab back until the next load. A game with an unusable picture is left out.</summary>
    private void CheckAllIconAndBannerDownloaded()
    {
        if (!IsKidsIconDownloaded && _list.Child.All(game => _icons[game.IconName] != Download.Failed) && Usable(_list.Child) is [_, ..] kids)
        {
            (ChildGameList, IsKidsIconDownloaded) = (kids, true);
            World.Preferences.SetInt(KidsIconsComplete, 1);
            Announce();
        }
        if (!IsSpotAdAvailable && _list.Parent.Concat(_list.Child).All(IsSettled) && Usable(_list.Parent) is [_, ..] games)
        {
            (ParentGameList, ChildGameList, IsSpotAdAvailable) = (games, Usable(_list.Child), true);
            Announce();
        }

        bool IsSettled(SpotAdDetails game) => _icons[game.IconName] != Download.Failed && _banners[game.BannerName] != Download.Failed;

        SpotAdDetails[] Usable(IEnumerable<SpotAdDetails> tab)
            => [.. tab.Where(game => _icons[game.IconName] != Download.Unusable && _banners[game.BannerName] != Download.Unusable)];

        void Announce()
        {
            NoteVersion(CompleteVersion);
            ShowButton();
        }
    }

    private void NoteVersion(string key)
    {
        if (_version is not null)
            World.Preferences.SetString(key, _version);
    }
}
