using Tundrelle.Engine.Storage;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Hud;

public class LevelResultTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(60)]
    public void A_win_is_recorded_once_whenever_the_game_is_closed_after_it(int seconds)
    {
        var store = new MemoryStore();
        var screen = new LevelScreen(store);
        int wins = 0;
        LevelEvents.Current.Won += _ => wins++;
        var board = LevelScreen.Board;
        board.AddScore(120);
        LevelScreen.Win();
        screen.World.RunUntil(() => wins > 0, seconds);
        screen.World.Quit();
        Assert.Equal(1, wins);

        _ = new LevelScreen(store);
        var record = UserProfile.instance!.GetLevelData(1, "")!;
        Assert.Equal((board.Counters.levelScore, Math.Max(1, board.Outcome.starsInLevel)), (record.LevelScore, record.LevelStar));
        Assert.Equal(2, UserProfile.lastUnlokedLevel);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(7)]
    public void A_game_closed_after_a_win_still_gives_the_points_and_stars_of_the_leftover_moves(int seconds)
    {
        Assert.Equal(PlayAndClose(after: 120), PlayAndClose(seconds));

        static (int Score, int Stars) PlayAndClose(int after)
        {
            var screen = new LevelScreen(level: 5, isSeen: true);
            LevelScreen.Win();
            screen.World.RunUntil(static () => LevelScreen.Top == "LevelComplete", after);
            screen.World.Quit();
            var record = UserProfile.instance!.GetLevelData(5, "")!;
            return (record.LevelScore, record.LevelStar);
        }
    }

    [Fact]
    public void A_game_closed_while_the_winning_move_still_plays_keeps_the_win()
    {
        var store = new MemoryStore();
        var screen = new LevelScreen(store);
        var board = LevelScreen.Board;
        board.AddScore(board.Rules.targetScore - 1);
        var finder = new MoveFinder(board);
        finder.Search(oneSpecialIsEnough: false);
        var move = finder.NormalMatchProbability[0];
        PlayerMove.Of(move.CurrentBlock, move.SwapingBlock).Make(board, screen.World.FindComponent<GamePlayInput>()!);
        screen.World.Run(0.1);
        Assert.False(board.Outcome.gameComplete);
        screen.World.Quit();

        _ = new LevelScreen(store);
        Assert.Equal(2, UserProfile.lastUnlokedLevel);
    }

    [Fact]
    public void Closing_the_game_in_an_open_level_records_no_win()
    {
        var store = new MemoryStore();
        var screen = new LevelScreen(store);
        LevelScreen.Board.AddScore(120);
        screen.World.Quit();

        _ = new LevelScreen(store);
        Assert.Equal(0, UserProfile.instance!.GetLevelData(1, "")!.LevelScore);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_victory_banner_shows_unless_a_popup_is_on_top(bool hasPopup)
    {
        var screen = new LevelScreen(level: 1);
        LevelScreen.Win();
        if (hasPopup)
            StackManager.instance.ShowMessage("txt_error", "msg_internet");
        bool wasShown = false;
        Assert.True(screen.World.RunUntil(() =>
        {
            wasShown |= GameUIController.instance.UICanvas.Find("GamePlay-Complete(Clone)") is not null;
            return LevelScreen.Top == "LevelComplete";
        }));
        Assert.Equal(!hasPopup, wasShown);
    }

    [Theory]
    [InlineData("LevelComplete")]
    [InlineData("LevelFail")]
    public void A_result_hides_stars_moves_and_goals_until_the_next_level(string result)
    {
        var screen = new LevelScreen(level: 1);
        string[] panels = ["Stars-Panel", "Moves-Panel", "Objective-Root", "img-wall"];
        if (result == "LevelComplete")
            LevelScreen.Win();
        else
            LevelScreen.Lose();
        screen.WaitFor(result);
        screen.World.Run(0.3);
        Assert.All(panels, panel => Assert.Null(screen.World.Find(panel)));

        screen.Click(result == "LevelFail" ? "btn-replay" : "btn-next");
        screen.WaitForBoard();
        Assert.All(panels, panel => Assert.NotNull(screen.World.Find(panel)));
    }

    [Fact]
    public void A_win_closes_the_settings_drawer_and_keeps_the_level_paused()
    {
        var screen = new LevelScreen(level: 1);
        var drawer = LevelScreen.Hud.SettingsPanel!;
        drawer.ActivateSettingsPanel();
        LevelScreen.Win();
        Assert.Equal((false, true), (drawer.isPanelOpen, PlayState.isGamePaused));

        drawer.ActivateSettingsPanel();
        screen.WaitFor("LevelComplete");
        Assert.Equal((false, true), (drawer.isPanelOpen, PlayState.isGamePaused));
    }

    [Fact]
    public void After_a_worse_replay_the_result_shows_the_stored_stars_and_the_score_of_this_play()
    {
        var screen = new LevelScreen(level: 1);
        var profile = UserProfile.instance!;
        profile.UpdateLevelData(profile.GetLevelData(1, "")! with { LevelScore = 900_000, LevelStar = 3 }, doSaveXML: true, "");
        LevelScreen.Board.SetMoves(1);
        LevelScreen.Board.AddScore(120);
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        screen.World.Run(2);
        var result = StackManager.instance.PeekScreen()!.Get<LevelComplete>()!;
        Assert.Equal("120", result.ScoreText!.Text);
        Assert.True(result.Stars!.FindBelow("star-3")!.Active);
        Assert.Equal(900_000, profile.GetLevelData(1, "")!.LevelScore);
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(3, 1, 3)]
    public void A_win_after_several_rescues_is_counted(int rescues, int wins, int most)
    {
        var screen = new LevelScreen(level: 1);
        GameProcess.instance!.isRescueUsedCount = rescues;
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        var record = UserProfile.instance!.GetLevelData(1, "")!;
        Assert.Equal((wins, wins, most), (screen.World.Preferences.GetInt("TotalMultiRescueCount"), record.MultipalRescue, record.MaxRescueCount));
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 0)]
    public void A_first_win_resets_the_shop_counts_only_for_a_player_who_has_bought_something(int purchases, int count)
    {
        var screen = new LevelScreen(level: 1);
        var preferences = screen.World.Preferences;
        preferences.SetInt("TotalInAppCount", purchases);
        preferences.SetInt("LevelShopCount", 3);
        preferences.SetInt("LevelPurchaseCount", 3);
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        Assert.Equal((count, count), (preferences.GetInt("LevelShopCount"), preferences.GetInt("LevelPurchaseCount")));
    }
}
