using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Cloud;

/// <summary>The cloud while the whole game is played.</summary>
public class PlayingTests
{
    private readonly TestServer _server = new();

    [Theory]
    [InlineData("well")]
    [InlineData("down")]
    [InlineData("hanging")]
    [InlineData("losing")]
    public void A_level_is_won_with_the_same_result_whatever_the_back_end_does_and_the_next_sync_catches_up(string state)
    {
        var alone = new LevelScreen(addFeature: static () => Constants.AWSSync = false);
        var expected = WinLevel(alone);
        Assert.Empty(alone.World.Store.List("cloud"));

        _server.IsReachable = state != "down";
        _server.Loses = (number, _) => state == "losing" && number % 3 == 0;
        if (state == "hanging")
            _server.Gate.Reset();
        var game = new LevelScreen(addFeature: () =>
        {
            World.Current.Log.Sink = static _ => { };
            CloudLink.Use(_server.BackEnd(isRemote: state == "hanging"));
        });
        Assert.Equal(expected, WinLevel(game));

        (_server.IsReachable, _server.Loses) = (true, static (_, _) => false);
        _server.Gate.Set();
        if (state != "well")
            DataBaseManager.instance.GetUserProfileData("");
        Device.Settle(game.World);
        string id = UserProfile.uniqueId;
        Assert.Equal(2, _server.Profile(id).Int("LastUnlockedLevel"));
        Assert.Equal([expected.Score, 0], _server.Tables.Query(Schema.Levels, new(id)).Value.Select(static row => row.Int("LevelScore")));
    }

    [Fact]
    public void A_lost_level_reports_its_retry_and_its_open_goals()
    {
        var game = new LevelScreen(level: 11, addFeature: () => CloudLink.Use(_server.BackEnd()));
        GameProcess.instance!.Lose();
        game.WaitFor("LevelFail");
        Device.Settle(game.World);
        var row = Assert.Single(_server.Tables.Scan(Schema.Levels).Value, static row => row.Int("LevelNo") == 11);
        Assert.Equal(1, row.Int("LevelRetry"));
        Assert.StartsWith("Regular-", row.Text("RemainingObjectives"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Spending_with_the_overlay_blocks_input_until_the_answer_or_for_ten_seconds(bool hangs)
    {
        var game = new LevelScreen(addFeature: () => CloudLink.Use(_server.BackEnd(isRemote: hangs)));
        Device.Settle(game.World);
        if (hangs)
            _server.Gate.Reset();

        UserProfile.DeductCurrency(5, enableLoading: true);
        DataBaseManager.instance.DisableCommonSync(DisableForcefully: false);
        Assert.Equal((false, false, true), State());
        game.World.Run(hangs ? 9.9 : 0.02);
        Assert.Equal((false, false, true), State());
        game.World.Run(0.2);
        Assert.Equal((true, false, false), State());
        game.World.Run(1);
        Assert.Equal((true, true, false), State());
        _server.Gate.Set();

        (bool, bool, bool) State() => (InputController.canInput, InputController.allowTouch, game.World.Find("CommonSync(Clone)") is not null);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_guest_sees_that_the_first_sync_takes_long_until_it_has_ended(bool hangs)
    {
        if (hangs)
            _server.Gate.Reset();
        var world = new LevelScreen(addFeature: () => CloudLink.Use(_server.BackEnd(isRemote: hangs))).World;
        world.Run(2);
        Assert.Equal(hangs, world.Find("Facebook-Sync(Clone)") is not null);
        _server.Gate.Set();
        Device.Settle(world);
        Assert.Null(world.Find("Facebook-Sync(Clone)"));
    }

    [Fact]
    public void Only_the_overlay_touches_the_input_gates_and_a_later_block_of_the_board_stays()
    {
        var world = new LevelScreen().World;
        var cloud = DataBaseManager.instance;
        InputController.instance.DisableInput();
        cloud.EnableSyncIcon();
        Assert.NotNull(world.Find("Facebook-Sync(Clone)"));
        cloud.UpdateUserProfileData(shouldUpdateRequest: true);
        cloud.GetUserProfileData("");
        Device.Settle(world);
        Assert.Equal((false, true), (InputController.canInput, InputController.allowTouch));
        Assert.Null(world.Find("Facebook-Sync(Clone)"));

        cloud.EnableCommonSync(ShouldCallDisableLoading: false, 0);
        cloud.DisableCommonSync(DisableForcefully: true);
        InputController.instance.DisableAllowTouch();
        world.Run(2);
        Assert.False(InputController.allowTouch);
    }

    private static (int Score, ulong Chance, long Steps) WinLevel(LevelScreen game)
    {
        LevelScreen.Win();
        game.WaitFor("LevelComplete");
        return (UserProfile.instance!.GetLevelData(1, "")!.LevelScore, game.World.Rules.State, game.World.Frame);
    }
}
