using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Powers;
using Tundrelle.Game.Shop.ServerOffers;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using static Tundrelle.Game.Tests.Shop.OfferPlayer;

namespace Tundrelle.Game.Tests.Shop;

public sealed class ServerOfferTests
{
    private const string Map = "EpisodeScreen";

    [Fact]
    public void A_player_who_never_paid_gets_no_offer()
    {
        var player = new OfferPlayer();
        player.Sync();
        player.Sync();

        Assert.Equal(("none", Map), (Phase, LevelScreen.Top));
        Assert.NotEqual(true, player.Game.World.Find("btn-offer")?.IsActiveInScene);
        Assert.Empty(Tables.Scan(Schema.ConditionalOffers).Value);
    }

    [Fact]
    public void An_offer_counts_down_across_restarts_ends_and_is_followed_after_two_weeks()
    {
        var player = Payer();
        player.Sync();
        Assert.Equal(("countdown", "PreviousOfferScreen", "Sweet Deal", "01:00:00"), (Phase, LevelScreen.Top, MapLoop.TextOf("txt-title"), MapLoop.TextOf("txt-timer")));
        Assert.True(Assert.Single(Tables.Scan(Schema.ConditionalOffers).Value).Includes(
            new() { ["Offer_Id"] = 14, ["OfferDate"] = FirstDay, ["Max_IAP"] = 1.99m, ["Condition_Id"] = "1-1", ["OfferGiven"] = "Yes" }));

        player.Restart(hoursLater: 0.25);
        player.Game.Click("btn-offer");
        Assert.Equal("00:45:00", MapLoop.TextOf("txt-timer"));
        player.Game.Press("btn-ok");

        player.Restart(hoursLater: 4.75);
        Assert.Equal(("available", "OfferScreen", "20:00:00"), (Phase, LevelScreen.Top, MapLoop.TextOf("txt-timer")));
        Assert.Equal(2, player.Game.World.Preferences.GetInt("offerFinishedFor"));
        Assert.True(OwnRow.Includes(new() { ["OfferStartDate"] = "2031-03-10 13:00:00", ["CountDownButtonClick"] = 1 }), OwnRow.ToString());
        Assert.True(SharedRow.Includes(new() { ["OfferTitle"] = "Offer_14_SweetDeal", ["TotalAffectedUsers"] = 1 }), SharedRow.ToString());

        player.Pass(hours: 20);
        Assert.Equal(("none", Map, 114), (Phase, LevelScreen.Top, ProfileRow.Int("UserOfferId")));

        // The two weeks count from the midnight before the choice.
        player.Restart(hoursLater: (12 * 24) + 11);
        Assert.Equal("none", Phase);
        player.Restart(hoursLater: 1);
        Assert.Equal(("countdown", 14, "2031-03-24"), (Phase, ProfileRow.Int("UserOfferId"), ProfileRow.Text("UserOfferStartDate")));
    }

    [Fact]
    public void The_popup_opens_by_itself_twice_a_session_and_always_by_its_button()
    {
        var player = WithOffer();
        player.Game.Press("btn-close");
        player.Sync();
        Assert.Equal("OfferScreen", LevelScreen.Top);
        player.Game.Press("btn-close");
        player.Sync();
        Assert.Equal(Map, LevelScreen.Top);

        player.Game.Click("btn-offer");
        player.Game.WaitForInput("OfferScreen");
        player.Game.Press("btn-close");
        player.Game.World.Run(1);
        Assert.All([OwnRow, SharedRow], static row => Assert.Equal((3, 1), (row.Int("PopupViewed"), row.Int("PopupClicked"))));

        player.Leave(hours: 0.1);
        Assert.Equal("OfferScreen", LevelScreen.Top);
    }

    [Fact]
    public void The_fifth_purchase_ends_the_offer_also_after_a_restart_and_each_is_counted()
    {
        var player = WithOffer();
        player.Game.Press("btn-buy");
        player.Confirm();
        Assert.Equal(Map, LevelScreen.Top);

        player.Restart(hoursLater: 1);
        player.Game.Press("btn-close");
        int balance = UserProfile.CurrencyBalance;
        StackManager.instance.OpenShopScreen(ShopOpener.Map);
        for (int purchase = 2; purchase <= 5; purchase++)
        {
            player.Game.World.Run(1.5);
            player.Game.Click(player.Game.World.Find("Content-Bundle")!.FindBelow("btn-buy")!);
            player.Confirm();
        }

        Assert.Equal(("none", Map, 114, 4 * 60), (Phase, LevelScreen.Top, ProfileRow.Int("UserOfferId"), UserProfile.CurrencyBalance - balance));
        Assert.True(OwnRow.Includes(new() { ["TotalSalePurchases"] = 5, ["BundlesPurchasedFromShop"] = 4, ["ShopVisit"] = 4, ["PopupViewed"] = 2 }), OwnRow.ToString());
        Assert.True(SharedRow.Includes(new() { ["TotalPurchaseFromPopup"] = 1, ["TotalPurchaseFromShop"] = 4, ["Google"] = 5 }), SharedRow.ToString());
    }

    [Fact]
    public void The_last_purchase_is_counted_in_the_popup_that_it_closes()
    {
        var player = WithOffer();
        for (int purchase = 1; purchase < OfferController.MaxOfferPurchaseCount; purchase++)
            Offer.UpdateOfferPurchaseCount();
        player.Game.Press("btn-buy");
        player.Confirm();

        Assert.Equal(("none", Map), (Phase, LevelScreen.Top));
        Assert.Equal((1, 1, 1), (OwnRow.Int("TotalSalePurchases"), OwnRow.Int("PopupViewed"), SharedRow.Int("TotalPurchaseFromPopup")));
    }

