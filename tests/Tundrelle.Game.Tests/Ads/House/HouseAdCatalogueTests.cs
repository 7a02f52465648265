/*
 * Checks how the catalogue of promoted games is downloaded, cached, filtered and turned into store
 * links. A test sets up a HouseAdGame with a list and files, settles it so that the downloads run,
 * then compares the catalogue with the recorded requests and the stored files. Restart carries the
 * store and the served files into a new game, which is how the tests examine caching. Preferences,
 * files or reachability must be changed before the next Settle to affect that start.
 */
using Tundrelle.Game.Ads.House;
using Tundrelle.Game.Ads.House.Downloads;
using Tundrelle.Game.Ads.House.Promoted;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using static Tundrelle.Game.Tests.Ads.House.HouseAdGame;

namespace Tundrelle.Game.Tests.Ads.House;

public class HouseAdCatalogueTests
{
    /// <summary>
    /// A row alone puts no game on a tab; its id must also stand in the parent or child list. With
    /// the lists "A;B" and "K", row C stays unused.
    /// </summary>
    private static readonly string[] s_rows = [Row("A", "quenlow"), Row("B", "ambervale"), Row("C", "marrowind"), Row("K", "hoppitcounts")];

    /// <summary>
    /// Read anew from the current catalogue instance at each access, so after a Restart it gives
    /// the ids of the new game, in display order.
    /// </summary>
    private static string Parents => string.Join(' ', Catalogue.ParentGameList.Select(static game => game.GameId));

    /// <summary>
    /// Each case lacks one condition: the first two have no link prefix, the third has one that is
    /// no web address, the fourth is one session short and the last has no consent.
    /// </summary>
    [Theory]
    [InlineData("{}", 3, true)]
    [InlineData("""{ "HouseAds": { "Address": "https://ads.example.org/" } }""", 3, true)]
    [InlineData("""{ "HouseAds": { "Address": "https://ads.example.org/", "LinkPrefix": "file:///tmp/x" } }""", 3, true)]
    [InlineData(Settings, 2, true)]
    [InlineData(Settings, 3, false)]
    public void Nothing_is_requested_without_a_link_prefix_consent_or_enough_sessions(string settings, int session, bool hasConsent)
    {
        var game = new HouseAdGame(session, settings, hasConsent: hasConsent).Settle();

        Assert.Empty(game.Http.Requests);
        Assert.False(Catalogue.IsSpotAdAvailable);
        // Even at session 2 the valid settings already switch the adverts on, although nothing has
        // been downloaded and none is available.
        if (hasConsent)
            Assert.Equal(settings == Settings, Catalogue.IsSpotAdShow);
    }

    [Fact]
    public void The_demo_has_every_sample_picture_and_neither_requests_nor_stores_anything()
    {
        var game = new HouseAdGame(1, "{}", isDemo: true).Settle();

        Assert.Equal((13, 3, 13), (Catalogue.ParentGameList.Count, Catalogue.ChildGameList.Count, Catalogue.SpotAdDataList_Local.Count));
        Assert.All(Catalogue.ParentGameList.Concat(Catalogue.ChildGameList), static title => Assert.All(new[]
        {
            Catalogue.LoadSpotAdIcon(title.IconName), Catalogue.LoadSpotAdBanner(title.BannerName),
            Catalogue.LoadSpotAdLandScapeIcon(title.IconName), Catalogue.LoadSpotAdIcon_Resource(title.IconName),
        }, Assert.NotNull));
        Assert.True(CrossPromotionBannerManager.instance.CheckForBannerCount());
        Assert.Empty(game.Http.Requests);
        Assert.Empty(game.World.Store.List("SpotAdData").Concat(game.World.Store.List("Banners")));
    }

    [Fact]
    public void The_tabs_follow_the_priority_lists_and_pictures_are_fetched_in_pairs()
    {
        // Only C, A and B survive from the parent list. X has no row, TDL is the game's own row,
        // IOS is for another platform and the last C repeats the first. The row with two fields is
        // passed over.
        var game = new HouseAdGame().WithList(
            "C;X;TDL;low;IOS;A;B;C", "K", [.. s_rows, Row("low", "berrywink"), Row("IOS", "snoutsail", platform: "ios"), Row("A", "snoutsail"), "too,short"]).Settle();

        // The icon of A is that of quenlow, which shows that the first of two rows with the same
        // id wins.
        Assert.Equal(("C A B", "K", "quenlow.png"), (Parents, Assert.Single(Catalogue.ChildGameList).GameId, Catalogue.ParentGameList[1].IconName));
        double[] times = [.. game.Requests.Where(static request => request.Path.StartsWith("SpotAdIcons")).Select(static request => request.Time)];
        // Times count from the first icon request. The four icons belong to C, A, B and K, and the
        // second and third start together two seconds after the first.
        Assert.Equal([0, 2, 2, 4], times.Select(time => Math.Round(time - times[0])));
        // The cached picture holds the downloaded bytes in reverse order, so the expected bytes
        // are reversed before comparing.
        Assert.Equal(game.World.Content.Files.Read("Icons/quenlow")!.Reverse(), game.World.Store.Read("SpotAdData/Icon/quenlow.png"));
    }

