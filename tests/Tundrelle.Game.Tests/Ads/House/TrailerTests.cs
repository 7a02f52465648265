using System.Text;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Ads.House.Trailers;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Ads.WindowsStore;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Tests.Ads.House;

public class TrailerTests
{
    private const string Settings = """
        { "HouseAds": { "WindowsLinkPrefix": "https://apps.example.org/page", "Address": "https://ads.example.org/", "currentVersionForVideoWSA": "1,7" } }
        """;

    private static StaticVideoAdsController Trailers => StaticVideoAdsController.instance;

    private static TrailerPlayer? Player => World.Current.FindComponent<TrailerPlayer>();

    [Fact]
    public void Five_trailers_come_in_a_run_and_the_next_run_goes_on_with_the_cached_list()
    {
        string[] rows = [.. Enumerable.Range(1, 7).Select(static number => Row(number))];
        var game = Start(rows).Settle();
        Assert.Equal(["v1.mp4", "v2.mp4", "v3.mp4", "v4.mp4", "v5.mp4"], Requested(game, ".mp4"));
        Assert.DoesNotContain("Game 1", Encoding.UTF8.GetString(game.World.Store.Read("VideoAdsWSA/VideoWSA.csv")!));

        game.World.Quit();
        game = Start(rows, game.World.Store).Settle();
        Assert.Equal(["v6.mp4", "v7.mp4"], [.. Requested(game, ".csv"), .. Requested(game, ".mp4")]);

        game.World.Quit();
        game.World.Store.Write("VideoAdsWSA/VideoWSA.csv", "damaged"u8.ToArray());
        game = Start(rows, game.World.Store).Settle();
        Assert.Equal(["VideoWSA.csv"], Requested(game, ""));
    }

    [Fact]
    public void Only_a_higher_version_in_the_constants_replaces_the_list()
    {
        var game = Start([Row(1)]).Settle();
        game.Files["video/VideoWSA.csv"] = List([Row(1), Row(2)]);
        foreach (var (version, count) in new[] { ("1,1", 1), ("2,2", 2) })
        {
            CloudLink.Current.BackEnd.Tables.PutMany(Schema.Constants, [new Row { ["Name"] = StaticVideoAdsController.VersionKey, ["Value"] = version }]);
            DataBaseManager.instance.CallOnSessionUpdate();
            game.Settle();
            Assert.Equal(count, Trailers.lstVideoDetails.Count(static video => video.isVideoDownloaded));
        }
        Assert.Equal(["v1.mp4", "v2.mp4"], Requested(game, ".mp4"));
    }

    [Fact]
    public void Without_a_web_folder_the_trailers_come_from_their_own_bucket()
    {
        var game = new HouseAdGame(settings: """{ "HouseAds": { "currentVersionForVideoWSA": "1,1" } }""", isWindowsStore: true);
        var objects = CloudLink.Current.BackEnd.Objects;
        objects.Put(Bucket.VideoAds, "video/VideoWSA.csv", List([Row(1)]));
        objects.Put(Bucket.VideoAds, "video/i1.png", game.World.Content.Files.Read("Icons/quenlow")!);
        objects.Put(Bucket.VideoAds, "video/v1.mp4", game.World.Content.Files.Read("HouseAds/video/quenlow")!);
        game.World.Run(10);

        Assert.True(Assert.Single(Trailers.lstVideoDetails).isVideoDownloaded);
        Assert.Empty(game.Http.Requests);
    }

    [Fact]
    public void The_standard_edition_requests_no_trailer() => Assert.Empty(new HouseAdGame(settings: Settings).Settle().Requests);

    [Fact]
    public void A_hostile_list_stays_in_the_cache_redirects_no_link_and_stops_nothing()
    {
        var game = Start(["1,Up,../../up,a,i1", "2,Icon,v2,b,..\\up", "x,Id,v3,c,i3", "4,Short", "5,Own,v5,example-tundrelle,i5", Row(6), Row(9), Row(7, "a&b=\"c\"#d")]);
        game.Files["video/v6.mp4"] = "no video"u8.ToArray();
        game.Files["video/i7.png"] = "no picture"u8.ToArray();
        game.Settle();
        Assert.Equal(["v6.mp4", "v9.mp4", "v7.mp4"], Requested(game, ".mp4"));
        Assert.DoesNotContain(game.Requests, static request => request.Path.Contains("up"));

        Show([]);
        Assert.Equal(7, Trailers.currentActiveVideoDetails!.id);
        Click("btn-download");
        Assert.Equal("https://apps.example.org/page?ProductId=a%26b%3D%22c%22%23d", Assert.Single(game.Browser.Opened).AbsoluteUri);
    }

