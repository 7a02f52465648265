using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Events.Themes;

public class ThemeEpisodeTests
{
    private const string MapName = EpisodeScreenManager.ScreenName;

    private static SpecialMap Map => EpisodeScreenManager.instance!.SpecialMap!;

    private static int Hammers => UserProfile.instance!.GetPowerCount((int)GameRewardType.hammer);

    [Fact]
    public void The_whole_episode_is_played_from_the_banner_to_its_treasure()
    {
        var game = OnMap("Halloween");
        game.Press("Event-Container");
        game.WaitForInput("Halloween_Banner");
        game.Press("btn-ok");
        WaitForMap(game);
        Assert.Equal("HalloweenBgSound", GameUIController.instance.UIBGSound.Clip!.Name);
        var (hammers, coins) = (Hammers, UserProfile.CurrencyBalance);

        game.Click(Map.ButtonOf(1).Object);
        for (int level = 1; level <= 25; level++)
        {
            if (level == 15)
            {
                game.WaitForInput("LevelGiftEventWinnerTheme");
                Assert.Equal(hammers + 1, Hammers);
                game.Press("btn-close");
            }
            game.WaitForInput("BoostScreen");
            Assert.Equal(level, UserProfile.CurrentLevel);
            game.Press("btn-play");
            game.WaitForBoard();
            LevelScreen.Win();
            game.WaitFor("LevelComplete");
            game.World.Run(2);
            Assert.Equal(level < 25, MapLoop.Shows("btn-next"));
            game.Press(level < 25 ? "btn-next" : "btn-close");
        }
        game.WaitForInput("coinCollectAnimation");
        game.World.Run(5);
        game.Press("btn-close");
        game.WaitForInput(MapName);
        game.Press("RewardButton");
        game.World.Run(1);

        Assert.Equal((MapName, hammers + 2, coins + 10), (LevelScreen.Top, Hammers, UserProfile.CurrencyBalance));
        game.Press("btn-eventExit");
        game.World.Run(4);
        Assert.Equal((11, ""), (UserProfile.lastUnlokedLevel, NowPlaying.SetName));
        Assert.Equal(0, UserProfile.instance!.GetLevelData(11, "")!.LevelScore);
        Assert.Equal("MapBgSound", GameUIController.instance.UIBGSound.Clip!.Name);
    }

    [Fact]
    public void A_loss_counts_in_the_record_of_the_theme_and_the_locked_chest_explains_itself()
    {
        var game = InEpisode("Valentine 2");
        game.Play(1);
        GameProcess.instance!.Lose();
        game.WaitForInput("LevelFail");
        game.Press("btn-close");
        WaitForMap(game);

        var profile = UserProfile.instance!;
        Assert.Equal((1, 0), (profile.GetLevelData(1, "Valentine 2")!.LevelRetry, profile.GetLevelData(1, "")!.LevelRetry));
        Map.View.ShowLevel(30);
        game.Press("RewardButton");
        game.WaitFor("TreasureBox_Locked");
        game.World.Run(1);
        var popup = game.World.Find("TreasureBox_Locked")!;
        Assert.True(popup.FindBelow("Objectives-Content-Theme")!.Active);
        Assert.Equal(6, popup.FindBelow("Objectives-Content")!.Children.Count);
    }

    [Fact]
    public void The_gift_falls_when_the_map_is_first_seen_and_then_stands_there()
    {
        var game = InEpisode("Halloween");
        var landed = Gift()!.LocalPosition;
        EpisodeScreenManager.instance!.RestartEntry();
        game.World.RunUntil(static () => !EpisodeScreenManager.instance.isNormalFlowRunning, 10);

        Assert.Equal(landed, Gift()?.LocalPosition);
        Assert.False(EpisodeScreenManager.instance.IsPopupFlowRunning);

        static SceneObject? Gift() => Map.markers.Find("LevelGiftBox_ThemeReward-15");
    }

    [Fact]
    public void Another_person_who_logs_in_begins_on_the_regular_map()
    {
        var game = InEpisode("Halloween");
        DataBaseManager.instance.ChangeAccount("another", isAnotherUser: true);
        game.World.Run(3);
        Assert.Equal((true, null), (NowPlaying.IsRegular, EpisodeScreenManager.Running!.SpecialMap));
    }

    [Fact]
    public void The_settings_translate_the_title_and_lead_to_the_menu()
    {
        var game = InEpisode("Halloween");
        LocaleManager.instance.ChangeLocale("German");
        Assert.Equal(LocaleManager.instance.GetTextFromID("txt_themeEpisode_halloween"), EpisodeScreenManager.instance!.specialTitle.Text);

        game.PutMenuBelowMap();
        foreach (string button in new[] { "btn-settings-main", "btn-options", "btn-exit" })
            game.Press(button);
        game.WaitForInput("menu");
    }