    [Fact]
    public void The_last_purchase_of_a_bundle_ends_the_way_back_to_the_power_popup()
    {
        var player = WithOffer();
        var game = player.Game;
        game.Press("btn-close");
        game.Play(1);
        for (int purchase = 1; purchase < OfferController.MaxOfferPurchaseCount; purchase++)
            Offer.UpdateOfferPurchaseCount();
        UserProfile.ResetCurrency(0, true);
        PowerPopup.Open("PowerPurchase_Gameplay", PowerId.Hammer);
        game.WaitForInput("PowerPurchase_Gameplay");
        game.Press("btn-buy");
        game.WaitForInput("ShopScreen");
        game.Click(game.World.Find("Content-Bundle")!.FindBelow("btn-buy")!);
        player.Confirm();

        Assert.Equal(("none", "GamePlay", false), (Phase, LevelScreen.Top, PlayState.isGamePaused));
    }

    [Fact]
    public void A_lost_level_shows_the_banner_until_the_offer_ends()
    {
        var player = WithOffer();
        var game = player.Game;
        game.Press("btn-close");
        game.Play(1);
        StackManager.instance.SpawnUIScreen("LevelFail");
        game.Press("btn-buy");
        player.Confirm();

        Assert.Equal(("LevelFail", true, 1), (LevelScreen.Top, LevelScreen.Hud.isGamePaused, SharedRow.Int("TotalPurchaseFromLFBanner")));
        Assert.Equal(0, UserProfile.instance!.GetShopCountBeforePurchase());
        Assert.Equal("24:00:00", game.World.Find("LevelFail")!.FindBelow("txt-timer")!.Get<Label>()!.Text);
        player.Pass(hours: 24);
        Assert.Null(game.World.Find("LevelFail")!.FindBelow("btn-buy"));
        game.Press("btn-close");
        game.WaitForInput(Map);
    }

    [Theory]
    [InlineData("CountdownHours", "none")]
    [InlineData("Hours", "countdown")]
    public void An_offer_without_time_never_starts(string attribute, string firstPhase)
    {
        var player = new OfferPlayer();
        Tables.Put(Schema.Offers, Tables.Get(Schema.Offers, Schema.Offers.Key(14)).Value!.With(new() { ["OfferId"] = 20, [attribute] = 0 }));
        bool hasStarted = false;
        Offer.OnOfferStarted += () => hasStarted = true;
        OfferSchedule.instance.SetUserOfferId(20);
        player.Pass(hours: 0);
        Assert.Equal(firstPhase, Phase);
        player.Pass(hours: 1);
        Assert.Equal(("none", false, 120), (Phase, hasStarted, ProfileRow.Int("UserOfferId")));
    }

    [Fact]
    public void An_offer_that_the_operator_has_removed_gives_way_to_another_after_two_weeks()
    {
        var player = new OfferPlayer();
        OfferSchedule.instance.SetUserOfferId(20);
        Shopper.Request("coin31");
        player.Confirm();
        player.Restart(hoursLater: 13 * 24);
        Assert.Equal(("none", 20), (Phase, ProfileRow.Int("UserOfferId")));

        player.Restart(hoursLater: 2 * 24);
        player.Sync();
        Assert.Equal(("countdown", 11), (Phase, ProfileRow.Int("UserOfferId")));
    }

    [Fact]
    public void An_offer_that_ran_out_while_the_game_was_in_the_background_does_not_start()
    {
        var player = Payer();
        player.Sync();
        player.Leave(hours: 30);
        Assert.Equal(("none", 114), (Phase, ProfileRow.Int("UserOfferId")));
    }

    [Fact]
    public void An_offer_announced_while_the_clock_was_far_ahead_gives_way_to_another()
    {
        var player = Payer();
        player.Sync();
        player.Restart(hoursLater: -2);
        Assert.Equal("countdown", Phase);
        player.Restart(hoursLater: -400 * 24);
        Assert.Equal("none", Phase);
        player.Restart(hoursLater: 1);
        Assert.Equal(("countdown", "2030-02-03"), (Phase, ProfileRow.Text("UserOfferStartDate")));
    }

    [Fact]
    public void Another_account_does_not_inherit_the_offer()
    {
        var player = Payer();
        player.Sync();
        DataBaseManager.instance.GetUserProfileData("local:other");
        player.Pass(hours: 0);
        Assert.Equal(("none", 0, "NA"), (Phase, ProfileRow.Int("UserOfferId"), ProfileRow.Text("UserOfferStartDate")));
    }

    [Theory]
    [InlineData(1200, 7, 3, 1, "1,200 coins + 7 kinds of power + 1 hour of lives")]
    [InlineData(60, 8, 2, 3, "60 coins + a set of powers X2 + 3 hours of lives")]
    [InlineData(0, 8, 1, 0, "a set of powers")]
    public void A_bundle_is_told_in_words(int coins, int kinds, int each, int hours, string words)
    {
        _ = new LevelScreen(level: 1);
        var bundle = new SkuData("bundle", "",
            [new("coin", coins), .. Enumerable.Range(1, kinds).Select(id => new PurchaseRewards($"power-{id}", each)), new("power-20", hours)]);
        Assert.Equal(words, BundleText.Of(bundle with { rewardtext = coins }));
    }
}