    [Fact]
    public void Two_different_trailers_pay_once_each_and_then_the_web_view_takes_over()
    {
        var game = Start([Row(1), Row(2), Row(3)]).Settle();
        List<bool> outcomes = [];
        HashSet<int> shown = [];
        for (int turn = 0; turn < 2; turn++)
        {
            Show(outcomes);
            shown.Add(Trailers.currentActiveVideoDetails!.id);
            game.World.Run(7);
            Assert.Null(game.World.Find("btn-video-close"));
            Click("btn-video-collect");
        }
        Show(outcomes);
        Assert.NotNull(game.World.FindComponent<RewardedClip>());
        Videos.FinishAndSettle(VideoEnd.Watched);
        Show(outcomes);
        Click("btn-video-close");

        Assert.Equal([true, true, true, false], outcomes);
        Assert.Equal((2, 4), (shown.Count, AdMobController.instance.GetTotalAdsShown()));
    }

    [Fact]
    public void Closing_early_asks_first_and_neither_that_nor_a_damaged_file_pays()
    {
        var game = Start([Row(1)]).Settle();
        var world = game.World;
        List<bool> outcomes = [];
        Show(outcomes, seconds: 0.3);
        world.Input.Report(Key.Escape);
        world.Run(1.2);
        Assert.Equal((false, "4 seconds remaining"), (Player!.ui_AskForClose.Active, Player.TimerText.Text));

        Click("btn-video-close");
        double pausedAt = Player.thisVideoPlayer.Time;
        world.SetFocus(false);
        world.SetFocus(true);
        world.Run(8);
        Click("btn-keep-watching");
        Assert.Equal(pausedAt + 1, Player.thisVideoPlayer.Time, 0.1);
        world.Input.Report(Key.Escape);
        world.Run(0.5);
        Click("btn-stop");

        world.Store.Write("VideoAdsWSA/v1.mp4", [1, 2, 3]);
        Show(outcomes);
        Assert.Equal([false, false], outcomes);
        Assert.Equal((false, 1f, 0), (FullScreenAd.IsShowing, world.TimeScale, Trailers.sucessfullyShowVideoCount));
    }

    [Theory]
    [InlineData("READY", IronPelStatus.READY, true, false)]
    [InlineData("2 OPEN CLOSE", IronPelStatus.CLOSE, true, false)]
    [InlineData("READY COMPLETION", IronPelStatus.COMPLETION, false, true)]
    [InlineData("READY AD_BLOCK", IronPelStatus.AD_BLOCK, false, false)]
    [InlineData("READY 6", IronPelStatus.NO_CAMPAIGNS, false, false)]
    [InlineData("READY completion 99", IronPelStatus.NONE, true, false)]
    public void The_web_views_notifications_set_its_status(string names, IronPelStatus last, bool isReady, bool isCompleted)
    {
        var ads = new WebViewAds(new DemoWebView(new HouseAdGame().World));
        Array.ForEach(names.Split(' '), ads.WebViewScriptNotify);
        Assert.Equal((last, isReady, isCompleted), (ads.lastStatus, ads.isAdsReady, ads.isVideoCompleted));
    }

    private static string Row(int number, string storeId = "store") => $"{number},Game {number} ,v {number},{storeId},i{number}\r";

    private static byte[] List(string[] rows) => Encoding.UTF8.GetBytes(string.Join('\n', ["header", .. rows, ""]));

    /// <summary>The web folder has the trailers and icons 1 to 7.</summary>
    private static HouseAdGame Start(string[] rows, IStore? store = null)
    {
        var game = new HouseAdGame(settings: Settings, store: store, isWindowsStore: true);
        game.Files["video/VideoWSA.csv"] = List(rows);
        for (int number = 1; number <= 7; number++)
        {
            game.Files[$"video/v{number}.mp4"] = game.World.Content.Files.Read("HouseAds/video/quenlow");
            game.Files[$"video/i{number}.png"] = game.World.Content.Files.Read("Icons/quenlow");
        }
        game.World.Run(3);
        return game;
    }

    private static IEnumerable<string> Requested(HouseAdGame game, string end)
        => game.Requests.Select(static request => Path.GetFileName(request.Path)).Where(name => name.EndsWith(end, StringComparison.Ordinal));

    private static void Show(List<bool> outcomes, double seconds = 1.5)
    {
        Videos.AwaitLoaded();
        Assert.True(RewardedVideo.Show(Trailers, AdPlacement.Other, () => outcomes.Add(true), () => outcomes.Add(false)));
        World.Current.Run(seconds);
    }

    private static void Click(string button)
    {
        var world = World.Current;
        world.Input.ReportClick(world.View.ToPixel(world.Find(button)!.Position));
        world.Run(1);
        Assert.Equal(0, world.Log.ErrorCount);
    }
}
