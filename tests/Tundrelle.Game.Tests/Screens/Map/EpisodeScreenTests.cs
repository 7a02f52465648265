using System.Numerics;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Profile.Tables;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Map;

public class EpisodeScreenTests
{
    private static EpisodeScreenManager Manager => EpisodeScreenManager.instance!;

    private static EpisodeScrollManager Scroll => Manager.scroll;

    [Fact]
    public void Buttons_show_the_records_and_only_unlocked_ones_open_their_level()
    {
        var game = MapLoop.OnMap(furthest: 4);
        UserProfile.instance!.GetLevelData(3, "")!.LevelStar = 2;
        Scroll.SyncMapProgress(false);
        Assert.Equal(
            [(LevelState.Played, 1), (LevelState.Played, 2), (LevelState.Current, 0), (LevelState.Locked, 0)],
            Enumerable.Range(2, 4).Select(static level => (ButtonOf(level).State, ButtonOf(level).Stars)));

        game.Press("Level-5");
        Assert.Equal(EpisodeScreenManager.ScreenName, LevelScreen.Top);
        game.Press("btn-settings-main");
        game.Press("Level-3");
        Assert.Equal(("BoostScreen", 3), (LevelScreen.Top, UserProfile.CurrentLevel));
        Assert.Equal((true, false), (Manager.Object.GetBelow<SlidingPanels>()!.AreAway, EpisodeScreen.instance!.SettingsPanel.isPanelOpen));
        game.PressBack();
        game.World.Run(1);
        Assert.False(Manager.Object.GetBelow<SlidingPanels>()!.AreAway);
    }

    [Fact]
    public void A_double_click_on_a_level_opens_its_booster_screen_and_presses_nothing_there()
    {
        var game = MapLoop.OnMap();
        game.World.Run(1);
        game.World.Input.ReportClick(game.World.View.ToPixel(ButtonOf(1).Object.Position));
        game.World.Run(0.3);
        game.World.Input.ReportClick(game.World.View.ToPixel(StackManager.instance.PeekScreen()!.FindBelow("btn-play")!.Position));
        game.World.Run(1);
        Assert.Equal("BoostScreen", LevelScreen.Top);
    }

    [Fact]
    public void The_bars_are_back_in_place_after_a_level()
    {
        var game = MapLoop.OnMap(furthest: 2);
        game.World.Run(1);
        var bar = Manager.Object.FindBelow("Top-Panel")!;
        var place = bar.Position;
        game.Play(1);
        MapLoop.LeaveLevel();
        game.WaitForInput(EpisodeScreenManager.ScreenName);
        game.World.Run(1);
        Assert.Equal(place.Y, bar.Position.Y, 0.01);
    }

    [Fact]
    public void Full_lives_give_one_hint_and_no_life_leads_from_a_level_to_the_life_screen()
    {
        var game = MapLoop.OnMap();
        game.Press("btn-life");
        game.Click(Manager.Object.FindBelow("btn-life")!);
        Assert.Single(Manager.Object.Children, static child => child.Name == "lives_full_text");

        while (LifeController.instance.livesCount > 0)
            LifeController.instance.ReduceLife();
        game.Press("Level-1");
        Assert.Equal("Life-Refill", LevelScreen.Top);
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(21, true)]
    [InlineData(201, true)]
    public void After_a_win_the_episode_is_celebrated_then_the_frame_walks_and_then_popups_open(int level, bool endsEpisode)
    {
        var game = MapLoop.OnMap(level);
        var celebrated = new List<int>();
        MapEvents.Current.EpisodeEndSteps.Clear();
        MapEvents.Current.EpisodeEndSteps.Add(Celebrate);
        var data = EpisodeScreenManager.EpisodeData;
        (data._unlockLevel, data._unlockEpisode, data._callBoostScreen) = (true, endsEpisode, true);
        game.World.Preferences.Delete(StoredKeys.UnlockedEpisode);
        Manager.RestartEntry();
        game.World.Run(1);
        AssertFrameAt(level - 1);
        Assert.False(ButtonOf(level - 1).StarAt(0).Active);
        Assert.NotEqual(LevelState.Current, Scroll.ButtonOf(level)?.Get<LevelButton>()!.State);
        if (endsEpisode)
        {
            game.WaitForInput("CommonPopup");
            game.World.Run(5);
            AssertFrameAt(level - 1);
            game.PressBack();
        }

        game.WaitFor("BoostScreen");
        Assert.Equal(endsEpisode ? [(level - 1) / 20] : [], celebrated);
        AssertFrameAt(level);
        Assert.Equal((LevelState.Current, level), (ButtonOf(level).State, (int)Scroll.WalkedLevel));
        Assert.False(data._unlockLevel || data._unlockEpisode);
        Assert.Equal(0, game.World.Log.ErrorCount);

        IEnumerator<Wait> Celebrate(int episode)
        {
            celebrated.Add(episode);
            StackManager.instance.SpawnUIScreen("CommonPopup");
            yield break;
        }
    }

