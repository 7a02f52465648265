using System.Numerics;
using System.Text;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Replays;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Screens.Results;

namespace Tundrelle.Game.Tests.Editor;

public class CreatorModeTests
{
    [Fact]
    public void Players_get_none_of_the_tools()
    {
        var world = new World(new WorldOptions { Content = TestContent.All });
        GameStart.Begin(world, new StartOptions());
        Assert.True(world.RunUntil(() => world.FindComponent<MainScene>() is not null, 15));
        world.Run(3);
        Assert.Equal((false, false), (GameEditor.withCreator, GuiScreen.AnyIn(world)));
    }

    [Fact]
    public void A_level_from_the_command_line_is_the_designers_own_or_else_the_shipped_one()
    {
        var world = new World(new WorldOptions { Content = TestContent.All });
        world.Store.Write("Level-23.xml", Encoding.UTF8.GetBytes(CreatorGame.LevelOf(moves: 42)));
        GameStart.Begin(world, new StartOptions(Level: 22) { Creator = true });
        Assert.True(world.RunUntil(() => LevelWatch.IsOpen, 20));
        Assert.Equal((22, true), (UserProfile.CurrentLevel, GuiScreen.AnyIn(world)));

        LevelLauncher.PlayAlone(23);
        world.Run(6);
        Assert.Equal((23, 42), (UserProfile.CurrentLevel, GamePlay.instance!.Counters.moveCount));
    }

    [Fact]
    public void The_command_line_opens_a_designers_level_beyond_the_last_shipped_one()
    {
        var world = new World(new WorldOptions { Content = TestContent.All });
        world.Store.Write("Level-90000.xml", Encoding.UTF8.GetBytes(CreatorGame.LevelOf(moves: 42)));
        GameStart.Begin(world, new StartOptions(Level: 90_000) { Creator = true });
        Assert.True(world.RunUntil(() => LevelWatch.IsOpen, 20));
        Assert.Equal((90_000, 42), (UserProfile.CurrentLevel, GamePlay.instance!.Counters.moveCount));
    }

    [Theory]
    [InlineData("525", "_SP", "525_SP")]
    [InlineData(" 525_SP ", "Regular", "525_SP")]
    [InlineData("525_THM_1", "_H", "525_THM_1")]
    [InlineData("525", "events", "525_10-p2-s3-upper")]
    public void Play_and_Edit_mean_the_same_file(string typed, string kind, string file)
    {
        var game = new CreatorGame();
        game.Put("525", 11);
        game.Put(file, 42);
        game.Open("Select Level");
        game.Gui.Type("Level", typed);
        game.Gui.Click(kind);
        if (kind == "events")
        {
            game.Gui.Click("10");
            game.Gui.Type("Part", "2");
            game.Gui.Type("Slot", "3");
            game.Gui.Click("-upper");
        }
        game.Gui.Click("Play");
        Assert.Equal((42, 525, true), (game.AwaitLevel(), UserProfile.CurrentLevel, LifeController.instance.IsFull));

        game.Open("Select Level");
        game.Gui.Click("Edit");
        Assert.Equal((file, "42"), (game.Gui["Level"].Value, game.Gui["No of Moves"].Value));
    }

    [Theory]
    [InlineData("Select Level", "1", "Pre", "1")]
    [InlineData("Select Level", "10000", "Next", "10000")]
    [InlineData("Select Level", "12_SP", "Next", "13")]
    [InlineData("Old Selector", "1", "Pre", "1")]
    [InlineData("Old Selector", "999", "Next", "1000")]
    public void On_the_menu_a_step_only_changes_the_choice(string selector, string typed, string button, string chosen)
    {
        var game = new CreatorGame();
        game.Put(chosen, 20);
        game.Open(selector);
        game.Gui.Type("Level", typed);
        game.Gui.Click(button);
        Assert.Equal((chosen, chosen, "MainMenu"), (game.Gui["Level"].Value, LevelName.Chosen.Text, CreatorGame.Top));
    }

