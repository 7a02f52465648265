using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Powers;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Hud;

public sealed class PowerBarTests
{
    private static PowerPanel Bar => LevelScreen.Hud.PowerPanelBottom!;

    private static UserProfile Profile => UserProfile.instance!;

    [Fact]
    public void Level_ten_unlocks_the_first_power_and_shows_when_the_others_open()
    {
        var screen = new LevelScreen(level: 10);
        screen.World.Run(1);
        Assert.Equal(["1: 2", "2: opens at 16", "6: opens at 27"], Bar.powersList.Select(static button => $"{button.Id}: {Shown(button.Id)}"));

        var locked = Bar.Find(PowerId.Hammer)!.Object.Position;
        screen.Drag(locked, locked);
        Assert.Equal((null, "GamePlay"), (LevelScreen.Board.Powers.Armed, LevelScreen.Top));
    }

    [Fact]
    public void Clicks_arm_disarm_and_use_a_power_while_the_hidden_settings_button_stays_out_of_the_way()
    {
        var screen = new LevelScreen(level: 10, isSeen: true, addFeature: LevelScreen.OrderCandies);
        Press(screen);
        Assert.Equal("1", Shown(1));
        Press(screen);
        Assert.Equal(("2", false), (Shown(1), LevelScreen.Hud.IsSettingsOpen));

        Press(screen);
        var cell = LevelScreen.Board.GetNormalBlocks().Find(LevelScreen.Board.Powers.Armed!.Accepts)!;
        screen.Drag(cell._Block.Position, cell._Block.Position);
        screen.World.Run(3);
        Assert.Equal(("1", 1, false), (Shown(1), cell._Candy!.Count, PlayState.isPowerInUse));
    }

    [Fact]
    public void The_bar_follows_the_stock_and_reveals_a_purchase_late()
    {
        var screen = new LevelScreen(level: 10);
        Profile.AddPowers(PowerId.PlusOne, -2, PowerSetOperation.PowerUsed);
        Assert.Equal("+", Shown(1));

        Profile.AddPowers(PowerId.PlusOne, 3, PowerSetOperation.PurchasedByCoin);
        LevelScreen.Hud.setGamePowerTextCount(PowerId.PlusOne, isfromPurchse: true, isFromVideo: false);
        Assert.Equal("+", Shown(1));
        screen.World.Run(1);
        Assert.Equal("3", Shown(1));

        screen.World.Preferences.SetInt("Power_11_Status", 1);
        Profile.ProcessInAppReward(new("x.bundle1", "1", [new("power-11", 4)]));
        Assert.Equal(("6", true), (Shown(11), Profile.HasPurchasedPowerBundle));
    }

    [Theory]
    [InlineData(true, "GamePlay")]
    [InlineData(false, "CommonPopup")]
    public void The_video_icon_asks_for_a_video_or_says_that_there_is_none(bool hasVideo, string top)
    {
        var screen = new LevelScreen(level: 10);
        LevelScreenEvents.Current.PlayPowerVideo = power => hasVideo && power == PowerId.PlusOne;
        Profile.AddPowers(PowerId.PlusOne, -2, PowerSetOperation.PowerUsed);
        LevelScreen.Hud.setGamePowerTextCount(PowerId.PlusOne, isfromPurchse: false, isFromVideo: true);
        Press(screen);
        Assert.Equal(("video", top, hasVideo), (Shown(1), LevelScreen.Top, PlayState.isHelpOnScreen));
    }

    [Fact]
    public void A_press_on_an_empty_power_offers_more_of_it_although_it_has_nothing_to_do()
    {
        var screen = new LevelScreen(levelFile: ContentRoot.File("levels/samples/flower.xml"));
        LevelScreen.Board.Rules.Meet(Objective.SpecialObject);
        Profile.AddPowers(PowerId.CookieBreaker, -2, PowerSetOperation.PowerUsed);
        Press(screen, PowerId.CookieBreaker);
        screen.WaitFor("PowerPurchase_Gameplay");
    }

    [Fact]
    public void What_an_armed_power_refuses_lies_in_shade_and_a_tap_on_it_says_nothing()
    {
        var screen = new LevelScreen(levelFile: ContentRoot.File("levels/samples/flower.xml"), isSeen: true);
        var board = LevelScreen.Board;
        Press(screen, PowerId.CookieBreaker);
        screen.World.Run(1);
        var refused = board.Cells.First(static cell => cell._Candy is { IsPlain: true });
        Assert.NotEqual(Tint.White, refused._Candy!.Sprite.Color);
        board.Powers.Tap(refused);
        Assert.NotNull(board.Powers.Armed);
        Assert.Null(screen.World.FindComponent<OverBoard>());
        Press(screen, PowerId.CookieBreaker);
        Assert.Equal(Tint.White, refused._Candy.Sprite.Color);
    }

