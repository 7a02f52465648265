using System.Globalization;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Shop.Payers;
using Tundrelle.Game.Tests.Profile;

namespace Tundrelle.Game.Tests.Shop;

public class PayerTests
{
    private readonly ProfileWorld _game = new();

    [Theory]
    [InlineData("", "Normal")]
    [InlineData("coin21 coin21", "BabyFish")]
    [InlineData("coin31", "Whale")]
    [InlineData("springp1 specialoffer02", "Whale")]
    [InlineData("specialoffer02 specialoffer02 gone", "Frequent")]
    [InlineData("coin11 coin11 coin41", "Both")]
    public void The_tier_follows_the_number_and_the_prices_of_the_purchases(string names, string tier)
        => Assert.Equal(tier, PurchaseHistory.TierOf([.. names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(InAppDataManager.IdOf)]));

    [Theory]
    [InlineData("4.99 1.99", 15, "1-1", false, 2)]
    [InlineData("84.99", 12, "1-2-1", true, 1)]
    [InlineData("19.99 1.99", 4, "1-2-2", false, 2)]
    [InlineData("1.99 9.99 1.99", 11, "2-1-1", true, 3)]
    [InlineData("9.99 1.99 1.99", 15, "2-1-2", false, 3)]
    [InlineData("19.99 4.99 4.99", 4, "2-2-5", false, 2)]
    [InlineData("1.99 1.99 1.99 1.99 1.99 24.99 1.99", 5, "2-2-3", true, 2)]
    [InlineData("99.99 99.99 99.99", -1, "2-2-4", true, 2)]
    public void The_server_offer_steps_up_from_a_recent_highest_price(string prices, int offer, string condition, bool maxInLast, int recent)
    {
        var choice = OfferChoice.For([.. prices.Split(' ').Select(static price => decimal.Parse(price, CultureInfo.InvariantCulture))])!;
        Assert.Equal((offer, condition, maxInLast, recent), (choice.OfferId, choice.Condition, choice.MaxInLast, choice.Recent));
    }

    [Theory]
    [InlineData(0f, 12, 13)]
    [InlineData(4.99f, 16, 17)]
    [InlineData(99.99f, 22, 23)]
    public void A_sale_shows_the_price_step_above_the_highest_purchase(float paid, int first, int second)
    {
        _game.World.Preferences.SetFloat("HighestPayAmount", paid);
        Paying_NonPayingMangaer.instance.GetHighestPurchasedSkuPrice(false);
        Assert.Equal([first, second], Paying_NonPayingMangaer.instance.GetNextHighestSku().Select(static product => product.id));
    }

    [Fact]
    public void Every_product_is_found_by_its_description_also_with_another_first_word()
    {
        var catalogue = InAppDataManager.instance;
        Assert.All(catalogue.InAppData, product => Assert.Same(product, catalogue.GetSkuDataForDescriptions(product.inappdescription)));
        Assert.Equal(InAppDataManager.RemoveAdsId, catalogue.GetSkuDataForDescriptions("Never more adverts")?.sku);
        Assert.Null(catalogue.GetSkuDataForDescriptions("coins"));
    }
}
