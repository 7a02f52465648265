using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Powers;
using Tundrelle.Game.Shop.Products;
using Tundrelle.Game.Shop.ServerOffers;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Shop;

public class CoinShopTests
{
    [Fact]
    public void A_power_with_too_few_coins_leads_through_the_shop_back_to_its_popup_while_the_level_stays_paused()
    {
        var game = new Shopper();
        var profile = UserProfile.instance!;
        UserProfile.ResetCurrency(5, true);
        profile.SetPowerCount(PowerId.Hammer, 0, PowerSetOperation.PowerUsed, false);
        game.World.Preferences.SetInt("ShopOpenCount", 2);
        LevelScreen.Board.Powers.Press(PowerId.Hammer);
        game.Click("layer-2", "btn-buy");
        game.Click("Pack-2", "btn-buy");
        game.Confirm();
        Assert.True(PlayState.isGamePaused);
        game.Click("ShopScreen", "btn-close");
        game.World.Run(1);
        Assert.True(PlayState.isGamePaused);
        game.Click("layer-2", "btn-buy");
        game.World.Run(1);

        Assert.Equal(("GamePlay", false), (LevelScreen.Top, PlayState.isGamePaused));
        Assert.Equal((5 + 80 - 30, 3), (UserProfile.CurrencyBalance, profile.GetPowerCount(PowerId.Hammer)));
        Assert.All(["NotEnoughConditionTriggerd", "ShopGameOpenCount", "ShopGameOpenPurchased", "PowerShopTotalUsed"],
            key => Assert.Equal(1, game.World.Preferences.GetInt(key)));
        var visit = Assert.Single(CloudLink.Current.BackEnd.Tables.Scan(Schema.ShopVisits).Value);
        Assert.Equal(("Scoop Power", "Cone of coins"), (visit.Text("OpenFrom"), visit.Text("ClickedInApp")));
    }

    [Fact]
    public void The_sheet_waits_as_long_as_the_player_likes_and_the_back_key_cancels_only_the_sheet()
    {
        var game = new Shopper();
        StackManager.instance.OpenShopScreen(ShopOpener.Map);
        game.Click("Pack-1", "btn-buy");
        game.World.Run(40);
        Assert.False(InputController.canInput);
        game.Screen.PressBack();
        game.Screen.WaitForInput("PurchaseFail");
        game.Screen.PressBack();
        Assert.Equal(("ShopScreen", 0), (LevelScreen.Top, game.Gained));
    }

    [Theory]
    [InlineData(false, "30 80 170 360 950 2,000")]
    [InlineData(true, "2,000 950 360 170 80 30")]
    public void A_payer_sees_the_largest_pack_first(bool hasPaid, string amounts)
    {
        var game = new Shopper();
        if (hasPaid)
            UserProfile.instance!.UpdateTotalInAppCount();
        StackManager.instance.OpenShopScreen(ShopOpener.Map);
        game.World.Run(0.1);
        Assert.Equal(amounts.Split(' '), game.World.Find("Coin-Grid")!.GetAllBelow<ProductView>().Select(static pack => pack.Amount!.Text));
    }

    [Fact]
    public void The_offer_shop_sells_the_offer_and_a_bundle_ends_the_way_back_to_the_power_popup()
    {
        var game = new Shopper();
        var offer = new RunningOffer();
        ShopEvents.Current.ServerOffer = offer;
        UserProfile.ResetCurrency(0, true);
        UserProfile.instance!.UpdateTotalInAppCount();
        PowerPopup.Open("PowerPurchase", PowerId.Rainbow);
        game.Click("layer-1", "btn-buy");
        game.Click("Content-Bundle", "btn-buy");
        Assert.Equal("Pack-6", game.World.Find("Coin-Grid")!.Children[0].Name);
        Assert.NotNull(game.World.Find("Content-Coin"));
        game.Confirm();
        offer.End();
        game.World.Run(1);
        Assert.Equal("GamePlay", LevelScreen.Top);
        Assert.Equal([offer.OfferInAppSkus[0]], offer.Results);
    }

    [Fact]
    public void The_offer_timer_ends_once_and_a_new_countdown_replaces_the_old()
    {
        var world = new World();
        var timer = TimerController.instance;
        int ends = 0;
        timer.Ended += () => ends++;
        timer.StartTimer(Countdown.In(TimeSpan.FromSeconds(1)));
        world.Run(0.5);
        timer.StartTimer(Countdown.In(TimeSpan.FromSeconds(2.5)));
        world.Run(1);
        Assert.Equal((0, TimeSpan.FromSeconds(2)), (ends, timer.OfferRemainingTime));
        world.Run(4);
        Assert.Equal((1, TimeSpan.Zero), (ends, timer.OfferRemainingTime));
    }

    private sealed class RunningOffer : IServerOffer
    {
        public event Action? OnOfferCompleted;

        public bool isOfferAvailable => true;

        public string OfferTitle => "Winter treat";

        public string OfferPurchaseType => "Both";

        public IReadOnlyList<string> OfferInAppSkus { get; } = [InAppDataManager.IdOf("spuserofferbundle14"), InAppDataManager.IdOf("spuseroffercoin14")];

        public List<string?> Results { get; } = [];

        public void RecordShopResult(SkuData? bought) => Results.Add(bought?.sku);

        public void End() => OnOfferCompleted?.Invoke();
    }
}
