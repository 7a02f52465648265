using System.Text;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile;

public sealed class UserProfileTests
{
    [Fact]
    public void Progress_and_possessions_are_there_after_a_restart()
    {
        var game = new ProfileWorld();
        int coins = UserProfile.CurrencyBalance;
        UserProfile.AddCurrency(30, GoldType.Free);
        game.Profile.SetPowerCount(7, 9, PowerSetOperation.ReceivedFree, isPowerUsed: false);
        game.Profile.UpdateLevelData(game.Profile.GetLevelData(1, "")! with { LevelScore = 4000, LevelStar = 2 }, true, "");
        game.Profile.CreatenodeWithDefaultValue(2, "");

        game = game.Restart();

        Assert.Equal(coins + 30, UserProfile.CurrencyBalance);
        Assert.Equal(9, game.Profile.GetPowerCount(7));
        Assert.Equal(2, UserProfile.lastUnlokedLevel);
        var level = game.Profile.GetLevelData(1, "")!;
        Assert.Equal((4000, 2, 1, 30), (level.LevelScore, level.LevelStar, level.EpisodeNumber, level.FreeCoins));
        Assert.Equal(game.World.UtcNow.Date, UserProfile.firstPlayingDay.Date);
        Assert.Empty(game.Log);
    }

    [Fact]
    public void A_damaged_document_falls_back_to_its_copy_and_is_kept()
    {
        var game = new ProfileWorld();
        UserProfile.AddCurrency(30, GoldType.Free);
        int coins = UserProfile.CurrencyBalance;
        game.World.Step();
        game.World.Store.Write("UserData.xml", "damaged"u8.ToArray());

        game = game.Restart();

        Assert.Equal(coins, UserProfile.CurrencyBalance);
        Assert.Contains("UserData.xml was damaged", Assert.Single(game.Log));
        Assert.Equal("damaged", Text(game, "UserData.xml.damaged-1"));
        Assert.Empty(game.Restart().Log);
    }

    [Fact]
    public void When_both_copies_are_damaged_the_game_begins_anew_and_keeps_them()
    {
        var game = new ProfileWorld();
        game.World.Store.Write("LevelData.xml", "one"u8.ToArray());
        game.World.Store.Write("LevelData.xml.copy", "other"u8.ToArray());

        game = game.Restart();

        Assert.Equal(1, UserProfile.lastUnlokedLevel);
        Assert.StartsWith("error: LevelData.xml", Assert.Single(game.Log));
        Assert.Equal("one", Text(game, "LevelData.xml.damaged-1"));
        Assert.Equal("other", Text(game, "LevelData.xml.copy.damaged-1"));
    }

    [Fact]
    public void A_damaged_document_is_not_replaced_before_its_copy_is_on_the_disk()
    {
        var folder = Directory.CreateTempSubdirectory("profile");
        string document = Path.Combine(folder.FullName, "LevelData.xml");
        string aside = document + ".damaged-1";
        File.WriteAllText(document, "damaged");
        using (var store = new DiskStore(folder.FullName))
        {
            // They stand for a full disk.
            DirectoryInfo[] obstacles = [Directory.CreateDirectory(aside + ".part"), Directory.CreateDirectory(aside + ".staged")];
            new ProfileWorld(store).World.Quit();
            Assert.Equal("damaged", File.ReadAllText(document));

            Array.ForEach(obstacles, static obstacle => obstacle.Delete());
            store.Flush();
            Assert.Equal("damaged", File.ReadAllText(aside));
            Assert.NotEqual("damaged", File.ReadAllText(document));
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Lost_user_data_comes_back_with_every_power()
    {
        var game = new ProfileWorld();
        game.World.Store.Write("UserData.xml", "one"u8.ToArray());
        game.World.Store.Write("UserData.xml.copy", "other"u8.ToArray());

        game = game.Restart();

        Assert.All(Enumerable.Range(1, 11), id => Assert.Equal(2, game.Profile.GetPowerCount(id)));
    }

    [Fact]
    public void A_power_with_an_unreadable_id_does_not_grow_with_each_start()
    {
        var game = new ProfileWorld();
        string document = Encoding.UTF8.GetString(DataEncryptor.Decrypt(game.World.Store.Read("UserData.xml")!));
        game.World.Store.Write("UserData.xml", Encoding.UTF8.GetBytes(document.Replace("id=\"6\"", "id=\"x\"", StringComparison.Ordinal)));

        game = game.Restart().Restart();

        Assert.Equal(2, game.Profile.PowerDetails.Single(static power => power.powerId == 0).powerCount);
    }

    [Fact]
    public void There_is_one_profile()
    {
        var game = new ProfileWorld();
        var second = new SceneObject(game.World, "Second");
        second.Add<UserProfile>();
        game.World.Step();

        Assert.True(second.IsDestroyed);
        Assert.Same(game.Profile, UserProfile.instance);
        Assert.Empty(game.Log);
    }

    [Fact]
    public void Documents_can_be_saved_and_begun_anew()
    {
        var game = new ProfileWorld();
        game.World.Store.DeleteFolder("");
        game.Profile.SaveAllXML(XmlToSave.LevelXml);
        game.World.Step();
        Assert.Equal(["LevelData.xml", "LevelData.xml.copy"], Documents());
        game.Profile.SaveAllXML(XmlToSave.AllXml);
        game.World.Step();
        Assert.Equal(6, Documents().Count());

        game.Profile.CreatenodeWithDefaultValue(2, "");
        game.Profile.DeleteLevelData();
        game.World.Step();
        Assert.Equal(1, Assert.Single(UserProfile.levelDetails!).LevelNo);
        Assert.Single(new ProfileWorld(game.World.Store).Profile.xdoc_levelData.Entries);

        IEnumerable<string> Documents() => game.World.Store.List("").Where(name => name.Contains(".xml"));
    }

    private static string Text(ProfileWorld game, string name) => Encoding.UTF8.GetString(game.World.Store.Read(name)!);
}
