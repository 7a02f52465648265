using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Cloud;

/// <summary>A sync of many levels takes many steps, and the game goes on or ends in between.</summary>
public class LargeSyncTests
{
    private const int Levels = 450;

    private readonly TestServer _server = new();
    private readonly Device _device;

    public LargeSyncTests()
    {
        _device = new(_server.BackEnd());
        UserProfile.TotalLevels = Levels;
    }

    private static int Records => UserProfile.levelDetails!.Count;

    [Fact]
    public void No_step_takes_more_than_a_hundred_levels_and_the_coins_come_with_the_last()
    {
        PutProgressOnServer();
        List<(int Records, int Unlocked, int Coins)> states = [];

        _device.Cloud.GetUserProfileData("");
        do
        {
            _device.World.Step();
            states.Add((Records, _device.Unlocked, _device.Coins));
        }
        while (!_device.World.Inbox.IsEmpty);

        Assert.Equal([(1, 1, 50), (100, 1, 50), (200, 1, 50), (300, 1, 50), (400, 1, 50), (Levels, Levels, 900)], states.Distinct());
        Assert.All(UserProfile.levelDetails!, level => Assert.Equal(level.LevelNo, level.LevelScore));
    }

    [Fact]
    public void A_result_that_improves_during_the_upload_is_not_overwritten()
    {
        BeginUpload();

        _device.Win(400, 7000, 3);

        Assert.Equal(Levels, RowsOf(_device.Id).Count);
        Assert.Equal(7000, RowsOf(_device.Id)[399].Int("LevelScore"));
    }

    [Fact]
    public void A_change_of_the_account_during_the_upload_overwrites_nothing_of_the_new_one()
    {
        const string Other = "test:2";
        _server.SetProfile(Other, new() { ["LastUnlockedLevel"] = 400, ["Gold"] = 900 });
        _server.Tables.Put(Schema.Levels, Schema.Levels.Key(Other, 400).With(new() { ["LevelScore"] = 7000 }));
        BeginUpload();

        _device.Cloud.GetUserProfileData(Other);
        _device.Settle();

        Assert.Equal((900, 7000), (_device.Coins, _device.Profile.GetLevelData(400, "")!.LevelScore));
    }

    private IReadOnlyList<Row> RowsOf(string id) => _server.Tables.Query(Schema.Levels, new(id)).Value;

    private void PutProgressOnServer()
    {
        _server.SetProfile(_device.Id, new() { ["LastUnlockedLevel"] = Levels, ["Gold"] = 900 });
        _server.Tables.PutMany(Schema.Levels, [.. Enumerable.Range(1, Levels).Select(n => Schema.Levels.Key(_device.Id, n).With(new() { ["LevelScore"] = n }))]);
    }

    /// <summary>Gives the device all levels and runs until the first of them have reached the server.</summary>
    private void BeginUpload()
    {
        _device.Profile.CreatenodeWithDefaultValue(Levels, "");
        _device.Profile.UpdateLevelXmlIfNeeded(doSaveXML: false);
        _server.SetProfile(_device.Id, new() { ["LevelChanges"] = 9 });
        _device.Cloud.GetUserProfileData("");
        Assert.True(_device.World.RunUntil(() => RowsOf(_device.Id).Count > 1, 1));
        Assert.Equal(101, RowsOf(_device.Id).Count);
    }
}
