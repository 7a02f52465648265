using Tundrelle.Game.Ads.Rewarded;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Rewards.Daily;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Screens.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Wheel;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Rescue;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ads;

/// <summary>Each window that offers a video pays once for a watched one, nothing otherwise, and goes on.</summary>
public class WindowVideoTests
{
    private const string Map = EpisodeScreenManager.ScreenName;

    public static TheoryData<VideoEnd> Ends => Videos.Ends;

    private static int Lives => LifeController.instance.livesCount;

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_rescue_gives_three_moves(VideoEnd end)
    {
        var game = LostLevel.With(coins: 20);
        Watch(game, "btn-video", end);

        Assert.Equal((20, 1), (UserProfile.CurrencyBalance, game.World.Preferences.GetInt("RescueVideoUsed")));
        if (end != VideoEnd.Watched)
        {
            Assert.Equal((LostLevel.Offer, false, 0), (LevelScreen.Top, MapLoop.Shows("btn-video"), LevelScreen.Hud.moveCount));
            game.Press("btn-playon");
        }
        game.WaitForMoves();
        Assert.Equal((end == VideoEnd.Watched ? 3 : 5, false), (LevelScreen.Hud.moveCount, LevelScreen.Hud.isGamePaused));
        Assert.Equal(end == VideoEnd.Watched ? 1 : 0, UserProfile.instance!.GetLevelData(1, "")!.FreeRescue);
    }

    [Fact]
    public void A_rescue_without_a_video_says_so_and_comes_back()
    {
        var game = LostLevel.With(coins: 0);
        game.Press("btn-video");
        Assert.Equal(("CommonPopup_rescue", 0), (LevelScreen.Top, game.World.Preferences.GetInt("RescueVideoUsed")));

        game.Press("btn-positive");
        game.WaitForInput(LostLevel.Offer);
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_paid_wheel_stops_for_a_video(VideoEnd end)
    {
        var game = LostLevel.With(coins: 20, Spin_Timer.StartSpinTimer);
        Videos.AwaitLoaded();
        game.Press("btn-spin");
        Watch(game, "btn-VideoStop", end);
        game.World.Run(12);

        Assert.Equal(end == VideoEnd.Watched ? ("Spin_Reward", 1) : ("SpinScreen", 0), (LevelScreen.Top, game.World.Preferences.GetInt("RescueSpinUsed")));
        Assert.Equal(20, UserProfile.CurrencyBalance);
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void Two_lives_lead_on_to_the_booster_screen(VideoEnd end)
    {
        var game = MapLoop.OnMap();
        LoseAllLives();
        game.Choose(1);
        Watch(game, "btn-video", end);
        game.World.Run(3);

        Assert.Equal(end == VideoEnd.Watched ? (2, "BoostScreen") : (0, LifeScreen.WindowName), (Lives, LevelScreen.Top));
        Assert.Equal($"{Lives}", EpisodeScreen.instance!.Life_Header.GetAbove<LifePanel>()!.txtLives!.Text);
    }

    [Fact]
    public void A_life_that_refills_during_the_video_does_not_cost_its_reward()
    {
        var game = LostLevel.With(coins: 0, LoseAllLives);
        game.Press("btn-life");
        Videos.AwaitLoaded();
        game.Press("btn-video");
        LifeController.instance.OnLifeRefilled(1);
        Videos.FinishAndSettle(VideoEnd.Watched);

        Assert.Equal((3, LostLevel.Offer, true), (Lives, LevelScreen.Top, LevelScreen.Hud.isGamePaused));
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_free_booster_starts_the_level(VideoEnd end)
    {
        var game = MapLoop.OnMap();
        Videos.AwaitLoaded();
        game.Choose(1);
        game.Press("btn-video-help");
        int stock = Booster.All.Sum(booster => booster.Stock);
        Watch(game, "btn-video", end);
        if (end != VideoEnd.Watched)
        {
            Assert.False(MapLoop.Shows("btn-video"));
            game.Press("btn-play");
        }
        game.WaitForBoard();

        Assert.Equal((end == VideoEnd.Watched ? 1 : 0, stock), (game.World.Preferences.GetInt("BoostPowersUsed"), Booster.All.Sum(booster => booster.Stock)));
    }

    [Theory]
    [InlineData(false, 30, 70, 0)]
    [InlineData(true, 30, 45, 25)]
    public void The_free_booster_is_drawn_by_its_weights(bool isBoss, int rainbow, int freezeBlast, int rocket)
    {
        var chance = new Chance(1);
        var draws = Enumerable.Range(0, 20_000).Select(_ => Booster.GetRewardedPowerId(isBoss, chance)).ToList();

        foreach (var (id, percent) in ((int, int)[])[(PowerId.Rainbow, rainbow), (PowerId.FreezeBlast, freezeBlast), (PowerId.RocketBooster, rocket)])
            Assert.Equal(percent, draws.Count(drawn => drawn == id) / 200.0, 1.5);
    }

    [Fact]
    public void The_booster_popup_starts_the_level_also_by_the_back_key()
    {
        var game = MapLoop.OnMap();
        game.Choose(1);
        var screen = StackManager.instance.PeekScreen()!;
        StackManager.instance.SpawnUIScreen("BoostVideoReward")!.Get<BoostVideoReward>()!.SetVariables(screen, isBoss: false);
        game.PressBack();
        game.WaitForBoard();

        Assert.Equal(1, game.World.Preferences.GetInt("BoostPowersUsed"));
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void The_daily_reward_is_granted_once_more(VideoEnd end)
    {
        var game = MapLoop.OnMap();
        int grants = 0;
        UserProfile.OnInfiniteLivesGranted += () => grants++;
        StackManager.instance.SpawnUIScreen(DailyRewards.WindowName);
        game.Press("btn-box-2");
        game.World.Run(3);
        Watch(game, "btn-doubleRewards", end);

        Assert.Equal(end == VideoEnd.Watched ? (2, "DouobleDailyRewards") : (1, DailyRewards.WindowName), (grants, LevelScreen.Top));
        Assert.Null(game.World.Find("btn-doubleRewards"));
        game.PressBack();
        game.WaitForInput(Map);
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void The_shop_gives_a_coin(VideoEnd end)
    {
        var game = MapLoop.OnMap();
        int coins = UserProfile.CurrencyBalance;
        StackManager.instance.OpenShopScreen(ShopOpener.Map);
        Watch(game, "btn-video", end);

        int paid = end == VideoEnd.Watched ? 1 : 0;
        Assert.Equal((coins + paid, paid), (UserProfile.CurrencyBalance, game.World.Preferences.GetInt("ShopUserOpenVideoUsed")));
        if (end == VideoEnd.Watched)
            game.Press("btn-ok");
        game.WaitForInput("ShopScreen");
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_failed_purchase_gives_three_coins_and_closes_with_their_popup(VideoEnd end)
    {
        var game = MapLoop.OnMap();
        int coins = UserProfile.CurrencyBalance;
        Videos.AwaitLoaded();
        PurchaseFail.Show();
        Watch(game, "btn-video", end);

        Assert.Equal(end == VideoEnd.Watched ? (coins + 3, "PurchaseSuccess") : (coins, "PurchaseFail"), (UserProfile.CurrencyBalance, LevelScreen.Top));
        game.Press("btn-close");
        game.WaitForInput(Map);
    }

    private static void LoseAllLives()
    {
        while (Lives > 0)
            LifeController.instance.ReduceLife();
    }

    private static void Watch(LevelScreen game, string button, VideoEnd end)
    {
        Videos.AwaitLoaded();
        game.Press(button);
        Videos.FinishAndSettle(end);
    }
}
