using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Wheel;
using Tundrelle.Game.Tests.Ads;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Rescue;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Wheel;

public class SpinScreenTests
{
    private const string EndKey = "PaidSpinEndTime";

    private static SpinScreen Screen => StackManager.instance.PeekScreen()!.Get<SpinScreen>()!;

    [Fact]
    public void The_first_wheel_is_free_and_lands_on_slot_six_and_the_next_costs_coins()
    {
        var game = LostLevel.With(coins: 10);
        game.Press("btn-spin");
        var wheel = Screen.ActiveSpin;
        Assert.Null(wheel.PegsLeft);
        game.Press("btn-FreeStop");
        game.WaitFor("Spin_Reward");
        Assert.Equal(0, wheel.PegsLeft);
        Assert.Equal((6, "+5"), (wheel.Slot, MapLoop.TextOf("txt-number")));
        var cooldown = Spin_Timer.Cooldown;
        Assert.Equal(TimeSpan.FromHours(48), cooldown.Shown);
        game.Press("btn-playon");
        game.WaitForMoves();
        Assert.Equal((10, 5, true), (UserProfile.CurrencyBalance, LevelScreen.Hud.moveCount, LevelWatch.IsOpen));

        game.RunOutOfMoves();
        Assert.Equal("15", MapLoop.TextOf("txt-price"));
        Assert.StartsWith("Next free spin in 47:59:", MapLoop.TextOf("SpinTimer"));
        game.Press("btn-spin");
        wheel = Screen.ActiveSpin;
        game.Press("btn-PaidStop");
        game.Press("btn-PaidStop");
        game.PressBack();
        game.WaitFor("Spin_Reward");
        int shown = int.Parse(wheel.Object.Find<Engine.Text.Label>($"{wheel.Slot}/Reward/Text")!.Text);
        game.PressBack();
        game.WaitForMoves();
        Assert.Equal((0, shown, cooldown), (UserProfile.CurrencyBalance, LevelScreen.Hud.moveCount, Spin_Timer.Cooldown));
        Assert.Equal([2, 1, 1], ((string[])["RescueTotalUsed", "RescueFreeSpinUsed", "RescueSpinUsed"]).Select(key => game.World.Preferences.GetInt(key)));
    }

    [Theory]
    [InlineData(false, "Coins", "btn-PaidStop")]
    [InlineData(true, "Video", "btn-VideoStop")]
    public void The_offer_shows_what_the_next_stop_costs(bool hasVideo, string sign, string stop)
    {
        var game = LostLevel.With(coins: 10, Spin_Timer.StartSpinTimer);
        if (hasVideo)
            Videos.AwaitLoaded();
        game.World.Run(1.1);
        Assert.Equal([sign], ((string[])["Free", "Coins", "Video"]).Where(MapLoop.Shows));
        game.Press("btn-spin");
        Assert.True(MapLoop.Shows(stop));
    }

    [Fact]
    public void Too_few_coins_lead_to_the_shop_and_back_to_the_wheel()
    {
        var game = LostLevel.With(coins: 9, Spin_Timer.StartSpinTimer);
        game.Press("btn-spin");
        game.Press("btn-PaidStop");
        game.WaitForInput("ShopScreen");
        game.PressBack();
        game.World.Run(1);
        Assert.Equal(["GamePlay", "SpinScreen"], StackManager.instance.GameWindowStack.TakeLast(2).Select(static open => open.Name));
        Assert.Equal((9, false, true), (UserProfile.CurrencyBalance, Screen.isSpinStop, LevelScreen.Hud.isGamePaused));
    }

    [Fact]
    public void The_wheel_lands_on_every_slot_from_every_window()
    {
        var world = new World(new WorldOptions());
        for (int slot = 1; slot <= 8; slot++)
        {
            for (int window = 0; window < 4; window++)
            {
                var wheel = new SceneObject(world, "wheel").Add<SpinWheel>();
                wheel.Moves = new int[8];
                wheel.Start(wheel.TurnUntil(() => wheel.Angle <= -90 * window));
                world.Run(3);
                wheel.Start(wheel.LandOn(slot));
                world.Run(9);
                Assert.Equal(slot, wheel.Slot);
            }
        }
    }

    [Theory]
    [InlineData(true, new[] { 12, 13, 13, 10, 12, 15, 13, 12 })]
    [InlineData(false, new[] { 2, 30, 1, 10, 1, 25, 1, 30 })]
    public void Slots_are_drawn_by_their_weights(bool isFree, int[] percents)
    {
        var chance = new Chance(1);
        var counts = Enumerable.Range(0, 100_000).CountBy(_ => SpinScreen.Draw(isFree, chance)).OrderBy(static count => count.Key);
        Assert.Equal(percents.Select(static (percent, index) => (index + 1, percent)), counts.Select(static count => (count.Key, (count.Value + 500) / 1000)));
    }

    [Theory]
    [InlineData("0", 0)]
    [InlineData("soon", 0)]
    [InlineData("2001-01-01T00:00:00Z", 0)]
    [InlineData("2999-01-01T00:00:00Z", 48)]
    public void A_stored_cooldown_is_repaired(string stored, int hoursLeft)
    {
        var world = new LevelScreen(level: 1).World;
        world.Preferences.SetString(EndKey, stored);
        Assert.Equal(TimeSpan.FromHours(hoursLeft), Spin_Timer.Cooldown.Left);
        Assert.Equal((hoursLeft > 0, TimeSpan.FromHours(hoursLeft)), (world.Preferences.Has(EndKey), Countdown.Load(EndKey).Left));
    }
}
