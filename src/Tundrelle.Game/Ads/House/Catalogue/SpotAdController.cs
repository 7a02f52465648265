using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ads.House.Downloads;

namespace Tundrelle.Game.Ads.House.Catalogue;

/// <summary>The catalogue of the maker's other games: two tabs in priority order, their pictures and their store pages.</summary>
public sealed partial class SpotAdController : Singleton<SpotAdController>
{
    private const string Folder = "SpotAdData";

    private readonly DownloadQueue _icons = new(Pictures("SpotAdIcons", "Icon"), new($"{Folder}/SpotAdDateAndTime_Icon.csv"));
    private readonly DownloadQueue _banners = new(Pictures("SpotAdBannerGoogle", "Banner"), new($"{Folder}/SpotAdDateAndTime_Banner.csv"));
    private readonly DownloadQueue _landscapeIcons = new(Pictures("LandscapeBanner", "LandscapeIcon"));
    private GameList _list = GameList.Empty;
    private GameList _builtIn = GameList.Empty;

    /// <summary>The games of the downloaded list in file order, this game included.</summary>
    public IReadOnlyList<SpotAdDetails> SpotAdDataList => _list.Games;

    /// <summary>The games of the built-in list, without this game.</summary>
    public IReadOnlyList<SpotAdDetails> SpotAdDataList_Local => _builtIn.Games;

    /// <summary>The general tab; empty until <see cref="IsSpotAdAvailable"/>.</summary>
    public IReadOnlyList<SpotAdDetails> ParentGameList { get; private set; } = [];

    /// <summary>The children's tab; empty until <see cref="IsKidsIconDownloaded"/>.</summary>
    public IReadOnlyList<SpotAdDetails> ChildGameList { get; private set; } = [];

    /// <summary>The map may show its button.</summary>
    public bool IsSpotAdShow { get; private set; }

    public bool IsKidsIconDownloaded { get; private set; }

    /// <summary>Every game of both tabs has its icon and its banner.</summary>
    public bool IsSpotAdAvailable { get; private set; }

    public bool IsSpotAdLandscapeIconAvailable { get; private set; }

    public string ReferalShuffix => _list.Campaign ?? _builtIn.Campaign ?? "";

    public Picture? LoadSpotAdIcon(string IconName) => _icons.Cache.LoadPicture(IconName);

    public Picture? LoadSpotAdBanner(string BannerName) => _banners.Cache.LoadPicture(BannerName);

    public Picture? LoadSpotAdLandScapeIcon(string IconName) => _landscapeIcons.Cache.LoadPicture(IconName.Replace(".png", ".jpg"));

    /// <summary>The downloaded icon once the catalogue is complete, and the built-in one until then.</summary>
    public Picture? LoadSpotAdRoundIcon(string IconName) => IsSpotAdAvailable ? LoadSpotAdIcon(IconName) : LoadSpotAdIcon_Resource(IconName);

    /// <summary>A built-in icon, by its name up to the first ".".</summary>
    public Picture? LoadSpotAdIcon_Resource(string IconName) => ShippedPictures.Load("Icons/" + IconName.Split('.')[0]);

    /// <summary>Opens the store page of a game of the downloaded list. An unknown id does nothing.</summary>
    public void RedirectToStore(string GameId) => Redirect(SpotAdDataList, GameId);

    /// <summary>Opens the store page of a game of the built-in list. An unknown id does nothing.</summary>
    public void RedirectToStore_Offlie(string GameId) => Redirect(SpotAdDataList_Local, GameId);

    private static DownloadCache Pictures(string remoteFolder, string folder)
        => new(remoteFolder, $"{Folder}/{folder}", CacheForm.Reversed) { Accepts = AdPicture.IsUsable };

    private void Redirect(IEnumerable<SpotAdDetails> games, string id)
    {
        if (games.FirstOrDefault(game => game.GameId == id) is { } game)
            StoreLink.Open(game.PackageName, ReferalShuffix);
    }
}