    [Fact]
    public void Hiding_the_map_during_its_entry_opens_the_input_gate()
    {
        var game = MapLoop.OnMap();
        Manager.RestartEntry();
        Manager.Object.Active = false;
        Assert.True(game.World.RunUntil(static () => InputController.canInput, 5));
        Assert.False(Manager.isNormalFlowRunning);
    }

    [Fact]
    public void New_progress_from_the_cloud_moves_the_frame_and_the_hard_marker_does_not_stay()
    {
        var game = MapLoop.OnMap();
        UserProfile.instance!.HardLevelDataFromList.Clear();
        UserProfile.instance.HardLevelDataFromList.Add(7);
        foreach (int level in new[] { 7, 8 })
        {
            UserProfile.instance.CreatenodeWithDefaultValue(level, "");
            UserProfile.instance.LoadLevelData();
            Manager.OnProgressChanged();
            game.WaitForInput(EpisodeScreenManager.ScreenName);
            AssertFrameAt(level);
            Assert.Equal((level == 7, level == 8), (MapLoop.Shows("level_selected_hard"), MapLoop.Shows("level_selected")));
        }
    }

    [Fact]
    public void A_login_over_the_map_brings_its_popups_when_its_window_has_closed()
    {
        var game = MapLoop.OnMap();
        int entries = 0;
        MapEvents.Current.PopupSources.Add(() => entries++);
        StackManager.instance.SpawnUIScreen("CommonPopup");

        Manager.OnProgressChanged();
        game.World.Run(5);
        Assert.Equal(0, entries);

        StackManager.instance.OnBackButtonPressed(true);
        game.World.Run(10);
        Assert.Equal(1, entries);
    }

    [Fact]
    public void The_arrows_move_the_map_and_its_title_and_the_stationary_frame_leads_back()
    {
        var game = MapLoop.OnMap(furthest: 3);
        Assert.False(MapLoop.Shows("btn-previous"));
        game.Press("btn-next-episode");
        game.World.Run(1);
        Assert.Equal("Frosting Rainbow", MapLoop.TextOf("txt-episode"));

        game.Press("MovingObject_Static-below");
        game.World.Run(2);
        Assert.Equal("Sprinkle Square", MapLoop.TextOf("txt-episode"));
        Assert.False(MapLoop.Shows("MovingObject_Static-below"));
    }

    [Fact]
    public void The_back_key_closes_the_drawer_and_keeps_the_map()
    {
        var game = MapLoop.OnMap();
        game.Press("btn-settings-main");
        Assert.True(MapLoop.Shows("SettingContent"));
        game.PressBack();
        game.World.Run(1);
        Assert.Equal(EpisodeScreenManager.ScreenName, LevelScreen.Top);
        Assert.False(MapLoop.Shows("SettingContent"));
    }

    [Theory]
    [InlineData("btn-exit")]
    [InlineData("btn-options", "btn-exit")]
    public void The_drawer_and_its_settings_lead_to_the_screen_below(params string[] buttons)
    {
        var game = MapLoop.OnMap();
        game.PutMenuBelowMap();
        game.Press("btn-settings-main");
        foreach (string button in buttons)
            game.Press(button);
        game.WaitForInput("menu");
    }

