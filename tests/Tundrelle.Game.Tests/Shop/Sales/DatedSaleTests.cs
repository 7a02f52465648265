using System.Globalization;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Sales.Dated;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Shop.Sales;

public class DatedSaleTests
{
    private static readonly DateTime s_spring = new(2026, 3, 20);

    private static SingleDaySaleController Sale => SingleDaySaleController.instance;

    [Fact]
    public void Each_sale_runs_in_its_window_of_every_year_with_its_own_popup_and_bundle()
    {
        var game = new SalesGame(8);
        (string Time, RunnungSale Kind)[] cases =
        [
            ("2026-03-19 23:59:59", RunnungSale.None), ("2026-03-20", RunnungSale.Spring), ("2026-03-24", RunnungSale.None),
            ("2026-07-16", RunnungSale.Ultimate), ("2026-11-11", RunnungSale.SingleDay), ("2026-11-26", RunnungSale.None),
            ("2026-11-27", RunnungSale.BlackFriday), ("2026-11-30", RunnungSale.CyberMonday), ("2026-12-30", RunnungSale.CountDown),
            ("2027-11-26", RunnungSale.BlackFriday),
        ];
        foreach (var (time, kind) in cases)
        {
            game.Now = DateTime.Parse(time, CultureInfo.InvariantCulture);
            game.World.Run(1);
            Sale.CheckforSingleDaySale(isFromLevelComplete: false);
            Sale.ShowSingleDaySale();
            game.World.Run(1);
            Assert.Equal((time, kind), (time, Sale.runnungSale));
            if (kind != RunnungSale.None)
                Assert.Equal(($"{kind}_SaleScreen", "1.99"), (LevelScreen.Top, MapLoop.TextOf("txt-price")));
        }
    }

    [Fact]
    public void Below_level_6_only_a_win_starts_it_and_its_popup_follows_one_win_of_a_run()
    {
        var game = new SalesGame(5, localNow: s_spring);
        game.EnterMap();
        Assert.False(SalesGame.MapShows("btnSingleDaySale"));
        game.WinLevel();
        Assert.Equal("Spring_SaleScreen", game.EnterMap());
        game.Close();
        game.WinLevel();
        Assert.Equal(("EpisodeScreen", true), (game.EnterMap(), SalesGame.MapShows("btnSingleDaySale")));
    }

    [Fact]
    public void It_counts_down_across_a_restart_is_not_lengthened_by_the_clock_and_its_end_closes_the_popup()
    {
        var folder = new MemoryStore();
        new SalesGame(8, folder, s_spring).EnterMap();
        var game = new SalesGame(8, folder, s_spring.AddDays(4).AddSeconds(-20));
        game.EnterMap();
        game.Screen.Press("btnSingleDaySale");
        Assert.StartsWith("00:00:1", MapLoop.TextOf("txt-timer"), StringComparison.Ordinal);
        game.Now = s_spring;
        game.World.Run(18);
        Assert.Equal(("EpisodeScreen", false), (LevelScreen.Top, SalesGame.MapShows("btnSingleDaySale")));
    }

    [Fact]
    public void The_bundle_follows_the_highest_purchase_and_the_fifth_bundle_ends_the_sale_for_that_year()
    {
        var game = new SalesGame(8, localNow: s_spring);
        game.EnterMap();
        foreach (string expected in (string[])["springnp1", "springp2", "springp2", "springp1", "springp1"])
        {
            if (expected == "springp1")
                SalesGame.Own("coin31");
            Assert.Equal(InAppDataManager.IdOf(expected), Sale.GetOfferToDisplay()?.sku);
            game.Screen.Press("btnSingleDaySale");
            game.Buy();
        }
        game.EnterMap();
        Assert.False(SalesGame.MapShows("btnSingleDaySale"));
        game.Now = s_spring.AddYears(1);
        game.EnterMap();
        Assert.True(SalesGame.MapShows("btnSingleDaySale"));
    }
}
