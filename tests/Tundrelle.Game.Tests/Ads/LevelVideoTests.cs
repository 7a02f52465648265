using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Ads.Rewarded;
using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Powers;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Services;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Rescue;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ads;

public class LevelVideoTests
{
    private const string MovesButton = "VideoRemainingMoves";
    private const int Level = 10;

    private readonly LevelScreen _game = new(level: Level, addFeature: LevelScreen.OrderCandies);

    public static TheoryData<VideoEnd> Ends => Videos.Ends;

    private static PowerButton PlusOne => LevelScreen.Hud.PowerPanelBottom!.Find(PowerId.PlusOne)!;

    private static int Moves => LevelScreen.Hud.moveCount;

    private World World => _game.World;

    [Theory]
    [MemberData(nameof(Ends))]
    public void The_moves_button_gives_what_it_shows(VideoEnd end)
    {
        Videos.AwaitLoaded();
        SpendMoveTo(11);
        Assert.Null(World.Find(MovesButton));
        SpendMoveTo(10);
        Assert.Equal("+5", MapLoop.TextOf("movescount"));
        SpendMoveTo(5);

        Watch(MovesButton, end);

        Assert.Equal(end == VideoEnd.Watched ? (7, true) : (5, false), (Moves, LevelScreen.Board.Session.OtherVideoWatched));
        SpendMoveTo(5);
        Assert.Equal(end != VideoEnd.Watched, World.Find(MovesButton) is not null);
    }

    [Fact]
    public void Closing_the_game_over_an_unfinished_video_does_not_watch_the_rest_of_it()
    {
        Videos.AwaitLoaded();
        SpendMoveTo(5);
        _game.Click(MovesButton);
        World.Quit();
        Assert.Equal((true, false), (FullScreenAd.IsShowing, LevelScreen.Board.Session.OtherVideoWatched));
    }

    [Theory]
    [InlineData(450, 800)]
    [InlineData(600, 800)]
    public void Upright_the_moves_button_covers_neither_stars_nor_board(int width, int height)
    {
        World.View.WindowSize = new(width, height);
        Videos.AwaitLoaded();
        SpendMoveTo(10);
        World.Run(1);
        var button = World.Find(MovesButton)!;
        float half = button.Rect!.Size.Y / 2 * button.WorldScale.Y;
        var shelf = World.Find("Stars-Panel")!;
        bool isAboveStars = button.Position.Y - half > shelf.Position.Y;
        bool isBelowShelf = button.Position.Y + half < shelf.Position.Y - shelf.Rect!.Size.Y / 2 * shelf.WorldScale.Y;
        Assert.True(isAboveStars || isBelowShelf && !LevelScreen.Board.Touches(button));
    }

    [Fact]
    public void The_moves_button_begins_to_sparkle_after_a_second()
    {
        var seen = new LevelScreen(level: Level, isSeen: true).World;
        Videos.AwaitLoaded();
        LevelScreen.Hud.moveCount = 11;
        LevelScreen.Hud.updateMovesCountText();
        seen.Run(0.5);
        Assert.False(MapLoop.Shows("VideoSparks"));
        seen.Run(0.7);
        Assert.True(MapLoop.Shows("VideoSparks"));
    }

