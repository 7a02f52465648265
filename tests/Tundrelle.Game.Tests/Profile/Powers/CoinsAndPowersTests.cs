using Tundrelle.Game.Profile;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Tests.Services;

namespace Tundrelle.Game.Tests.Profile;

public sealed class CoinsAndPowersTests
{
    private readonly ProfileWorld _game = new();
    private readonly List<(int Balance, float Delay)> _announced = [];

    public CoinsAndPowersTests() => UserProfile.OnCurrencyUpdated += (balance, delay) => _announced.Add((balance, delay));

    [Theory]
    [InlineData(GoldType.Purchased, 0.5f, 50, 0, 0)]
    [InlineData(GoldType.Free, 0, 0, 50, 0)]
    [InlineData(GoldType.Revert, 0, 0, 0, -1)]
    [InlineData(GoldType.None, 0, 0, 0, 0)]
    public void Coins_count_by_where_they_come_from(GoldType type, float delay, int purchased, int free, int uses)
    {
        int coins = UserProfile.CurrencyBalance;
        UserProfile.AddCurrency(50, type);

        Assert.Equal([(coins + 50, delay)], _announced);
        Assert.Equal((purchased, free), (UserProfile.GetPurchasedGold(), UserProfile.GetFreeGold()));
        Assert.Equal(uses, _game.World.Preferences.GetInt("CoinUsedCounter"));
    }

    [Fact]
    public void More_coins_or_powers_than_can_be_counted_make_no_debt()
    {
        var profile = UserProfile.instance!;
        profile.SetPowerCount(PowerId.Rainbow, int.MaxValue, PowerSetOperation.ReceivedFree, isPowerUsed: false);
        profile.AddPowers(PowerId.Rainbow, 1, PowerSetOperation.ReceivedFree);
        Assert.Equal(int.MaxValue, profile.GetPowerCount(PowerId.Rainbow));

        UserProfile.ResetCurrency(int.MaxValue, doSaveXML: true);
        UserProfile.AddCurrency(50, GoldType.Free);
        Assert.Equal(int.MaxValue, UserProfile.CurrencyBalance);
    }

    [Fact]
    public void Nobody_spends_more_coins_than_he_has()
    {
        int coins = UserProfile.CurrencyBalance;
        Assert.False(UserProfile.DeductCurrency(coins + 1));
        Assert.Empty(_announced);

        Assert.True(UserProfile.DeductCurrency(coins));
        Assert.Equal([(0, 0f)], _announced);
        Assert.Equal(coins, UserProfile.GetSpentGold());
        Assert.Equal(1, _game.World.Preferences.GetInt("CoinUsedCounter"));
    }

    [Theory]
    [InlineData(null, true, "added spent")]
    [InlineData(null, false, "added")]
    [InlineData("""{ "AWSSync": false }""", true, "added")]
    public void The_cloud_hears_of_spent_coins_only_when_it_is_on_and_asked(string? settings, bool shouldUpdate, string expected)
    {
        KeyManager.Initialize(settings);
        var heard = new List<string>();
        UserProfile.OnCurrencyAdded += () => heard.Add("added");
        UserProfile.OnCurrencySpent += _ => heard.Add("spent");

        UserProfile.AddCurrency(1, GoldType.None);
        UserProfile.DeductCurrency(1, shouldUpdate);

        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void Powers_count_what_was_paid_and_used()
    {
        int Counter(string key) => _game.World.Preferences.GetInt(key);
        var profile = _game.Profile;

        profile.SetPowerCount(7, 5, PowerSetOperation.PurchasedByCoin, isPowerUsed: false);
        profile.SetPowerCount(7, 6, PowerSetOperation.ReceivedFree, isPowerUsed: false);
        Assert.Equal((6, 3), (profile.GetPowerCount(7), Counter("RevenueGeneratedPowerCount")));

        profile.SetPowerCount(9, 1, PowerSetOperation.PowerUsed, isPowerUsed: true);
        profile.SetPowerCount(11, 1, PowerSetOperation.PowerUsed, isPowerUsed: true);
        Assert.Equal((1, 1, 1), (Counter("TotalPower9Used"), Counter("TotalPower11Used"), Counter("TotalPowersUsed")));

        profile.SetPowerCount(99, 1, PowerSetOperation.ReceivedFree, isPowerUsed: false);
        Assert.Equal(0, profile.GetPowerCount(99));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 33)]
    public void Bought_and_used_powers_are_reported(int levelsWon, int usesPer100Levels)
    {
        _game.World.Preferences.SetInt("TotalCompletedLevelsForPowers", levelsWon);
        var reports = new RecordedReports();

        _game.Profile.AddPowers(PowerId.Hammer, 3, PowerSetOperation.PurchasedByCoin);
        _game.Profile.AddPowers(PowerId.Hammer, 1, PowerSetOperation.ReceivedFree);
        _game.Profile.SetPowerCount(PowerId.Rainbow, 1, PowerSetOperation.PowerUsed, isPowerUsed: true);
        _game.Profile.SetPowerCount(PowerId.Hammer, 5, PowerSetOperation.PowerUsed, isPowerUsed: true);

        Assert.Equal(["ACC_RevGenPowerCount: 3", $"ACC_PowerPerLevelP: {usesPer100Levels}"], reports);
    }

    [Fact]
    public void A_power_count_is_saved_by_itself()
    {
        _game.Profile.SetPowerCount(2, 9, PowerSetOperation.ReceivedFree, isPowerUsed: false);

        Assert.Equal(9, _game.Restart().Profile.GetPowerCount(2));
    }

    [Fact]
    public void Rewards_are_coins_or_powers()
    {
        int coins = UserProfile.CurrencyBalance;
        _game.Profile.UpdateCollectedRewards(GameRewardType.Coin, 20);
        _game.Profile.UpdateCollectedRewards(GameRewardType.CookieKid, 3);

        Assert.Equal(coins + 20, UserProfile.CurrencyBalance);
        Assert.Equal(5, _game.Profile.GetPowerCount(11));
        Assert.Equal(3, _game.Profile.GetLevelData(1, "")!.FreePowers);
    }
}
