using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile.Documents;

public sealed class DocumentUpgradesTests
{
    private const string OldLevels = "<A><level LevelNo='1' MaxRescueCount='3' Custom='kept' /></A>";

    [Theory]
    [InlineData(19, 0)]
    [InlineData(20, 20)]
    public void The_oldest_user_data_is_converted_once(int free, int freeAfter)
    {
        var game = new ProfileWorld(ProfileWorld.Folder(("UserData.xml", $"""
            <A><Gold value='9'/><FreeGold value='{free}'/><SpentGold value='4'/><PurchasedGold value='8'/>
            <Power id='1' Desc='a' value='5'/><Power id='2' Desc='b' value='6'/><Power id='3' Desc='c' value='7'/></A>
            """)));
        Assert.Equal((9, freeAfter, 0, 0), (UserProfile.CurrencyBalance, UserProfile.GetFreeGold(), UserProfile.GetSpentGold(), UserProfile.GetPurchasedGold()));

        UserProfile.DeductCurrency(2);
        game.World.Quit();
        game.World.Preferences.Erase(game.World.Store, stays: static _ => false);
        game = new(game.World.Store);

        Assert.Equal([7, 5, 6, 2, 2, 2, 2, 2, 2, 2, 2], Enumerable.Range(1, 11).Select(game.Profile.GetPowerCount));
        Assert.Equal("Plus One Power", game.Profile.GetPowerDetails(1)!.powerDesc);
        Assert.Equal(2, UserProfile.GetSpentGold());
    }

    [Theory]
    [InlineData("", "Unique_Id", "12345")]
    [InlineData("", "MaxRescueCount", "3")]
    [InlineData("", "Custom", "kept")]
    [InlineData("", "ScoopPower", "0_0")]
    [InlineData("", "TrophyStatus", "0")]
    [InlineData("DataFilesUpdate", "Unique_Id", null)]
    [InlineData("DataFilesUpdate", "RemainingObjectives", "0")]
    [InlineData("DataFilesUpdate DataUpdate_RemainingObjective", "RemainingObjectives", null)]
    [InlineData("DataFilesUpdate DataUpdate_RemainingObjective", "EndSession", "0")]
    [InlineData("DataUpdate_FreeCoinsInLevel", "FreeCoins", "0")]
    [InlineData("DataUpdate_TophyStatusInLevel", "TrophyStatus", null)]
    public void Level_elements_get_the_attributes_of_the_upgrades_that_are_due(string keysAtOne, string attribute, string? value)
    {
        string preferences = string.Concat(keysAtOne.Split(' ').Select(key => key + "\t1\n"));
        var game = new ProfileWorld(ProfileWorld.Folder(("LevelData.xml", OldLevels), ("preferences.txt", preferences))).Restart();

        Assert.Equal(value, Assert.Single(game.Profile.xdoc_levelData.Entries)[attribute]);
    }

    [Fact]
    public void A_power_that_an_upgrade_adds_is_saved_with_its_guard_key()
    {
        var game = new ProfileWorld(ProfileWorld.Folder(
            ("UserData.xml", "<A><PlayingDay value='01/01/2026'/><Power id='1' value='1'/></A>"), ("preferences.txt", "DataFilesUpdate\t1")));

        Assert.Equal([1, 11, 7, 8, 9, 10], game.Restart().Profile.PowerDetails.Select(power => power.powerId));
    }
}