    [Fact]
    public void In_a_level_a_step_starts_the_same_variant_of_the_neighbour_and_passes_over_gaps()
    {
        var game = new CreatorGame();
        game.Put("701_H", 21);
        game.Put("702_H", 22);
        game.Put("704_H", 24);
        LevelName.Chosen = LevelName.Of(701, "_H");
        game.PressPlay();
        Assert.Equal(21, game.AwaitLevel());
        game.Open("Select Level");
        game.Gui.Click("Next");
        game.Gui.Click("Next");
        Assert.Equal((22, "702"), (game.AwaitLevel(), game.Gui["Level"].Value));

        game.Gui.Click("Next");
        Assert.Contains("Level-703_H.xml is not on this device", game.Gui.Texts);
        Assert.Equal((22, 702), (game.AwaitLevel(), UserProfile.CurrentLevel));
        game.Gui.Click("Next");
        Assert.Equal(24, game.AwaitLevel());

        game.World.SetFocus(false);
        game.Run(1);
        Assert.False(GamePlayUI.instance.IsSettingsOpen);
    }

    [Theory]
    [InlineData("22", true)]
    [InlineData("Castle", false)]
    [InlineData("2nd-try", false)]
    public void Only_a_level_with_a_number_plays_the_lesson_of_that_number(string name, bool hasLesson)
    {
        var game = new CreatorGame();
        game.Put(name, 20);
        (UserProfile.CurrentLevel, LevelName.Chosen) = (22, LevelName.Parse(name)!);
        game.PressPlay();
        Assert.True(game.World.RunUntil(static () => GamePlay.instance?.Session.introDone == true, 15));
        Assert.Equal((22, hasLesson), (UserProfile.CurrentLevel, GamePlay.instance!.Lesson is not null));
    }

    [Fact]
    public void A_missing_file_keeps_the_menu_and_a_name_cannot_leave_the_data_folder()
    {
        var game = new CreatorGame();
        game.PressPlay();
        Assert.Equal("MainMenu", CreatorGame.Top);
        Assert.Contains("Level-1.xml is not on this device", game.Gui.Texts);
        game.Gui.Type("Level", "../1");
        Assert.Equal((false, false, "1"), (game.Gui["Play"].IsEnabled, game.Gui["Edit"].IsEnabled, LevelName.Chosen.Text));
    }

    [Theory]
    [InlineData(true, "MainMenu")]
    [InlineData(false, "BoostScreen")]
    public void After_a_win_Next_chooses_the_next_level_and_the_short_path_decides_the_way(bool isShort, string top)
    {
        var game = new CreatorGame();
        game.Put("701_SP", 21);
        game.Put("702_SP", 22);
        LevelName.Chosen = LevelName.Of(701, "_SP");
        game.PressPlay();
        game.AwaitLevel();
        GameEditor.enableSortFlow = isShort;
        new RegularExit().OpenWin(new LevelData { LevelNo = 701, LevelStar = 1 });
        game.Run(3);
        game.World.FindComponent<LevelComplete>()!.OnNextButtonPressed();
        Assert.True(game.World.RunUntil(() => CreatorGame.Top == top, 30), CreatorGame.Top);
        Assert.Equal("702_SP", LevelName.Chosen.Text);
        if (!isShort)
            return;
        game.Run(2);
        game.PressPlay();
        Assert.Equal(22, game.AwaitLevel());
    }

    [Fact]
    public void The_goal_preview_follows_the_folder_of_the_editor()
    {
        _ = new CreatorGame();
        LoadedLevel? shown = null;
        Assert.False(LevelScreenEvents.Current.PreviewSource!(level => shown = level));
        (GameEditor.Folder, UserProfile.CurrentLevel) = (LevelFolder.Resource, 3);
        Assert.True(LevelScreenEvents.Current.PreviewSource!(level => shown = level));
        Assert.Equal(AssetBundleLoader.LoadNormalLevel("Level-3")!.Write(), shown!.Document.Write());
    }

    [Fact]
    public void A_recording_shows_no_tools_until_the_parasol_is_pressed()
    {
        var game = new CreatorGame();
        game.World.Preferences.SetString("isVideoRecordEnabled", "true");
        game.Put("701", 21);
        game.Open("Select Level");
        game.Gui.Type("Level", "701");
        game.Gui.Click("Play");
        game.AwaitLevel();
        var hud = GamePlayUI.instance;
        Assert.Empty(game.Gui.Controls);
        Assert.Equal((Vector3.Zero, Vector3.Zero), (hud.PowerPanelBottom!.Object.LocalScale, hud.SettingsPanel!.Object.LocalScale));
        game.World.Input.ReportClick(game.World.View.ToPixel(hud.UmbrellaTop!.Position));
        game.Run(0.1);
        Assert.True(game.Gui.Has("Creator >"));
    }
}
