using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Rewards.Gifts;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Ads;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Rescue;

public class RescueTests
{
    [Fact]
    public void Each_rescue_gives_five_moves_and_costs_three_coins_more_up_to_thirty()
    {
        var game = LostLevel.With(coins: 177);
        foreach (int price in (int[])[12, 15, 18, 21, 24, 27, 30, 30])
        {
            int coins = UserProfile.CurrencyBalance;
            Assert.Equal($"{price}", MapLoop.TextOf("txt-price"));
            game.Press("btn-playon");
            game.WaitForMoves();
            Assert.Equal((coins - price, 5, true), (UserProfile.CurrencyBalance, LevelScreen.Hud.moveCount, LevelWatch.IsOpen));
            game.RunOutOfMoves();
        }
        game.Press("btn-close");
        game.WaitFor("LevelFail");

        var (preferences, record) = (game.World.Preferences, UserProfile.instance!.GetLevelData(1, "")!);
        Assert.Equal((9, 8, 8), (preferences.GetInt("RescueShowCount"), preferences.GetInt("RescueTotalUsed"), preferences.GetInt("RescueCoinUsed")));
        Assert.Equal((177, 1, 8), (record.TotalCoinsSpend, record.MultipalRescue, record.MaxRescueCount));
    }

    [Fact]
    public void Music_plays_from_the_offer_to_its_answer_also_under_the_wheel()
    {
        var game = LostLevel.With(coins: 12);
        var music = LevelScreen.Hud.gameplayBG!;
        game.World.Run(1);
        Assert.Equal(("powerBgSound", true), (music.Clip!.Name, music.IsPlaying));
        game.Press("btn-spin");
        game.WaitFor("SpinScreen");
        Assert.Equal(("powerBgSound", true), (music.Clip.Name, music.IsPlaying));
        game.Press("btn-close");
        game.WaitForInput(LostLevel.Offer);
        Assert.Equal(("powerBgSound", true), (music.Clip.Name, music.IsPlaying));
        game.Press("btn-playon");
        game.World.Run(4);
        Assert.Equal(("EveningBgSound", true, 1), (music.Clip.Name, music.IsPlaying, music.Volume));
    }

    [Fact]
    public void The_offers_music_ends_with_a_level_that_another_persons_login_ends()
    {
        var game = LostLevel.With(coins: 12);
        var offer = LevelScreen.Hud.gameplayBG!;
        DataBaseManager.instance.ChangeAccount("another", isAnotherUser: true);
        game.WaitForInput(EpisodeScreenManager.ScreenName);
        Assert.False(offer.IsPlaying);
    }

    [Fact]
    public void A_rescued_level_can_be_won()
    {
        var game = LostLevel.With(coins: 12);
        game.Press("btn-playon");
        game.WaitForMoves();
        LevelScreen.Win();
        game.WaitFor("LevelComplete");
    }

    [Theory]
    [InlineData("btn-playon", 5)]
    [InlineData("btn-video", 3)]
    public void A_timed_level_gets_seconds_and_its_clock_runs_out_again(string button, int seconds)
    {
        var game = MapLoop.OnMap();
        game.Play(1);
        LostLevel.SetCoins(12);
        var board = LevelScreen.Board;
        (board.Rules.mode, board.Counters.totalMoves, board.Counters.timeCounter) = (LevelMode.Time, -1, 1);
        board.startTimer();
        game.WaitForInput(LostLevel.Offer);
        Assert.Equal(("Time's up!", "seconds"), (MapLoop.TextOf("txt-title"), MapLoop.TextOf("txt-unit")));

        Videos.AwaitLoaded();
        game.Press(button);
        if (button == "btn-video")
            Videos.Finish(VideoEnd.Watched);
        Assert.True(game.World.RunUntil(() => board.Counters.timeCounter == seconds));
        Assert.True(LevelScreen.Hud.IsTimed);
        game.WaitForInput(LostLevel.Offer);
        Assert.Equal(0, board.Counters.timeCounter);
    }

    [Theory]
    [InlineData(5, "So close!", "Comman-Content")]
    [InlineData(6, "Out of moves", "Content-withOutObj")]
    public void Title_and_layout_follow_the_objectives_left_and_many_stay_bright_on_the_wall(int left, string title, string layout)
    {
        var game = LostLevel.With(coins: 0, () =>
        {
            foreach (var (index, goal) in LevelScreen.Hud.GoalIcons.Keys.Index())
                LevelScreen.Hud.ShowGoal(goal, index == 0 ? left : 0);
        });
        Assert.Equal(title, MapLoop.TextOf("txt-title"));
        Assert.Equal([layout], ((string[])["Comman-Content", "Content-withOutObj", "Boss-Content"]).Where(MapLoop.Shows));
        Assert.Equal(left == 6, IsBright());
        game.Press("btn-minimize");
        Assert.False(IsBright());

        static bool IsBright() => LevelScreen.Hud.GoalPanel!.Get<OwnOrder>() is { Enabled: true };
    }

    [Theory]
    [InlineData("btn-minimize", "RescueMinimize")]
    [InlineData("btn-spin", "SpinScreen")]
    [InlineData("btn-help", "Spin_Help")]
    [InlineData("btn-playon", "ShopScreen")]
    public void A_side_trip_is_no_refusal_but_the_back_key_on_the_offer_is(string button, string window)
    {
        var game = LostLevel.With(coins: 11);
        game.Press(button);
        game.WaitForInput(window);
        game.PressBack();
        game.World.Run(2);
        Assert.Equal(["GamePlay", LostLevel.Offer], StackManager.instance.GameWindowStack.TakeLast(2).Select(static open => open.Name));
        Assert.Equal((11, "12", true), (UserProfile.CurrencyBalance, MapLoop.TextOf("txt-price"), LevelScreen.Hud.isGamePaused));

        game.PressBack();
        game.World.Run(0.7);
        Assert.Equal("LevelFail", LevelScreen.Top);
    }

    [Fact]
    public void A_gift_box_on_the_level_is_shown_and_goes_up_in_smoke_before_the_offer_closes()
    {
        var game = MapLoop.OnMap(10);
        LevelGiftEventController.instance.OnFirstWin(10);
        int level = LevelGiftEventController.instance.Slots[0];
        UserProfile.instance!.CreatenodeWithDefaultValue(level, "");
        LevelLauncher.Play(level);
        game.WaitForBoard();
        game.RunOutOfMoves();
        Assert.True(MapLoop.Shows("Gift"));

        game.Press("btn-close");
        game.World.Run(0.5);
        Assert.True(MapLoop.Shows("puff"));
        game.WaitFor("LevelFail");
    }

    [Fact]
    public void The_classic_offer_rescues_too_and_its_error_popup_leads_back_to_an_offer()
    {
        var game = LostLevel.With(coins: 12);
        foreach (var (window, button) in ((string, string)[])[("CommonPopup_rescue", "btn-positive"), ("RescueScreen", "btn-playon")])
        {
            Assert.Equal(LostLevel.Offer, LevelScreen.Top);
            StackManager.instance.PopScreeen()!.Destroy();
            StackManager.instance.SpawnUIScreen(window);
            game.Press(button);
        }
        game.WaitForMoves();
        Assert.Equal((0, 5, 1), (UserProfile.CurrencyBalance, LevelScreen.Hud.moveCount, game.World.Preferences.GetInt("TotalRescueCount")));
    }
}