    [Fact]
    public void A_chest_is_claimable_between_the_end_of_its_episode_and_its_payment()
    {
        var game = MapLoop.OnMap(furthest: 41);
        game.World.Preferences.SetInt("EpisdoeCompleteReward_1", 1);
        Assert.Equal([ChestState.Claimed, ChestState.Claimable, ChestState.Locked], Enumerable.Range(1, 3).Select(EpisodeChest.StateOf));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void The_colour_bomb_stands_on_level_4_until_it_is_won_and_on_no_other_page(int furthest, bool isShown)
    {
        MapLoop.OnMap(furthest);
        Assert.Equal(isShown ? ["Level-4"] : [], ButtonsWithBomb());
        Scroll.ShowLevel(204);
        Assert.Empty(ButtonsWithBomb());

        static IEnumerable<string> ButtonsWithBomb()
            => Scroll.levelContainer.Children.Where(static button => button.Find("FreeGiftBox") is { Active: true }).Select(static button => button.Name);
    }

    [Fact]
    public void Every_symbol_has_a_picture_of_its_own()
    {
        var pictures = Enum.GetValues<LevelSymbol>().Except([LevelSymbol.Count]).Select(LevelSymbols.PictureOf).ToList();
        Assert.Distinct(pictures);
        Assert.All(pictures, static picture => Assert.NotNull(ShippedContent.All.Pictures.Find(picture!)));
    }

    [Fact]
    public void A_downloaded_episode_does_not_cut_a_celebration_short()
    {
        var game = MapLoop.OnMap(furthest: 21);
        game.World.Preferences.Delete(StoredKeys.UnlockedEpisode);
        var data = EpisodeScreenManager.EpisodeData;
        data._unlockLevel = data._unlockEpisode = true;
        Manager.RestartEntry();
        game.World.Run(1);
        Manager.OnEpisodeAdded();
        game.WaitForInput("coinCollectAnimation");
        AssertFrameAt(20);
    }

    [Fact]
    public void No_stationary_copy_shows_while_the_frame_is_in_view()
    {
        var game = MapLoop.OnMap(furthest: 21);
        game.World.View.WindowSize = new Vector2(2560, 720);
        game.World.Run(3);
        EpisodeScreenManager.EpisodeData._unlockLevel = true;
        Manager.RestartEntry();
        Assert.False(game.World.RunUntil(static () => MapLoop.Shows("MovingObject_Static-above") || MapLoop.Shows("MovingObject_Static-below"), 10));
        AssertFrameAt(21);
    }

    [Fact]
    public void The_arrows_turn_the_page_behind_the_loading_screen()
    {
        var game = MapLoop.OnMap(furthest: 195);
        foreach (var (arrow, page, episode) in new[] { ("btn-next-episode", 2, 11), ("btn-previous", 1, 10) })
        {
            game.Press(arrow);
            Assert.True(InputController.isLoading);
            game.WaitForInput(EpisodeScreenManager.ScreenName);
            Assert.Equal((page, episode, page == 2), (Scroll.Page, Scroll.EpisodeInView, MapLoop.Shows("MovingObject_Static-below")));
        }
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1280, 720)]
    public void Every_second_page_begins_on_the_other_side_and_its_sign_and_the_stationary_frame_make_room(int width, int height)
    {
        var game = MapLoop.OnMap(furthest: 195);
        game.World.View.WindowSize = new Vector2(width, height);

        Assert.Equal((1, -1, 1), SidesAt(201));
        Assert.Equal((-1, 1, -1), SidesAt(401));

        (int Bridge, int Sign, int Frame) SidesAt(int level)
        {
            Scroll.ShowLevel(level);
            game.World.Run(1);
            return (Math.Sign(Scroll.PlaceOf(level - 0.9f).X), Math.Sign(Scroll.previousSign.Position.X),
                Math.Sign(Manager.Object.FindBelow("MovingObject_Static-below")!.Position.X));
        }
    }

    private static LevelButton ButtonOf(int level) => Scroll.ButtonOf(level)!.Get<LevelButton>()!;

    private static void AssertFrameAt(int level)
        => Assert.Equal(new Vector3(Scroll.PlaceOf(level), 0), Manager.Get<EpisodeScreenFrameMove>()!.MovingObject.LocalPosition);
}