    [Fact]
    public void A_visit_to_the_games_screen_before_the_third_session_brings_only_the_childrens_icons()
    {
        var game = new HouseAdGame(session: 1).WithList("A", "K", s_rows).Settle();
        // The preference has to be set before LoadSpotAd is called again, as the first start at
        // session 1 did not bring the icons.
        game.World.Preferences.SetInt("MoreGamesOpen", 1);
        Catalogue.LoadSpotAd();
        game.Settle();

        Assert.Equal((true, false), (Catalogue.IsKidsIconDownloaded, Catalogue.IsSpotAdAvailable));
        Assert.Equal([List, "SpotAdIcons/hoppitcounts.png"], CatalogueRequests(game));
    }

    [Fact]
    public void A_later_start_fetches_only_what_the_operator_has_changed_or_what_is_damaged()
    {
        var game = new HouseAdGame().WithList("A;B", "K", s_rows);
        game.World.Preferences.SetString("SpotAdDataUpdate", "first");
        // The update mark is unchanged at the restart, so list and pictures come from the cache
        // and the request count is 0.
        game = game.Settle().Restart().Settle();
        Assert.Equal(("A B", 0), (Parents, game.Requests.Count));

        // The new row for B stands before the old one because the first row of an id counts. Only
        // its stamp differs, so only the two pictures of B are fetched again, while A keeps its
        // cached ones.
        game = game.Restart().WithList("B;A", "K", [Row("B", "ambervale", stamp: "2;b"), .. s_rows]);
        game.World.Preferences.SetString("SpotAdDataUpdate", "second");
        Assert.Equal([List, "SpotAdIcons/ambervale.png", "SpotAdBannerGoogle/ambervale_banner.jpg"], CatalogueRequests(game.Settle()));

        game = game.Restart();
        // Overwriting the cached list forces a new request for it even though the update mark is
        // the same. The pictures are intact and are not fetched again.
        game.World.Store.Write("SpotAdData/CSV/SpotAd_GameDetails.csv", "damaged!"u8.ToArray());
        Assert.Equal([List], CatalogueRequests(game.Settle()));
        Assert.Equal("B A", Parents);
    }

    [Fact]
    public void A_failed_download_is_tried_again_at_the_next_start_and_the_cache_serves_offline()
    {
        var game = new HouseAdGame().WithList("A;B", "K", s_rows);
        // A null entry makes the web folder answer 404 for this path instead of falling back to
        // the shipped sample.
        game.Files["SpotAdIcons/ambervale.png"] = null;
        game.Settle();
        Assert.False(Catalogue.IsSpotAdAvailable);

        // Removing the entry lets the sample be served again. The next start then asks for the
        // list and the one missing icon, not for the pictures that had arrived.
        game.Files.Remove("SpotAdIcons/ambervale.png");
        game = game.Restart().Settle();
        Assert.Equal([List, "SpotAdIcons/ambervale.png"], CatalogueRequests(game));

        game = game.Restart();
        game.Http.IsReachable = false;
        game.Settle();
        Assert.Equal("A B", Parents);
    }

    [Fact]
    public void A_list_that_the_operator_has_replaced_shows_no_more()
    {
        var game = new HouseAdGame().WithList("A;B", "K", s_rows);
        game.World.Preferences.SetString("SpotAdDataUpdate", "first");
        game = game.Settle().Restart();
        game.World.Preferences.SetString("SpotAdDataUpdate", "second");
        game.Http.IsReachable = false;
        // The changed mark rules out the cached list at once, before any request could fail, and
        // the failed download in Settle does not bring it back.
        Assert.Empty(Catalogue.ParentGameList);
        game.Settle();
        Assert.Empty(Catalogue.ParentGameList);

        // Restart builds a new recording client, so the network is reachable again without
        // resetting the flag.
        game = game.Restart();
        game.Settle();
        Assert.Equal("A B", Parents);
    }

    [Fact]
    public void Without_a_web_folder_the_files_come_from_the_clouds_bucket()
    {
        var game = new HouseAdGame(settings: $$"""{ "HouseAds": { "LinkPrefix": "{{Prefix}}" } }""").WithList("A", "", s_rows);
        var bucket = CloudLink.Current.BackEnd.Objects;
        // The files are put into the bucket by hand because game.Files is served only over HTTP.
        // The keys equal the paths in the web folder.
        bucket.Put(Bucket.HouseAds, List, game.Files[List]!);
        foreach (string key in (string[])["SpotAdIcons/quenlow.png", "SpotAdBannerGoogle/quenlow_banner.jpg"])
            bucket.Put(Bucket.HouseAds, key, game.World.Content.Files.Read("Icons/quenlow")!);
        // A fixed run is needed here: Settle watches the HTTP requests, and with none it would
        // stop after its first five seconds.
        game.World.Run(10);

        Assert.Equal("A", Parents);
        Assert.Empty(game.Http.Requests);
    }