    [Fact]
    public void After_a_refill_of_lives_the_chosen_level_follows_also_the_first()
    {
        var game = InEpisode("Halloween");
        UserProfile.Theme_lastUnlokedLevel = 3;
        while (LifeController.instance.ReduceLife()) { }
        UserProfile.ResetCurrency(12, doSaveXML: true);
        game.Choose(1);

        game.Press("btn-coins");
        game.WaitForInput("BoostScreen");

        Assert.Equal(1, UserProfile.CurrentLevel);
    }

    [Fact]
    public void No_level_opens_before_level_10_is_won()
    {
        var game = InEpisode("Christmas", furthest: 10);

        game.Press("Level-1");
        game.World.Run(1);

        Assert.Equal((MapName, LevelState.Locked), (LevelScreen.Top, Map.ButtonOf(1).State));
    }

    [Theory]
    [InlineData("""{ "ThemeAvailble": true }""", true)]
    [InlineData("""{ "ThemeAvailble": true, "CurrentTheme": "Easter 27" }""", false)]
    [InlineData("""{ "CurrentTheme": "Halloween" }""", false)]
    public void The_settings_decide_whether_there_is_an_episode(string settings, bool hasEpisode)
    {
        var store = new MemoryStore();
        store.Write(KeyManager.FileName, System.Text.Encoding.UTF8.GetBytes(settings));
        MapLoop.OnMap(11, store);

        Assert.Equal(hasEpisode, MapLoop.HasSideButton("Event-Container"));
        EpisodeScreenManager.instance!.callThemeEpisode();
        Assert.Equal(hasEpisode, NowPlaying.IsThemeEpisode);
    }

    [Theory]
    [InlineData("Halloween", "halloween")]
    [InlineData("My Valentine", "valentine")]
    [InlineData("Raguler", "christmas")]
    public void Each_theme_dresses_walnuts_everywhere_and_the_orange_candy_in_its_episode(string theme, string set)
    {
        var game = OnMap(theme);
        Assert.Equal(("Candy_2", $"{set}/DoubleStoneBlock_T"), (SeasonalTheme.OnBoard("Candy_2"), SeasonalTheme.OnBoard("DoubleStoneBlock")));

        NowPlaying.IsThemeEpisode = true;

        string[] dressed =
        [
            "Candy_2", "Candy_2_Collect", "Candy_2_Stripe_Up", "Candy_2_Stripe_Side", "Candy_2_Wrapper", "Candy_2_Wrapper_Plus",
            "SingleStoneBlock", "DoubleStoneBlock", "Licorice",
        ];
        Assert.All(dressed, name => Assert.Equal(set, game.World.Content.Pictures.Find(SeasonalTheme.OnBoard(name))?.Set));
        Assert.Equal("Candy_3", SeasonalTheme.OnBoard("Candy_3"));
    }

    [Theory]
    [InlineData("Halloween")]
    [InlineData("Valentine")]
    [InlineData("Christmas")]
    public void A_theme_is_drawn_from_map_to_board_without_a_missing_name(string theme)
    {
        var game = new LevelScreen(level: 1, isSeen: true, addFeature: () => (UserProfile.ThemeAvailble, UserProfile.CurrentTheme) = (true, theme));
        MapEvents.Current.PopupSources.Clear();
        MapLoop.Unlock(11);
        MapLoop.LeaveLevel();
        game.WaitForInput(MapName);
        EpisodeScreenManager.instance!.callThemeEpisode();
        WaitForMap(game);

        Assert.NotEmpty(EpisodeScreenManager.instance.Object.FindBelow("season")!.Children);
        Assert.NotEmpty(Map.View.weather.Children);
        var trail = Trail.Of(game.World, theme);
        Assert.EndsWith("/level_Boss", trail.PlayedFaceFor(LevelSymbol.Boss));
        Assert.EndsWith("/level", trail.PlayedFaceFor(LevelSymbol.Count));
        game.Play(1);
    }

    /// <summary>Of all popups only the theme's gift is left.</summary>
    private static LevelScreen OnMap(string theme, int furthest = 11)
    {
        var game = new LevelScreen(level: 1);
        MapEvents.Current.PopupSources.RemoveAll(static source => source.Method.DeclaringType!.Name != "ThemeGift");
        (UserProfile.ThemeAvailble, UserProfile.CurrentTheme) = (true, theme);
        MapLoop.Unlock(furthest);
        MapLoop.LeaveLevel();
        game.WaitForInput(MapName);
        return game;
    }

    private static LevelScreen InEpisode(string theme, int furthest = 11)
    {
        var game = OnMap(theme, furthest);
        EpisodeScreenManager.instance!.callThemeEpisode();
        WaitForMap(game);
        return game;
    }

    private static void WaitForMap(LevelScreen game) => Assert.True(game.World.RunUntil(
        static () => EpisodeScreenManager.instance is { SpecialMap: not null, isNormalFlowRunning: false, IsOnTop: true } && InputController.canInput, 30));
}
