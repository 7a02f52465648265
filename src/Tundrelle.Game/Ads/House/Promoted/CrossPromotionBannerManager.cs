using System.Xml;
using System.Xml.Linq;
using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ads.House.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Adverts;
using Tundrelle.Game.Profile.Documents;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.House.Promoted;

/// <summary>Fetches the document of promoted games and their icons and banners, and hands the pictures out by the game's name.</summary>
public sealed class CrossPromotionBannerManager : Singleton<CrossPromotionBannerManager>
{
    private const string Folder = "Banners";
    private const string Document = "Games.xml";
    private const float ReadyDelay = 1;

    /// <summary>These limit the downloads and the cards that one document can cause.</summary>
    private const int MostGames = 20, MostPicturesOfKind = 8;

    private readonly DownloadCache _documents = new(Folder, "SpotAdData/CSV", CacheForm.Enciphered);
    private readonly DownloadQueue _pictures = new(new(Folder, Folder) { Accepts = AdPicture.IsUsable });
    private IReadOnlyList<OtherGamesBanner> _games = [];

    private IEnumerable<string> FileNames => _games.SelectMany(static game => Names(game.IconName).Concat(Names(game.BannerName))).Distinct();

    /// <summary>Whether there are games, and each of their pictures is in the cache.</summary>
    public bool CheckForBannerCount() => _games.Count > 0 && FileNames.All(_pictures.Cache.Has);

    /// <summary>The first of the game's icons whose file name contains the look: "Disabled" or "Enabled".</summary>
    public Picture? IconOf(string gameName, string look) => Loaded(Find(gameName)?.IconName).Find(icon => icon.Name.Contains(look));

    /// <summary>The banner whose number, from 1, is the remote value "spotad_banner_" + the game's name; else the first.</summary>
    public Picture? BannerOf(string gameName)
    {
        var banners = Loaded(Find(gameName)?.BannerName);
        long number = FirebaseController.remoteConfig.GetLongValue("spotad_banner_" + gameName, 1);
        return number >= 1 && number <= banners.Count ? banners[(int)number - 1] : banners.FirstOrDefault();
    }

    /// <summary>Takes the games of the profile's document, or of the operator's when there is a new one.</summary>
    public void Load(bool isNew)
    {
        UserProfile.instance?.FillSpotAdPriorityList();
        if (!isNew && UserProfile.SpotAdPriorityList.Count > 0)
        {
            Show(UserProfile.SpotAdPriorityList);
            return;
        }
        _documents.Fetch(Document, outcome =>
        {
            if (outcome == Download.Present && ReadDocument() is { } games)
                UserProfile.instance?.AddDataToSpotAdXML(games);
            Show(UserProfile.SpotAdPriorityList);
        });
    }

    /// <summary>Fetches the pictures that are missing, and announces the result a second later.</summary>
    public void LoadSpotAdSprites()
    {
        if (!IsRunningRoutine(nameof(FetchPictures)))
            Start(nameof(FetchPictures), FetchPictures());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!HouseAdSettings.UsesSamples)
            return;
        SpotAdsManager.instance.FillSpotAdListData(_games = ReadDocument() ?? []);
        SpotAdsManager.instance.SetIsBannerDownloaded();
    }

    private static IEnumerable<string> Names(string? list)
        => (list ?? "").Split(',', StringSplitOptions.TrimEntries).Where(DownloadCache.IsSafeName).Take(MostPicturesOfKind);

    private OtherGamesBanner? Find(string gameName) => _games.FirstOrDefault(game => game.GameName == gameName);

    private List<Picture> Loaded(string? names) => [.. Names(names).Select(_pictures.Cache.LoadPicture).OfType<Picture>()];

    private void Show(IReadOnlyList<OtherGamesBanner> games)
    {
        SpotAdsManager.instance.FillSpotAdListData(_games = games);
        Stop(nameof(FetchPictures));
        LoadSpotAdSprites();
    }

    private IEnumerator<Wait> FetchPictures()
    {
        WantedFile[] files = [.. FileNames.Select(static name => new WantedFile(name))];
        int open = files.Length;
        Start(nameof(FetchPictures), _pictures.FetchAll(files, () => open--));
        yield return Wait.Until(() => open == 0);
        yield return Wait.Seconds(ReadyDelay);
        SpotAdsManager.instance.SetIsBannerDownloaded();
    }

    /// <returns>Null when the cached document is missing or not XML.</returns>
    private OtherGamesBanner[]? ReadDocument()
    {
        try
        {
            using var reader = XmlReader.Create(new StringReader(_documents.ReadText(Document) ?? ""));
            return [.. XDocument.Load(reader).Descendants(OtherGamesBanner.EntryName).Select(GameOf).Where(static game => game.ID != 0).Take(MostGames)];
        }
        catch (XmlException)
        {
            return null;
        }

        static OtherGamesBanner GameOf(XElement entry) => OtherGamesBanner.Read(
            new DocumentEntry(OtherGamesBanner.EntryName, [.. entry.Attributes().Select(static attribute => (attribute.Name.LocalName, attribute.Value))]));
    }
}
