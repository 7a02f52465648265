using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Reviews;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Reviews;

public class ReviewTests
{
    private const string Store = """{ "RateUsURL_google": "https://example.org/rate" }""";
    private const string StoreAndServer = """{ "RateUsURL_google": "https://example.org/rate", "WebHost": "example.org" }""";
    private const string Result = nameof(LevelComplete);
    private const int Level = 3;

    private static RemoteConfig Remote => FirebaseController.remoteConfig;

    private static int RateUsDone => World.Current.Preferences.GetInt("RateUsDone");

    [Theory]
    [InlineData("{}", Result)]
    [InlineData("""{ "RateUsURL_google": "market://tundrelle", "WebHost": "example.org" }""", Result)]
    [InlineData(Store, nameof(RateusScreen))]
    [InlineData(StoreAndServer, nameof(ReviewGame))]
    public void The_review_level_asks_only_what_can_be_answered(string settings, string window)
    {
        Win(OnMap(settings, static () => (Remote.first_review_lv_no, Remote.rate_btn_freq_lc) = (Level, $"{Level}")));
        Assert.Equal(window, LevelScreen.Top);
        Assert.Equal(window != Result, World.Current.FindComponent<RatePrompts>()!.btnRate!.Active);
    }

    [Fact]
    public void A_player_who_likes_the_game_reaches_the_store_and_sees_no_rate_button_again()
    {
        var game = Win(OnMap(StoreAndServer, static () => (Remote.first_review_lv_no, Remote.rate_btn_freq_lc) = (Level, $"{Level + 1}")));
        game.Press("btn-like");
        game.Press("btn-rate");
        Assert.Equal((Result, 1), (LevelScreen.Top, RateUsDone));

        BackToMap(game);
        Assert.Null(game.World.Find("rateUSBtn"));
        Win(game, Level + 1);
        Assert.False(MapLoop.Shows("btn-rate"));
    }

    [Fact]
    public void Feedback_is_not_sent_blank_and_stays_in_the_form_until_the_server_has_taken_it()
    {
        var game = Win(OnMap(StoreAndServer, static () => Remote.first_review_lv_no = Level));
        game.Press("btn-dislike");
        Assert.False(RateUs_Manage.IsRateUSFlowEnabled());
        var http = (RecordingHttp)game.World.Options.Http!;
        http.Requests.Clear();
        game.Press("btn-send");
        Assert.True(MapLoop.Shows("ContentFailed"));

        game.World.FindComponent<TextField>()!.Text = "Too hard";
        game.Press("btn-send");
        game.WaitForInput("CommonPopup");
        game.PressBack();
        http.Answer = static _ => WebAnswer.Ok("");
        game.Press("btn-send");
        game.WaitForInput(Result);
        Assert.Equal(["Too hard", "Too hard"], http.Requests.Select(static request => request.Form!.Single(static field => field.Key == "Comment").Value));
    }

    [Theory]
    [InlineData("btn-close", 3)]
    [InlineData("btn-no-thanks", 10)]
    public void A_refused_rate_prompt_waits_for_some_sessions(string answer, int sessions)
    {
        var game = Win(OnMap(Store, static () => Remote.rate_popup_freq_lc = $"{Level},{Level + 1}"));
        game.Press(answer);
        foreach (var (passed, window) in new[] { (sessions - 1, Result), (sessions, nameof(RateusScreen)) })
        {
            game.World.Preferences.SetInt("SessionCount", passed);
            BackToMap(game);
            Win(game, Level + 1);
            Assert.Equal(window, LevelScreen.Top);
        }
    }

    [Theory]
    [InlineData(85, true, true)]
    [InlineData(249, false, true)]
    [InlineData(225, true, false)]
    [InlineData(229, true, true)]
    [InlineData(229, false, false)]
    public void First_wins_beyond_level_200_are_paced_by_twenties(int level, bool isFirstWin, bool isDue)
    {
        _ = new Profile.ProfileWorld();
        EpisodeScreenManager.EpisodeData._unlockLevel = isFirstWin;
        Assert.Equal(isDue, PromptPacing.IsDue(level, "85, 225, 249", 189));
    }

