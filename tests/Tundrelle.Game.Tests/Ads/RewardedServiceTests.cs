using Tundrelle.Engine.Input;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Tests.Cloud;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Ads;

public class RewardedServiceTests
{
    private const string Main = "tundrelle/rewarded";
    private const string Boost = "tundrelle/rewarded-boost";

    private readonly StartedGame _game = new();
    private readonly List<string> _outcomes = [];

    private World World => _game.World;

    [Fact]
    public void Nothing_is_asked_before_consent_and_every_request_carries_the_current_choice()
    {
        var network = UseScripted();
        World.Run(20);
        Assert.Null(network.Consent);

        Begin();
        GDPRController.instance.ChoosePersonalizedAds(false);
        Show(AdPlacement.LifeScreen);
        network.Shown!.Hide();
        World.Run(2);

        Assert.Equal([("0", true), ("1", false)], RequestsOf(network, Main).Select(request => (request.Npa, request.Consent)));
    }

    [Theory]
    [InlineData(AdPlacement.Rescue, Main, 0.3, 1)]
    [InlineData(AdPlacement.BoostScreen, Boost, 0.2, 2)]
    public void One_outcome_follows_the_close_and_then_a_new_request(AdPlacement placement, string unit, double outcome, double reload)
    {
        var network = UseScripted();
        Begin();
        Show(placement);
        Assert.Equal(unit, network.Shown!.ResponseId);
        World.SetFocus(false);
        World.SetFocus(true);
        World.Run(1);
        network.Shown.Hide();
        double closedAt = World.Time;
        World.Run(outcome - 0.05);
        network.Shown.Reward();
        Assert.Empty(_outcomes);

        World.Run(5);
        Assert.Equal(["completed"], _outcomes);
        Assert.Equal(outcome + reload, RequestsOf(network, unit)[1].Time - closedAt, 0.02);
        Assert.Equal(1, World.Preferences.GetInt("TotalAdsSeen"));
    }

    [Theory]
    [InlineData(AdPlacement.Rescue, false)]
    [InlineData(AdPlacement.Rescue, true)]
    [InlineData(AdPlacement.BoostScreen, true)]
    public void A_late_reward_and_a_failed_show_fail_once_and_the_unit_goes_on(AdPlacement placement, bool failsToShow)
    {
        var network = UseScripted();
        Begin();
        Show(placement);
        var ad = network.Shown!;
        (failsToShow ? (Action)ad.Fail : ad.Hide)();
        World.Run(0.5);
        ad.Reward();
        World.Run(3);
        Assert.Equal(["failed"], _outcomes);

        Show(placement);
        Assert.Equal(ad.ResponseId, network.Shown!.ResponseId);
        Assert.NotSame(ad, network.Shown);
    }

    [Theory]
    [InlineData(AdError.NoFill, 5)]
    [InlineData(AdError.NetworkError, 1)]
    public void The_second_unit_retries_each_minute_and_the_main_unit_stands_in(int code, int requests)
    {
        var network = UseScripted();
        network.Refuse = request => request.Unit == Boost ? new AdError("scripted", code, "") : null;
        Begin();
        World.Run(400);
        Assert.Equal(requests, RequestsOf(network, Boost).Count);

        Show(AdPlacement.BoostScreen);
        Assert.Equal(Main, network.Shown!.ResponseId);
    }

    [Theory]
    [InlineData("no fill", 2)]
    [InlineData("JavascriptEngine missing", 1)]
    public void A_turn_of_the_window_requests_again_unless_an_ad_blocker_was_found(string message, int requests)
    {
        var network = UseScripted();
        network.Refuse = _ => new AdError("scripted", AdError.NoFill, message);
        _game.ToMenu();
        World.Run(70);
        World.View.WindowSize = new(1280, 720);
        World.Run(2);
        Assert.Equal(requests, RequestsOf(network, Main).Count);
    }

    [Fact]
    public void Only_the_main_video_expires_and_time_away_counts()
    {
        var now = new DateTime(2026, 3, 2, 0, 0, 0, DateTimeKind.Utc);
        var game = new StartedGame(clock: () => now);
        var network = UseScripted();
        game.ToMenu();
        Videos.AwaitLoaded();
        now = now.AddMinutes(59);
        game.World.Run(62);
        Assert.Single(RequestsOf(network, Main));

        now = now.AddMinutes(1);
        game.World.Run(62);
        Assert.Equal((2, 1), (RequestsOf(network, Main).Count, RequestsOf(network, Boost).Count));
    }

