using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Profile.Rewards;

namespace Tundrelle.Game.Tests.Profile.Purchases;

public sealed class PurchaseTests
{
    private ProfileWorld _game = new();

    private UserProfile Profile => _game.Profile;

    [Fact]
    public void A_product_is_granted_and_recorded_once()
    {
        var heard = new List<string>();
        UserProfile.OnPurchaseArrived += _ => heard.Add("arrived");
        UserProfile.OnPurchaseRecorded += () => heard.Add("recorded");
        UserProfile.OnCurrencyUpdated += (_, delay) => heard.Add($"coins in {delay} s");
        UserProfile.OnPowerCountChanged += id => heard.Add($"power {id}");
        UserProfile.OnPurchaseGranted += _ => heard.Add("granted");

        Profile.ProcessInAppReward(new("x.bundle1", "4,99 € <&>",
            [new("coin", 500), new("power-3", 9), new(null, 9), new("power-7", 2), new("power-11", 1), new("power-20", 24), new("AdRemove", 9)]), coinsShownAfter: 2);
        Assert.Equal(["arrived", "recorded", "coins in 2 s", "power 7", "power 11", "coins in 2 s", "granted"], heard);
        Profile.ProcessInAppReward(new("x.coin1", "1", []));
        _game = _game.Restart();

        Assert.Equal((575, 500, 25), (UserProfile.CurrencyBalance, UserProfile.GetPurchasedGold(), UserProfile.GetFreeGold()));
        Assert.Equal((2, 4, 3), (Profile.GetPowerCount(3), Profile.GetPowerCount(7), Profile.GetPowerCount(11)));
        Assert.Equal(86400, RewardTests.SecondsOfInfiniteLives(_game));
        Assert.Equal(
            [("1", "x.bundle1", "4,99 € <&>", "50", "false"), ("2", "x.coin1", "1", "575", "false")],
            Profile.xdoc_purchaseDetails.Entries.Select(entry => (entry["id"], entry["sku"], entry["price"], entry["balance"], entry["fbLogin"])));
        Assert.Equal((1, 0), (Counter("PurchaseStatus"), Counter("offerFinishedFor")));
    }

    [Fact]
    public void Shop_openings_count_for_the_level_only_after_a_purchase()
    {
        Profile.UpdateShopOpenCount();
        Profile.UpdateShopOpenCount();
        Profile.UpdateTotalInAppCount();
        Profile.ResetShopCountOnPurchase();
        Profile.UpdateShopOpenCount();

        Assert.Equal((3, 1, 1, 1), (UserProfile.GetShopOpenCount(), Profile.GetShopCountBeforePurchase(), Counter("LevelShopCount"), Counter("LevelPurchaseCount")));
    }

    private int Counter(string key) => _game.World.Preferences.GetInt(key);
}
