using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Shop.Sales;

public class TimedOfferTests
{
    private static InAppoffersManager Offer => InAppoffersManager.instance;

    [Theory]
    [InlineData(true, 0, 3, 3, InAppoffersManager.NonPaying)]
    [InlineData(true, 1, 3, 3, InAppoffersManager.Paying)]
    [InlineData(true, 2, 3, 3, 0)]
    [InlineData(true, 0, 2, 3, 0)]
    [InlineData(true, 0, 3, 2, 0)]
    [InlineData(false, 0, 3, 3, 0)]
    public void It_starts_only_when_all_its_conditions_hold(bool ranShort, int purchases, int sessions, int retries, int kind)
    {
        Prepare(null, ranShort, purchases, sessions, retries);
        Assert.Equal(kind, Offer.IsOfferActive());
    }

    [Fact]
    public void It_counts_down_across_a_restart_and_its_end_closes_popup_and_button_for_good()
    {
        var folder = new MemoryStore();
        var first = Prepare(folder);
        first.World.Step();
        var game = new SalesGame(8, folder, first.Now + new TimeSpan(21, 56, 56));
        game.EnterMap();
        game.Screen.Press("btn-sale");
        Assert.Equal(("26:03:04", "80%"), (MapLoop.TextOf("txt-timer"), MapLoop.TextOf("txt-discount")));
        SalesGame.Own("coin11");
        game.Now += TimeSpan.FromHours(27);
        game.World.Run(1);
        Assert.Equal(("EpisodeScreen", false), (LevelScreen.Top, SalesGame.MapShows("btn-sale")));
        Offer.CheckOffers();
        Assert.Equal((0, 1), (Offer.IsOfferActive(), game.World.Preferences.GetInt("offerFinishedFor")));
    }

    [Theory]
    [InlineData(30, 0)]
    [InlineData(31, InAppoffersManager.NonPaying)]
    public void A_restart_is_a_session_only_half_an_hour_after_the_end_of_the_last_run(int minutes, int kind)
    {
        var folder = new MemoryStore();
        var first = Prepare(folder, sessions: 2);
        first.Now += TimeSpan.FromHours(2);
        first.World.Quit();

        _ = new SalesGame(8, folder, first.Now.AddMinutes(minutes));
        UserProfile.instance!.GetLevelData(8, "")!.LevelRetry = 3;
        Offer.CheckOffers();
        Assert.Equal(kind, Offer.IsOfferActive());
    }

    [Fact]
    public void An_offer_that_began_while_the_clock_was_ahead_is_over()
    {
        var folder = new MemoryStore();
        var first = Prepare(folder);
        first.World.Step();
        _ = new SalesGame(8, folder, first.Now.AddYears(-2));
        Offer.CheckOffers();
        Assert.Equal(0, Offer.IsOfferActive());
    }

    [Theory]
    [InlineData(-5, InAppoffersManager.NonPaying)]
    [InlineData(-6, 0)]
    public void A_clock_that_is_set_back_ends_it(int seconds, int kind)
    {
        Prepare(null).StayAway(TimeSpan.FromSeconds(seconds));
        Assert.Equal(kind, Offer.IsOfferActive());
    }

    [Fact]
    public void The_rescue_popup_gives_way_to_it_and_returns_after_closing_or_after_the_success_popup()
    {
        var game = Prepare(null, purchases: 1);
        int balance = UserProfile.CurrencyBalance;
        OpenFromRescue();
        game.Close();
        Assert.Equal("RescueScreen-Ad", LevelScreen.Top);

        StackManager.instance.PopScreeen()!.Destroy();
        OpenFromRescue();
        game.Buy();
        Assert.Equal(["GamePlay", "RescueScreen-Ad"], StackManager.instance.GameWindowStack.TakeLast(2).Select(static window => window.Name));
        Assert.Equal((80, 2), (UserProfile.CurrencyBalance - balance, game.World.Preferences.GetInt("offerFinishedFor")));
        Assert.EndsWith("specialoffer01", UserProfile.instance!.PurchasedSkus.Last(), StringComparison.Ordinal);

        void OpenFromRescue()
        {
            StackManager.instance.SpawnUIScreen("RescueScreen");
            game.Screen.Press("btn-sale");
        }
    }

    private static SalesGame Prepare(IStore? folder, bool ranShort = true, int purchases = 0, int sessions = 3, int retries = 3)
    {
        var game = new SalesGame(8, folder);
        game.World.Preferences.SetInt("NotEnoughConditionTriggerd", ranShort ? 1 : 0);
        for (int i = 0; i < purchases; i++)
            SalesGame.Own("coin11");
        game.StayAway(TimeSpan.FromMinutes(30));
        for (int i = 0; i < sessions; i++)
            game.StayAway(TimeSpan.FromMinutes(31));
        UserProfile.instance!.GetLevelData(8, "")!.LevelRetry = retries;
        Offer.CheckOffers();
        return game;
    }
}
