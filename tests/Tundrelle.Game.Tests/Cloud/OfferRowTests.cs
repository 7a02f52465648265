using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Offers;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Payers;

namespace Tundrelle.Game.Tests.Cloud;

public sealed class OfferRowTests
{
    [Fact]
    public void Devices_join_an_audience_and_only_an_answered_one_is_marked()
    {
        var server = new TestServer();
        Device first = new(server.BackEnd()), second = new(server.BackEnd());
        first.Cloud.CheckThemeSaleConditionsTable("Paying_19_99");
        first.Cloud.UpdateThemeSaleUserPlatform("Paying_19_99");
        first.Settle();
        server.Loses = static (_, _) => true;
        second.Cloud.CheckThemeSaleConditionsTable("Paying_19_99");
        second.Cloud.UpdateThemeSaleConditionalUsersData("Paying_19_99", PurchaseType.None, isFromPopup: true);
        second.Settle();

        var row = Assert.Single(server.Tables.Scan(Schema.ThemeSaleConditions).Value);
        Assert.True(row.Includes(new() { ["ConditionTitle"] = "Paying_19_99", ["TotalAffectedUsers"] = 2, ["Google"] = 1, ["PopupViewed"] = 0 }), row.ToString());
        Assert.Equal((1, 0), (first.World.Preferences.GetInt("Paying_19_99"), second.World.Preferences.GetInt("Paying_19_99")));
    }

    [Theory]
    [InlineData(ThemeSaleConditions.Non_Paying, PurchaseType.Bundle, false, "BundlesPurchasedFromButton PurchasedUsersFromButton SaleButtonClicked")]
    [InlineData(ThemeSaleConditions.Paying_4_99, PurchaseType.Coins, true, "CoinsPurchasedFromPopup PopupViewed PurchasedUsersFromPopup")]
    [InlineData(ThemeSaleConditions.Paying_79_99, PurchaseType.None, true, "PopupViewed")]
    public void A_visit_to_a_theme_sale_is_counted_in_the_shipped_row(ThemeSaleConditions audience, PurchaseType type, bool isFromPopup, string raised)
    {
        var device = new Device(null);
        device.Cloud.UpdateThemeSaleConditionalUsersData(audience.ToString(), type, isFromPopup);
        device.Settle();

        var row = CloudLink.Current.BackEnd.Tables.Get(Schema.ThemeSaleConditions, Schema.ThemeSaleConditions.Key($"{audience}_2017")).Value!;
        Assert.Equal(raised.Split(' '), row.Attributes.Keys.Where(name => row.Int(name) == 1).Order(StringComparer.Ordinal));
    }

    [Theory]
    [InlineData(0, "2031-03-10:13")]
    [InlineData(14, "2031-03-10:13")]
    [InlineData(15, "2031-03-10:13 2031-03-25:-1")]
    public void The_first_choice_of_an_offer_date_stands_for_two_weeks(int daysLater, string records)
    {
        var day = new DateTime(2031, 3, 10, 0, 0, 0, DateTimeKind.Utc);
        var choice = new ConditionalOfferData(13, 1, 0, 0.99m, 1, true, "1-1");
        var device = new Device(null, now: day);
        device.Cloud.UpdateConditionalOfferData("2031-03-10", choice);
        device.Settle();
        device = device.Restart(null, day.AddDays(daysLater));
        device.Cloud.UpdateConditionalOfferData("2031-03-10", choice with { Offer_Id = -1 });
        device.Settle();

        var rows = CloudLink.Current.BackEnd.Tables.Query(Schema.ConditionalOffers, new(device.Id)).Value;
        Assert.Equal(records, string.Join(' ', rows.Select(static row => $"{row.Text("OfferDate")}:{row.Int("Offer_Id")}")));
    }

    [Theory]
    [InlineData("offerbundle", "0 50% power-1:2 power-20:3")]
    [InlineData("offercoin", "0 0% ")]
    public void An_item_without_an_amount_is_left_out(string sku, string expected)
    {
        var offer = new DynamicOfferDetails(new() { ["InfiniteLife"] = 3, ["SugarSurge"] = 2, ["RocketPop"] = 0, ["DiscountValue"] = 50, ["CoinDiscountValue"] = 40 });
        var product = offer.ApplyTo(new(sku, "1", [new(PurchaseRewards.Coin, 9)]) { rewardtext = 9, discount = 9 });
        Assert.Equal(expected, $"{product.rewardtext} {product.discount}% {string.Join(' ', product.purchaserewardsdata.Select(static item => $"{item.rewardtype}:{item.rewardvalue}"))}");
    }

    [Fact]
    public void Each_shipped_offer_sells_products_at_its_step_of_the_price_ladder()
    {
        _ = new Device(null);
        var offers = OperatorCalendar.Of(ShippedContent.All)!.Standing[Schema.Offers].ToList();
        Assert.Equal(9, offers.Count);
        Assert.All(offers, static row => Assert.All(new DynamicOfferDetails(row).Sku,
            sku => Assert.Equal(row.Int("OfferId"), OfferChoice.GetOfferIdFromPrice(InAppDataManager.instance.GetSkuDataForKey(sku)!.baseprice))));
    }
}
