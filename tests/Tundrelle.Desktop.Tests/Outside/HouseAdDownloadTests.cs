using System.Text;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Desktop.Outside;
using Tundrelle.Engine;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.Trailers;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Desktop.Tests.Outside;

/// <summary>From a server on this machine through the real HTTP client and a real data folder to decoded pixels.</summary>
public sealed class HouseAdDownloadTests : IDisposable
{
    private const string List = """
        header
        TDL,,,,,,example.tundrelle,UP;NOISE;A,,GOOGLE,,TDL
        UP,Up,../../../escaped.png,quenlow_banner.jpg,,,example.up,,,GOOGLE,
        NOISE,Noise,noise.png,quenlow_banner.jpg,,,example.noise,,,GOOGLE,
        A,Quenlow,quenlow.png,quenlow_banner.jpg,,,example.quenlow,,,GOOGLE,
        """;

    private readonly LoopbackServer _server = new();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private readonly SystemHttp _http = new();
    private readonly DiskStore _store;

    public HouseAdDownloadTests() => _store = new DiskStore(Path.Combine(_folder.FullName, "data"));

    private static byte[] Trailer => ShippedContent.All.Files.Read("HouseAds/video/quenlow")!;

    public void Dispose()
    {
        _http.Dispose();
        _store.Dispose();
        _server.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void Downloaded_pictures_can_be_drawn_and_a_hostile_list_stays_in_its_cache()
    {
        var world = RunUntil(isWindowsStore: false, static () => SpotAdController.instance.IsSpotAdAvailable);

        var catalogue = SpotAdController.instance;
        Assert.Equal(["NOISE", "A"], catalogue.ParentGameList.Select(static game => game.GameId));
        Assert.NotEqual(0u, MiddlePixel(catalogue.LoadSpotAdIcon("quenlow.png")!));
        Assert.NotEqual(0u, MiddlePixel(catalogue.LoadSpotAdBanner("quenlow_banner.jpg")!));
        Assert.Equal(0u, MiddlePixel(catalogue.LoadSpotAdIcon("noise.png")!));
        Assert.Empty(_folder.GetFiles("escaped*", SearchOption.AllDirectories));
        Assert.Equal(0, world.Log.ErrorCount);
    }

    [Fact]
    public void A_trailer_is_downloaded_unchanged_and_a_hostile_list_stays_in_its_cache()
    {
        var world = RunUntil(isWindowsStore: true, static () => StaticVideoAdsController.instance.isVideoAviableToShow());

        Assert.Equal(Trailer, File.ReadAllBytes(Path.Combine(_folder.FullName, "data", "VideoAdsWSA", "good.mp4")));
        Assert.Equal(["good.mp4"], _folder.GetFiles("*.mp4", SearchOption.AllDirectories).Select(static file => file.Name));
        Assert.Empty(_folder.GetFiles("escaped*", SearchOption.AllDirectories));
        Assert.Equal(0, world.Log.ErrorCount);
    }

    private World RunUntil(bool isWindowsStore, Func<bool> isDownloaded)
    {
        _server.Serve(FileAt);
        var world = new World(new WorldOptions { Content = ShippedContent.All, Store = _store, Http = Patience.With(_http) });
        KeyManager.Initialize($$"""
            { "HouseAds": { "LinkPrefix": "https://store.example.org/app", "Address": "{{_server.Address}}", "currentVersionForVideoWSA": "1,3" } }
            """);
        StoreEdition.IsWindowsStore = isWindowsStore;
        GDPRController.instance.ReceiveConsent();
        GDPRController.instance.SetGDPR_Data();
        world.Preferences.SetInt("SessionCount", 2);
        GameStart.Begin(world, new StartOptions());
        Patience.RunUntil(world, isDownloaded);
        _store.Flush();
        return world;
    }

    private static uint MiddlePixel(Picture picture)
    {
        using var pixels = TexturePixels.Read(picture.Pixels);
        return pixels[picture.Pixels.Width / 2, picture.Pixels.Height / 2];
    }

    private static byte[]? FileAt(string path)
    {
        byte[] icon = ShippedContent.All.Files.Read("Icons/quenlow")!;
        return path switch
        {
            "/SpotAdCsv/SpotAd_GameDetails.csv" => Encoding.UTF8.GetBytes(List),
            // A sound header and end around pixels that cannot be decoded.
            "/SpotAdIcons/noise.png" => [.. icon[..33], .. new byte[500], .. icon[^12..]],
            "/SpotAdBannerGoogle/quenlow_banner.jpg" => ShippedContent.All.Files.Read("HouseAds/SpotAdBannerGoogle/quenlow_banner"),
            "/video/VideoWSA.csv" => [.. "header\n1,Up,../../escaped,a,../../escaped\n2,Picture,picture,b,icon\n3,Good,good,c,icon"u8],
            "/video/good.mp4" => Trailer,
            "/Banners/Games.xml" => null,
            _ => icon,
        };
    }
}