    [Fact]
    public void A_hostile_list_writes_only_into_the_cache_redirects_no_link_and_leaves_the_sound_games()
    {
        const string Package = "x&referrer=evil#\"'<b>/../y";
        // UP and ABS carry icon names that are paths and drop out. CUT gets a truncated icon and
        // TEXT a banner that is no picture, so they drop out after the download. LINK has only an
        // odd package id, which can be escaped, and stays beside A.
        var game = new HouseAdGame().WithCampaign("a&b=c", "UP;ABS;CUT;TEXT;LINK;A", "K",
        [
            Row("UP", "ambervale", icon: "../../UserData.xml"), Row("ABS", "ambervale", icon: "C:\\x.png"), Row("CUT", "berrywink"),
            Row("TEXT", "snoutsail"), Row("LINK", "marrowind", package: Package), .. s_rows,
        ]);
        game.Files["SpotAdIcons/berrywink.png"] = game.World.Content.Files.Read("Icons/berrywink")![..200];
        game.Files["SpotAdBannerGoogle/snoutsail_banner.jpg"] = "<html>"u8.ToArray();
        // The second promotion has its own list. Of its three picture names only the last is a
        // plain file name, and only that one is stored.
        game.Files["Banners/Games.xml"] = """<a><Games ID="1" GameName="&lt;b&gt;" IconName="../up.png" BannerName="/root.png,banner_Quenlow_1.jpg" /></a>"""u8.ToArray();
        game.Settle();
        Catalogue.RedirectToStore("LINK");

        Assert.Equal("LINK A", Parents);
        Assert.All(game.Requests, static request => Assert.Matches(@"^\w+/\w+\.\w+$", request.Path));
        // The icon of snoutsail is stored although TEXT is not shown, because its icon was sound
        // and only its banner failed.
        Assert.Equal(["hoppitcounts.png", "marrowind.png", "quenlow.png", "snoutsail.png"], game.World.Store.List("SpotAdData/Icon").Select(Path.GetFileName));
        Assert.Equal(["Banners/banner_Quenlow_1.jpg"], game.World.Store.List("Banners"));
        var link = Assert.Single(game.Browser.Opened);
        var query = System.Web.HttpUtility.ParseQueryString(link.Query);
        Assert.Equal((Prefix, "", Package), (link.GetLeftPart(UriPartial.Path), link.Fragment, query["id"]));
        // The referrer is a query inside a query value, so it is parsed twice. Without the inner
        // escaping, the campaign would end at its ampersand and add a parameter of its own.
        Assert.Equal("A&B=C", System.Web.HttpUtility.ParseQueryString(query["referrer"]!)["utm_campaign"]);
    }

    /// <summary>
    /// Spaces and common punctuation pass. The refused names are empty, contain a separator,
    /// wildcard, colon or line break, or mean something else on Windows, where a final dot is
    /// dropped and NUL is a device even with an extension.
    /// </summary>
    [Theory]
    [InlineData("icon_Flipper Ferry (2).png", true)]
    [InlineData("Mina's Bakery, No. 1 & more!.png", true)]
    [InlineData("", false)]
    [InlineData("..", false)]
    [InlineData("a?.png", false)]
    [InlineData("a/b.png", false)]
    [InlineData("a\\b.png", false)]
    [InlineData("a.png:stream", false)]
    [InlineData("a.png.", false)]
    [InlineData("a.png\n", false)]
    [InlineData("NUL.png", false)]
    public void A_safe_name_is_a_plain_file_name_on_every_system(string name, bool isSafe) => Assert.Equal(isSafe, DownloadCache.IsSafeName(name));

    /// <summary>
    /// The id is joined with a question mark, or with an ampersand if the prefix already has a
    /// query. A null campaign leaves out the referrer, and a prefix without https gives no link.
    /// </summary>
    [Theory]
    [InlineData("https://s.example/app", null, "https://s.example/app?id=example.a")]
    [InlineData("https://s.example/app?hl=en", "TDL", "https://s.example/app?hl=en&id=example.a&referrer=utm_source%3DSA%26utm_campaign%3DTDL")]
    [InlineData("http://s.example/app", null, null)]
    public void A_store_link_is_the_prefix_the_id_and_the_referrer(string prefix, string? campaign, string? link)
    {
        // The game is built only for its constructor, which loads the settings that hold the
        // prefix.
        _ = new HouseAdGame(settings: $$"""{ "HouseAds": { "LinkPrefix": "{{prefix}}" } }""");
        Assert.Equal(link, StoreLink.Of("example.a", campaign));
    }

    /// <summary>
    /// Leaves out the banners' folder, whose requests belong to the other promotion and would
    /// disturb the exact lists of paths.
    /// </summary>
    private static IEnumerable<string> CatalogueRequests(HouseAdGame game)
        => game.Requests.Select(static request => request.Path).Where(static path => !path.StartsWith("Banners/"));
}
