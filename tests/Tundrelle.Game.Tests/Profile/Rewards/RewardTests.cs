using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Tests.Profile.Rewards;

public sealed class RewardTests
{
    private const int Hour = 3600;

    private static readonly RewardDetails[] s_box = [new(GameRewardType.Coin, 30), new(GameRewardType.hammer, 3), new(GameRewardType.InfiniteLife, 2)];

    /// <summary>A folder in the place of a file stops the writer there, as a kill would.</summary>
    [Theory]
    [InlineData("preferences.txt.staged", true)]
    [InlineData("UserData.xml.staged", true)]
    [InlineData("LevelData.xml.copy.staged", true)]
    [InlineData(".commit.part", true)]
    [InlineData("UserData.xml", false)]
    [InlineData("preferences.txt", false)]
    public void Wherever_saving_stops_a_reward_is_paid_exactly_once(string obstacle, bool isPaidAfterRestart)
    {
        var folder = Directory.CreateTempSubdirectory("reward");
        string path = Path.Combine(folder.FullName, obstacle);
        using (var store = new DiskStore(folder.FullName))
        {
            var killed = new ProfileWorld(store);
            store.Flush();
            File.Delete(path);
            Directory.CreateDirectory(path);
            killed.Profile.GrantOnce("BoxPaid", s_box);
            killed.World.Step();
        }
        Directory.Delete(path);

        using (var store = new DiskStore(folder.FullName))
        {
            var game = new ProfileWorld(store);
            Assert.Equal(isPaidAfterRestart, game.Profile.GrantOnce("BoxPaid", s_box));
            Assert.Equal((80, 5, 2 * Hour), (UserProfile.CurrencyBalance, game.Profile.GetPowerCount(PowerId.Hammer), SecondsOfInfiniteLives(game)));
        }
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(RewardSource.Gift, 30, 0, 3)]
    [InlineData(RewardSource.Bonus, 30, 0, 0)]
    [InlineData(RewardSource.Prize, 30, 3, 3)]
    [InlineData(RewardSource.Purchase, 0, 3, 0)]
    public void The_source_decides_the_statistics(RewardSource source, int freeCoins, int revenuePowers, int freePowers)
    {
        var game = new ProfileWorld();
        game.Profile.Grant(s_box, source);

        Assert.Equal(
            (freeCoins, revenuePowers, freePowers),
            (UserProfile.GetFreeGold(), game.World.Preferences.GetInt("RevenueGeneratedPowerCount"), game.Profile.GetLevelData(1, "")!.FreePowers));
    }

    [Theory]
    [InlineData(1, "started", 90)]
    [InlineData(1, "paused", 30)]
    [InlineData(3, "started", 30)]
    public void Infinite_lives_extend_only_a_running_period(int hoursLater, string state, int minutesLeft)
    {
        var game = new ProfileWorld();
        int refills = 0;
        UserProfile.OnInfiniteLivesGranted += () => refills++;
        game.Profile.InFinteLife(2 * Hour);
        game.Now = game.Now.AddHours(hoursLater);
        game.World.Preferences.SetString("InfinteEnergyTimerState", state);

        game.Profile.UpdateCollectedRewards(GameRewardType.InfiniteLife, 1, minutesForLife: 30);

        Assert.Equal((minutesLeft * 60, 2), (SecondsOfInfiniteLives(game), refills));
    }

    [Fact]
    public void Reward_texts_name_kinds_by_exact_name_or_number()
        => Assert.Equal(
            [new(GameRewardType.Coin, 50), new(GameRewardType.hammer, 1), new RewardDetails(GameRewardType.Rainbow, 1)],
            UserProfile.GetRewardsFromString(["Coin_50", "Hammer_2", "2_x", "99_1", "", "Rainbow"]));

    internal static long SecondsOfInfiniteLives(ProfileWorld game)
        => long.Parse(game.World.Preferences.GetString("InfinteEnergyEndTimer")) - new DateTimeOffset(game.Now).ToUnixTimeSeconds();
}
