using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile;

/// <summary>FirstFormat is a data folder written by the first version of the game: three wins, a loss, a purchase. Never regenerate it.</summary>
public sealed class FirstFormatTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_data_folder_of_the_first_version_loads_with_nothing_lost(bool withPreferences)
    {
        var game = new ProfileWorld(DataFolder(withPreferences));
        AssertProgress(game);
        AssertProgress(game.Restart());
        Assert.Equal(withPreferences ? 5 : 0, World.Current.Preferences.GetInt("RevenueGeneratedPowerCount"));
    }

    /// <summary>A value without an element is not saved, so a new element of the template also needs a step in <c>DocumentUpgrades</c>.</summary>
    [Fact]
    public void A_data_folder_of_the_first_version_gets_every_element_that_a_new_players_file_has()
        => Assert.Equal(ElementsOf(new MemoryStore()), ElementsOf(DataFolder(withPreferences: true)));

    private static IEnumerable<string> ElementsOf(MemoryStore store)
        => [.. new ProfileWorld(store).Profile.xdoc_userData.Entries.Select(static entry => entry.Name + entry["id"]).Order()];

    private static MemoryStore DataFolder(bool withPreferences)
    {
        var store = new MemoryStore();
        foreach (string file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Profile", "FirstFormat")))
        {
            if (withPreferences || Path.GetFileName(file) != "preferences.txt")
                store.Write(Path.GetFileName(file), File.ReadAllBytes(file));
        }
        return store;
    }

    private static void AssertProgress(ProfileWorld game)
    {
        Assert.Empty(game.Log);
        Assert.Equal(
            (225, 15, 40, 200),
            (UserProfile.CurrencyBalance, UserProfile.GetFreeGold(), UserProfile.GetSpentGold(), UserProfile.GetPurchasedGold()));
        Assert.Equal([2, 7, 2, 2, 2, 2, 2, 0, 2, 2, 2], Enumerable.Range(1, 11).Select(game.Profile.GetPowerCount));
        Assert.Equal(4, UserProfile.lastUnlokedLevel);
        Assert.Equal(
            [(230000, 3, 23, 0), (210000, 3, 21, 0), (170000, 3, 17, 0), (0, 0, 0, 1)],
            UserProfile.levelDetails!.Select(level => (level.LevelScore, level.LevelStar, level.RemainingMoves, level.LevelRetry)));
        var last = game.Profile.GetLevelData(4, "")!;
        Assert.Equal(("Regular-7", "01/01/2026 00:00:43", "2_0", 15), (last.RemainingObjectives, last.StartTime, last.ScoopPower, last.FreeCoins));
        Assert.Equal(new DateTime(2026, 1, 1), UserProfile.firstPlayingDay);
    }
}