    [Fact]
    public void The_gift_returns_until_it_is_claimed_and_pays_once()
    {
        var game = OnMap("{}", static () => Remote.first_review_lv_no = Level);
        game.World.Preferences.Delete(InGameReviewRewards.FirstClaimKey);
        int coins = UserProfile.CurrencyBalance;
        foreach (var (button, paid) in new[] { ("btn-close", 0), ("btn-claim", 5) })
        {
            game.Choose(Level);
            game.Press("btn-play");
            game.WaitForInput(nameof(InGameReviewRewards));
            Assert.True(PlayState.isGamePaused);
            game.Press(button);
            Assert.Equal(coins + paid, UserProfile.CurrencyBalance);
            game.WaitForBoard();
            MapLoop.LeaveLevel();
            game.WaitForInput(EpisodeScreenManager.ScreenName);
        }
        game.Play(Level);
        game.World.Run(4);
        Assert.Equal(("GamePlay", 0), (LevelScreen.Top, game.World.Log.ErrorCount));
    }

    [Theory]
    [InlineData(Level, "GamePlay")]
    [InlineData(21, "StoryStep-4")]
    public void The_gift_comes_before_the_levels_lesson_and_its_story(int level, string next)
    {
        var game = OnMap("{}", () => Remote.first_review_lv_no = level);
        MapLoop.Unlock(level);
        game.World.Preferences.Delete(InGameReviewRewards.FirstClaimKey);
        Constants.showHelp = true;
        game.Choose(level);
        game.Press("btn-play");
        game.WaitForInput(nameof(InGameReviewRewards));
        game.World.Run(5);
        var lesson = LevelScreen.Board.Get<LessonRunner>()!;
        Assert.Null(lesson.Overlay);
        game.Press("btn-claim");
        Assert.True(game.World.RunUntil(() => LevelScreen.Top == next && (lesson.HasStory || lesson.Overlay is not null), 6));
    }

    [Theory]
    [InlineData(Store, "1.10.0", true)]
    [InlineData(Store, "1.8.8", false)]
    [InlineData(Store, "soon", false)]
    [InlineData("{}", "1.10.0", false)]
    public void A_newer_version_in_the_store_is_announced_once(string settings, string newest, bool isAnnounced)
    {
        var game = new StartedGame(unlock: Level, settings: settings).ToMenu();
        game.World.Run(3);
        game.World.Preferences.SetInt("Level1PlayedFirstTime", 1);
        (Remote.gameupdate_version, Remote.gameupdate_coin) = (newest, 5);
        while (StartedGame.Top != "MainMenu")
            game.PressBack();
        game.Click("btn-play");
        Assert.Equal(isAnnounced, game.World.RunUntil(static () => StartedGame.Top == nameof(GameUpdateScreen) && InputController.canInput, 8));
        if (!isAnnounced)
            return;
        game.World.Run(1);
        game.Click("btn-update");
        Assert.Equal(("1.8.8", 0, false), (game.World.Preferences.GetString("Game_Version_Name"), RateUsDone, GameUpdateScreen.doShowUpdateScreen));
    }

    private static LevelScreen OnMap(string settings, Action tune)
    {
        var game = MapLoop.OnMap(Level);
        KeyManager.Initialize(settings);
        tune();
        return game;
    }

    /// <summary>Wins and waits until every prompt has had its turn.</summary>
    private static LevelScreen Win(LevelScreen game, int level = Level)
    {
        game.Play(level);
        LevelScreen.Win();
        game.WaitFor(Result);
        game.World.Run(5);
        return game;
    }

    private static void BackToMap(LevelScreen game)
    {
        game.Press("btn-close");
        game.WaitForInput(EpisodeScreenManager.ScreenName);
    }
}