    [Theory]
    [InlineData(59, 1)]
    [InlineData(60, 2)]
    public void A_new_session_after_an_hours_run_replaces_the_main_video(int minutes, int requests)
    {
        var now = new DateTime(2026, 3, 2, 0, 0, 0, DateTimeKind.Utc);
        var game = new StartedGame(clock: () => now);
        var network = UseScripted();
        game.ToMenu();
        Videos.AwaitLoaded();
        game.World.SetFocus(false);
        now = now.AddMinutes(minutes);
        game.World.SetFocus(true);
        game.World.Run(2);
        Assert.Equal((requests, 1), (RequestsOf(network, Main).Count, RequestsOf(network, Boost).Count));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void A_game_that_began_offline_asks_for_its_videos_only_when_it_was_left_offline_and_returns_online(bool leavesOffline, int requests)
    {
        var network = UseScripted();
        bool isOnline = false;
        UserProfile.Ready += () => UserProfile.IsCloudReachable = () => isOnline;
        _game.ToMenu();
        World.Run(10);
        Assert.Null(network.Consent);

        isOnline = !leavesOffline;
        World.SetFocus(false);
        isOnline = true;
        World.SetFocus(true);
        World.Run(40);
        Assert.Equal((requests, requests), (RequestsOf(network, Main).Count, RequestsOf(network, Boost).Count));
    }

    [Fact]
    public void The_cloud_counts_the_player_once_and_each_video_of_a_counted_offer()
    {
        Begin();
        foreach (var (end, isCounted) in ((VideoEnd, bool)[])[(VideoEnd.Watched, true), (VideoEnd.ClosedEarly, true), (VideoEnd.ClosedEarly, false)])
        {
            Videos.AwaitLoaded();
            RewardedVideo.Show(UserProfile.instance!, AdPlacement.LifeScreen, static () => { }, isCounted: isCounted);
            Videos.FinishAndSettle(end);
        }
        Device.BeginSession(World);

        var totals = CloudLink.Current.BackEnd.Tables.Get(Schema.AdConditions, Schema.AdConditions.Key(DataBaseManager.adtablehashkey)).Value!;
        Assert.Equal((1, 2, 1, 1), (totals.Int("UsersAvailableForAds"), totals.Int("TotalButtonClicked"), totals.Int("TotalAdCompleted"), totals.Int("TotalAdFailed")));
        Assert.Equal((3, 1.5f), (AdMobController.instance.GetTotalAdsShown(), AdMobController.instance.GetAvgAdsPerSession()));
    }

    [Fact]
    public void A_damaged_count_of_sessions_leaves_the_average_a_number()
    {
        Begin();
        World.Preferences.SetInt(StoredKeys.SessionCount, -1);
        Device.BeginSession(World);
        Assert.Equal(0, AdMobController.instance.GetAvgAdsPerSession());
    }

    [Theory]
    [MemberData(nameof(Videos.Ends), MemberType = typeof(Videos))]
    public void The_clip_holds_the_game_and_rewards_only_at_its_end(VideoEnd end)
    {
        Begin();
        Show(AdPlacement.FreeCoins);
        Assert.Equal((0, 0, false, "MainMenu"), (World.TimeScale, World.Sounds.Volume, InputController.canInput, StartedGame.Top));

        Videos.FinishAndSettle(end);
        Assert.Equal([end == VideoEnd.Watched ? "completed" : "failed"], _outcomes);
        Assert.Equal((1, 1), (World.TimeScale, World.Sounds.Volume));
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(5.5, true)]
    public void Closing_the_game_over_a_clip_pays_the_reward_once_it_is_earned(double seconds, bool isPaid)
    {
        Begin();
        Show(AdPlacement.FreeCoins);
        World.Run(seconds);
        Assert.Equal(isPaid, World.Find("btn-video-collect") is not null);
        World.Quit();
        Assert.Equal(isPaid ? ["completed"] : [], _outcomes);
    }

    [Fact]
    public void The_back_key_closes_the_clip_and_nothing_under_it()
    {
        Begin();
        Show(AdPlacement.FreeCoins);
        World.Run(1);
        _game.PressBack();
        Assert.Equal((false, "MainMenu"), (FullScreenAd.IsShowing, StartedGame.Top));
        Assert.Equal(["failed"], _outcomes);
    }

    private static ScriptedNetwork UseScripted() => (ScriptedNetwork)(AdClient.Current.Network = new ScriptedNetwork());

    private static List<ScriptedNetwork.Request> RequestsOf(ScriptedNetwork network, string unit) => network.Requests.FindAll(request => request.Unit == unit);

    private void Begin()
    {
        _game.ToMenu();
        Videos.AwaitLoaded();
    }

    private void Show(AdPlacement placement)
        => Assert.True(RewardedVideo.Show(UserProfile.instance!, placement, () => _outcomes.Add("completed"), () => _outcomes.Add("failed")));
}