    [Fact]
    public void The_moves_button_gives_way_to_the_combo_the_drawer_and_the_last_move()
    {
        Videos.AwaitLoaded();
        var combo = LevelScreen.Hud.PowerCombo!.PowerComboButton!;
        combo.Active = true;
        SpendMoveTo(10);
        Assert.Null(World.Find(MovesButton));

        combo.Active = false;
        SpendMoveTo(5);
        foreach (bool isShown in (bool[])[false, true])
        {
            _game.PressBack();
            World.Step();
            Assert.Equal(isShown, World.Find(MovesButton) is not null);
        }
        SpendMoveTo(0);
        Assert.Null(World.Find(MovesButton));
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_combo_after_the_free_one_needs_a_watched_video(VideoEnd end)
    {
        World.Preferences.SetInt("isShownFreeCombo", 1);
        World.Preferences.SetInt("ShownPowerComboHelp", 1);
        FirebaseController.remoteConfig.power_combo_cap_level = 1;
        Restart();
        int moves = Moves;

        Watch("PowerComboButton", end);

        Assert.Equal(end == VideoEnd.Watched ? (moves + 5, 1) : (moves, 0), (Moves, World.Preferences.GetInt("TotalCombosUsed")));
        Assert.False(LevelScreen.Hud.PowerCombo!.isPowerComboClicked);
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void The_gift_follows_the_last_combo_and_gives_a_power_of_the_bar(VideoEnd end)
    {
        Restart();
        Assert.Null(World.Find("btn-video_gift"));
        UserProfile.instance!.PowerComboPerSessionCount = 6;
        Restart();
        int stock = PlusOne.Count + (end == VideoEnd.Watched ? 1 : 0);

        _game.Click("btn-video_gift");
        Videos.FinishAndSettle(end);
        Assert.Equal(stock, PlusOne.Count);
        if (end == VideoEnd.Watched)
            _game.PressBack();
        AssertLevelGoesOn();

        Assert.Equal((stock, $"{stock}"), (PlusOne.Count, PlusOne.Object.FindBelow("count")!.Get<Engine.Text.Label>()!.Text));
        Assert.NotNull(World.Find("btn-video_gift"));
    }

    [Fact]
    public void The_gift_popup_without_a_power_gives_three_moves()
    {
        int moves = Moves;
        StackManager.instance.SpawnUIScreen(GamePlayVideoRewardPopup.WindowName);
        _game.Press("btn-claim");
        AssertLevelGoesOn();
        Assert.Equal(moves + 3, Moves);
    }

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_stuck_player_is_told_once_and_gets_an_empty_power(VideoEnd end)
    {
        BeStuck(coins: 10, retries: 3, powers: 0);
        _game.Click("btn-great");
        World.Run(1);
        Assert.True(PlusOne.OffersVideo);
        Restart();
        Assert.Null(World.Find("btn-great"));

        World.Run(1);
        _game.Click(PlusOne.Object.FindBelow("btn-power")!);
        Videos.Finish(end);
        AssertLevelGoesOn();

        Assert.Equal(end == VideoEnd.Watched ? (1, false) : (0, true), (PlusOne.Count, PlusOne.OffersVideo));
    }

    [Theory]
    [InlineData(11, 3, 0)]
    [InlineData(10, 1, 0)]
    [InlineData(10, 3, 1)]
    public void Coins_few_retries_or_no_empty_power_rule_the_free_power_out(int coins, int retries, int powers)
    {
        BeStuck(coins, retries, powers);
        Assert.Equal((null, false), (World.Find("btn-great"), PlusOne.OffersVideo));
    }

    private void BeStuck(int coins, int retries, int powers)
    {
        MapLoop.Unlock(Level);
        LostLevel.SetCoins(coins);
        FirebaseController.remoteConfig.power_combo_available = 0;
        UserProfile.instance!.GetLevelData(Level, "")!.LevelRetry = retries;
        UserProfile.instance.AddPowers(PowerId.PlusOne, powers - PlusOne.Count, PowerSetOperation.PowerUsed);
        Restart();
    }

    private void Restart()
    {
        Videos.AwaitLoaded();
        LevelLauncher.PlayAgainAlone();
        Assert.True(World.RunUntil(static () => GameProcess.instance?.introDone == true && InputController.canInput));
        World.Step();
    }

    private void SpendMoveTo(int left)
    {
        LevelScreen.Hud.moveCount = left + 1;
        LevelScreen.Hud.updateMovesCountText();
        LevelScreen.Hud.moveCount = left;
        World.Step();
    }

    private void Watch(string button, VideoEnd end)
    {
        _game.Click(button);
        Videos.Finish(end);
        AssertLevelGoesOn();
    }

    private void AssertLevelGoesOn()
    {
        World.Run(12);
        Assert.Equal(("GamePlay", true, false, false), (LevelScreen.Top, InputController.canInput, PlayState.isGamePaused, PlayState.isHelpOnScreen));
        Assert.Equal(0, World.Log.ErrorCount);
    }
}
