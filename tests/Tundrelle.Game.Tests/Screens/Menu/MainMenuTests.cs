using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Menu;

public class MainMenuTests
{
    [Fact]
    public void The_main_scene_takes_over_the_loading_picture()
    {
        var world = new World(new WorldOptions { Content = TestContent.All, Seed = 3 });
        GameStart.Begin(world, new StartOptions());
        string[] Shown() => [.. Enumerable.Range(1, 6).Select(static n => $"Loading-Content-{n}").Where(name => world.Find(name) is not null)];
        string first = Assert.Single(Shown());

        Assert.True(world.RunUntil(() => world.SceneName == "MainScene", 1));
        Assert.Equal([first], Shown());
        world.Run(1);
        Assert.Empty(Shown());
    }

    [Fact]
    public void The_first_play_opens_level_1_for_a_life_after_a_story_and_later_ones_the_map()
    {
        var game = new StartedGame().ToMenu();
        game.Click("btn-play");
        game.PressBack();
        game.World.Run(10);
        Assert.Equal(("StoryStep-1-Intro", 5), (StartedGame.Top, LifeController.instance.livesCount));
        game.Click("btn-replay");
        Assert.Equal(("GamePlay", 1, 4), (StartedGame.Top, UserProfile.CurrentLevel, LifeController.instance.livesCount));

        StackManager.instance.ReturnTo("EpisodeScreen", 1);
        game.World.Run(6);
        game.PressBack();
        Assert.Equal("MainMenu", StartedGame.Top);
        game.Click("btn-play");
        Assert.Equal(("EpisodeScreen", 4), (StartedGame.Top, LifeController.instance.livesCount));
    }

    [Fact]
    public void A_click_on_Play_before_the_game_has_loaded_is_answered_afterwards()
    {
        var game = new StartedGame();
        game.Click("btn-accept");
        game.World.FindComponent<MainScene>()!.OnPlayButtonPressed();
        Assert.Equal((false, "MainMenu"), (MainScene.isGameLoaded, StartedGame.Top));
        Assert.True(game.World.RunUntil(static () => StartedGame.Top == "StoryStep-1-Intro", 3));
        game.World.Run(5);
        game.Click("btn-replay");
        Assert.Equal("GamePlay", StartedGame.Top);
    }

    [Fact]
    public void A_first_play_that_was_killed_during_its_story_leads_straight_to_the_level()
    {
        var store = new MemoryStore();
        new StartedGame(store).ToMenu().Click("btn-play");
        Assert.Equal("StoryStep-1-Intro", StartedGame.Top);
        new StartedGame(store).ToMenu().Click("btn-play");
        Assert.Equal("GamePlay", StartedGame.Top);
    }

    [Fact]
    public void A_player_with_progress_goes_to_the_map_behind_its_own_wording()
    {
        var game = new StartedGame(unlock: 2).ToMenu();
        game.World.FindComponent<MainScene>()!.OnPlayButtonPressed();
        game.World.Run(1);
        Assert.Equal("EpisodeScreen", StartedGame.Top);
        Assert.NotNull(game.World.Find("TextLoadingEpi"));
    }

    [Fact]
    public void The_back_key_offers_to_quit()
    {
        var game = new StartedGame().ToMenu();
        game.PressBack();
        game.Click("btn-keep-playing");
        Assert.Equal(("MainMenu", false), (StartedGame.Top, game.World.WantsToEnd));
        game.PressBack();
        game.Click("btn-quit");
        Assert.True(game.World.WantsToEnd);
    }

    [Fact]
    public void Popup_sources_are_asked_only_while_the_menu_is_on_top()
    {
        var game = new StartedGame().ToMenu();
        int asked = 0;
        var sources = game.World.Shared<MenuEvents>().PopupSources;
        sources.Add(static () => StackManager.instance.ShowMessage("txt_note", "txt_great"));
        sources.Add(() => asked++);
        game.World.Run(5);
        Assert.Equal((2, 0), (StackManager.instance.GameWindowStack.Count, asked));
    }

    [Fact]
    public void A_later_launch_is_loaded_after_two_seconds()
    {
        var store = new MemoryStore();
        new StartedGame(store).ToMenu().World.Quit();
        var world = new StartedGame(store).World;
        Assert.Equal(("MainMenu", false), (StartedGame.Top, MainScene.isGameLoaded));
        world.Run(1.25);
        Assert.True(MainScene.isGameLoaded);
    }

    [Fact]
    public void A_missing_life_gets_a_reminder_unless_they_are_off()
    {
        var world = new StartedGame().ToMenu().World;
        var reminders = world.FindComponent<Reminders>()!;
        double[] ForLives() => [.. reminders.Due().Where(static due => due.TextId == "txt_localnotification").Select(static due => Math.Round(due.Minutes))];
        Assert.Empty(ForLives());
        LifeController.instance.ReduceLife();
        LifeController.instance.ReduceLife();
        world.Step();
        Assert.Equal([60], ForLives());
        world.Preferences.SetInt("notificationsEnabled", 0);
        Assert.Empty(reminders.Due());
    }

    [Fact]
    public void The_older_loader_makes_the_level_screen_after_the_opening_animation()
    {
        var world = new World(new WorldOptions { Content = TestContent.All });
        var loader = new SceneObject(world, "MainMenu", GameUIController.instance.UICanvas).Add<MainMenuDataLoadAsync>();
        world.Run(2);
        Assert.Empty(StackManager.instance.prespawedScreens);
        loader.OnAnimationCompleted();
        world.Run(0.7);
        Assert.Equal(("MainMenu", "GamePlay"), (StartedGame.Top, Assert.Single(StackManager.instance.prespawedScreens).screenName));
        Assert.False(MainScene.isGameLoaded);
    }
}