    [Fact]
    public void A_walnut_lies_in_shade_while_a_power_for_candies_is_armed()
    {
        var screen = new LevelScreen(level: 12, isSeen: true);
        var board = LevelScreen.Board;
        var walnut = board.Cells.First(static cell => cell._BlockType.StoneLayers > 0)._BlockOuterSprite!;
        screen.World.RunUntil(() => PlayersTurn.IsNow);
        board.Powers.Press(PowerId.PlusOne);
        Assert.NotEqual(Tint.White, walnut.Color);
        screen.World.Run(1);
        board.Powers.Press(PowerId.PlusOne);
        Assert.Equal(Tint.White, walnut.Color);
    }

    [Fact]
    public void The_effect_of_a_power_shows_over_the_board_while_the_shade_still_fades()
    {
        var screen = new LevelScreen(level: 10, isSeen: true);
        Press(screen);
        screen.World.Run(1);
        var cell = LevelScreen.Board.Cells.First(LevelScreen.Board.Powers.Armed!.Accepts);
        LevelScreen.Board.Powers.Tap(cell);
        screen.World.Run(0.1);
        Assert.True(LevelScreen.Hud.AimShade!.Object.Active);
        Visual[] drawn = [.. screen.World.DrawOrder.Read().ToArray().Select(static item => item.Visual)];
        int shaker = Array.FindIndex(drawn, static visual => visual is ParticleEmitter { PictureName: "power-1" });
        Assert.InRange(shaker, Array.IndexOf(drawn, cell._Candy!.Sprite) + 1, drawn.Length);
    }

    [Fact]
    public void Rays_point_at_an_owned_power_from_ten_moves_on_until_one_is_pressed()
    {
        var screen = new LevelScreen(level: 10);
        LevelScreen.Hud.moveCount = PowerPanel.HintMoves + 1;
        LevelScreen.Hud.updateMovesCountText();
        Assert.Equal([false, true, false, true], ((double[])[1, 2, 4, 5.5]).Select(seconds =>
        {
            screen.World.Run(seconds);
            return Bar.Find(1)!.HintRays.Active;
        }));
        Press(screen);
        Assert.False(screen.World.RunUntil(() => Bar.Find(1)!.HintRays.Active, 12));
    }

    [Fact]
    public void A_lessons_overlay_keeps_the_bar_out_of_view()
    {
        var screen = new LevelScreen(level: 10);
        screen.World.Run(1);
        var overlay = new SceneObject(screen.World, "overlay");
        overlay.Add<PowerHide>();
        screen.World.Run(2);
        Assert.True(Bar.Row!.Position.Y < -screen.World.View.HalfHeight && InputController.instance.isHelpOn);

        overlay.Destroy();
        Press(screen);
        Assert.False(InputController.instance.isHelpOn);
    }

    [Fact]
    public void The_wheels_moves_are_added_when_their_badge_arrives()
    {
        var screen = new LevelScreen(level: 10);
        var badge = new SceneObject(screen.World, "AddMoves", LevelScreen.Hud.Object);
        LevelScreen.Hud.moveCount = 3;
        int made = LevelScreen.Board.Counters.MovesMade;
        LevelScreen.Hud.SpinRewardAnim(badge, 5);
        screen.World.Run(1.2);
        Assert.Equal((3, false), (LevelScreen.Hud.moveCount, InputController.canInput));
        screen.World.Run(0.2);
        Assert.Equal((8, made, true, true), (LevelScreen.Hud.ShownMoves, LevelScreen.Board.Counters.MovesMade, InputController.canInput, badge.IsDestroyed));
    }

    [Fact]
    public void In_a_timed_level_the_wheels_moves_are_seconds()
    {
        var screen = new LevelScreen(levelFile: ContentRoot.File("levels/samples/time-candy.xml"));
        int seconds = LevelScreen.Board.Counters.timeCounter;
        LevelScreen.Hud.SpinRewardAnim(new SceneObject(screen.World, "AddMoves", LevelScreen.Hud.Object), 5);
        screen.World.Run(1.4);
        Assert.InRange(LevelScreen.Board.Counters.timeCounter, seconds + 3, seconds + 5);
    }

    private static void Press(LevelScreen screen, int power = PowerId.PlusOne)
    {
        screen.World.Run(1);
        screen.Click(Bar.Find(power)!.Object.FindBelow("btn-power")!);
    }

    private static string Shown(int power)
    {
        var button = Bar.Find(power)!.Object;
        string sign = ((string[])["power-lock", "power-count-bg", "power-count-plus", "watch-video-icon"]).Single(name => button.FindBelow(name)!.Active);
        return sign switch
        {
            "power-lock" => $"opens at {button.FindBelow("txt-opens")!.Get<Label>()!.Text}",
            "power-count-plus" => "+",
            "watch-video-icon" => "video",
            _ => button.FindBelow("count")!.Get<Label>()!.Text,
        };
    }
}
