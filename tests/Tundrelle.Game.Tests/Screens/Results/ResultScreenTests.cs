using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Results;

public sealed class ResultScreenTests
{
    private static int Lives => LifeController.instance.livesCount;

    private static IEnumerable<string> Stack => StackManager.instance.GameWindowStack.Select(static window => window.Name);

    [Fact]
    public void A_win_returns_the_life_and_Next_leads_over_the_map_to_the_next_level()
    {
        var game = MapLoop.OnMap(furthest: 2);
        game.Play(2);
        Assert.Equal(4, Lives);
        Assert.Equal(["EpisodeScreen", "GamePlay"], Stack);

        LevelScreen.Win();
        game.WaitFor("LevelComplete");
        Assert.Equal((5, 3, 2), (Lives, UserProfile.lastUnlokedLevel, game.World.Preferences.GetInt("LevelsPlayedCount")));
        var music = GameUIController.instance.UIBGSound;
        Assert.Equal((true, "MapBgSound"), (music.IsPlaying, music.Clip!.Name));
        game.Press("btn-next");
        game.WaitForInput("BoostScreen");

        Assert.Equal(["EpisodeScreen", "BoostScreen"], Stack);
        Assert.Equal("Level 3", MapLoop.TextOf("txt-title"));
        Assert.Null(GameProcess.instance);
        Assert.Equal(0, game.World.Log.ErrorCount);
    }

    [Theory]
    [InlineData("btn-replay", "BoostScreen")]
    [InlineData("btn-close", "EpisodeScreen")]
    [InlineData(null, "EpisodeScreen")]
    public void Quitting_costs_the_life_and_counts_one_failure(string? button, string window)
    {
        var game = MapLoop.OnMap(furthest: 2);
        game.Play(2);
        game.Click("btn-settings-main");
        LevelScreen.Hud.OnQuitButtonPressed();
        game.Press("btn-quit");
        game.WaitFor("LevelFail");
        Assert.True(MapLoop.Shows("level-fail-heart-fly"));
        if (button is null)
            game.PressBack();
        else
            game.Press(button);
        game.WaitForInput(window);
        game.World.Run(5);

        var record = UserProfile.instance!.GetLevelData(2, "")!;
        Assert.Equal((window, 4, 1, UserProfile.CurrencyBalance), (LevelScreen.Top, Lives, record.LevelRetry, record.CoinBalance));
    }

    [Fact]
    public void A_level_started_with_infinite_lives_takes_none_when_they_end_in_it()
    {
        var game = MapLoop.OnMap(furthest: 2);
        UserProfile.instance!.InFinteLife(30);
        game.Play(2);
        game.World.Run(30);
        LevelScreen.Hud.OnQuitButtonPressed();
        Assert.False(MapLoop.Shows("img-life"));
        game.Press("btn-quit");
        game.WaitFor("LevelFail");
        Assert.Equal((false, 5), (MapLoop.Shows("level-fail-heart-fly"), Lives));
    }

    [Fact]
    public void A_repeated_level_shows_the_most_stars_that_were_won_on_it()
    {
        var game = MapLoop.OnMap(furthest: 5);
        UserProfile.instance!.UpdateLevelData(UserProfile.instance.GetLevelData(3, "")! with { LevelStar = 3, LevelScore = 9_000_000 }, doSaveXML: true, "");
        game.Play(3);
        LevelScreen.Hud.moveCount = 1;
        LevelScreen.Win();
        game.WaitForInput("LevelComplete");
        game.World.Run(2);

        Assert.Equal(3, StackManager.instance.PeekScreen()!.GetAllBelow<Image>().Count(static part => part.Object.Name == "star_levelComplete"));
        Assert.Equal("Score", MapLoop.TextOf("txt-score-title"));
    }

    [Theory]
    [InlineData(3, 5, 5, false, false)]
    [InlineData(5, 5, 6, true, false)]
    [InlineData(20, 20, 21, true, true)]
    [InlineData(20, 21, 21, false, false)]
    public void Only_a_first_win_gives_the_map_something_to_celebrate(int level, int furthest, int after, bool unlocksLevel, bool unlocksEpisode)
    {
        var game = MapLoop.OnMap(furthest);
        UserProfile.CurrentLevel = level;
        StackManager.instance.SpawnUIScreen("LevelComplete");

        var map = EpisodeScreenManager.EpisodeData;
        Assert.Equal((after, unlocksLevel, unlocksEpisode), (UserProfile.lastUnlokedLevel, map._unlockLevel, map._unlockEpisode));
        Assert.Equal("0", MapLoop.TextOf("txt-score"));
        Assert.Equal(0, game.World.Log.ErrorCount);
    }

    [Fact]
    public void The_last_level_has_no_next_one()
    {
        var game = MapLoop.OnMap(furthest: 4);
        UserProfile.TotalLevels = 4;
        game.Play(4);
        LevelScreen.Win();
        game.WaitFor("LevelComplete");

        Assert.False(MapLoop.Shows("btn-next"));
        Assert.Equal((4, false), (UserProfile.lastUnlokedLevel, EpisodeScreenManager.EpisodeData._unlockLevel));
    }

    [Fact]
    public void A_level_opened_from_another_screen_leaves_that_screen_under_the_map()
    {
        var game = MapLoop.OnMap();
        var stack = StackManager.instance;
        stack.PopScreeen()!.Active = false;
        stack.PushScreen(new(game.World, "Menu"));
        LevelLauncher.Play(1);
        game.WaitForBoard();
        GameProcess.instance!.Lose();
        game.WaitFor("LevelFail");
        game.PressBack();

        Assert.Equal(["Menu", "EpisodeScreen"], Stack);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_win_and_its_life_are_stored_together(bool endsDuringClosingSequence)
    {
        var store = new MemoryStore();
        var game = MapLoop.OnMap(store: store);
        LifeController.instance.ReduceLife();
        game.Play(1);
        LevelScreen.Win();
        if (endsDuringClosingSequence)
        {
            Assert.True(game.World.RunUntil(static () => LevelScreen.Board.Outcome.askedOnce, 30));
            game.World.Run(1);
            game.World.Quit();
        }
        else
        {
            game.WaitFor("LevelComplete");
        }

        _ = new Profile.ProfileWorld(store) { Now = game.World.UtcNow };
        Assert.Equal((2, 4), (UserProfile.lastUnlokedLevel, Lives));
    }
}
