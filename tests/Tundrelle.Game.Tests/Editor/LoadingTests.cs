using Tundrelle.Engine.Input;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Screens.Menu;

namespace Tundrelle.Game.Tests.Editor;

public class LoadingTests
{
    private const string Server = """{ "LevelEditor": { "Server": "https://levels.example.org/test/", "Designer1": "Ann B" } }""";

    [Theory]
    [InlineData("12", 1, "13")]
    [InlineData("1", -1, "1")]
    [InlineData("4_THM_1", 1, "5_THM_1")]
    [InlineData("7_5-p1-s2-upper", -1, "6_5-p1-s2-upper")]
    [InlineData("sketch_2", 1, null)]
    public void Pre_and_Next_keep_the_whole_suffix(string name, int levels, string? expected)
        => Assert.Equal(expected, LevelName.Parse(name)!.Step(levels)?.Text);

    [Theory]
    [InlineData("25_SP")]
    [InlineData("7_5-p1-s2-alt")]
    [InlineData("my-sketch")]
    public void The_game_and_the_editor_mean_the_same_file(string name)
    {
        _ = new OpenEditor(name, LevelOf(moves: 77));
        Assert.Equal((name, 77), (LevelName.Chosen.Text, LevelFiles.GetLevelXML()!.Document.Limits.Limit));
    }

    [Theory]
    [InlineData("Save", "31", 40)]
    [InlineData("Discard", "31", 10)]
    [InlineData("Cancel", null, 10)]
    [InlineData("Escape", null, 10)]
    public void Loading_asks_about_unsaved_work_and_saves_it_under_its_own_name(string answer, string? shownMoves, int storedMoves)
    {
        var open = new OpenEditor("3", LevelOf(moves: 10));
        open.Put("20", LevelOf(moves: 31));
        open.Gui.Type("No of Moves", "40");
        open.Gui.Type("Level", "20");
        open.Gui.Click("Load");
        if (answer == "Escape")
        {
            open.World.Input.Report(Key.Escape);
            open.World.Run(0.1f);
            open.Gui.Pass();
            Assert.Null(open.Gui.DialogTitle);
        }
        else
        {
            open.Gui.Click(answer);
        }
        Assert.Equal((shownMoves ?? "40", LevelOf(storedMoves), LevelOf(31)), (open.Gui["No of Moves"].Value, open.FileOf("3"), open.FileOf("20")));
    }

    [Fact]
    public void Quitting_asks_only_about_real_changes_and_a_refused_save_does_not_quit()
    {
        var open = new OpenEditor();
        open.Gui.Click("Time");
        open.Gui.Click("Moves");
        Assert.True(GuiScreen.AllMayQuit(open.World));

        foreach (string colors in new[] { "x", "4" })
        {
            open.Gui.Type("Colors", colors);
            Assert.False(GuiScreen.AllMayQuit(open.World));
            open.Gui.Pass();
            open.Gui.Click("Save");
            Assert.Equal(colors == "4", open.World.WantsToEnd);
            if (open.Gui.Has("Ok"))
                open.Gui.Click("Ok");
        }
    }

    [Fact]
    public void A_damaged_file_is_named_with_its_line_and_Save_cannot_replace_it_by_accident()
    {
        string damaged = LevelOf(moves: 10).Replace(">10<", ">ten<");
        var open = new OpenEditor("3", LevelOf(moves: 12));
        open.Put("4", damaged);
        open.Gui.Click("Next");
        Assert.Matches(@"Level-4\.xml\(\d+,\d+\): NoOfMoves", open.Gui.Texts);
        open.Gui.Click("Ok");
        Assert.Equal(("3", 12), (open.Gui["Level"].Value, open.Level.Limits.Limit));

        open = new OpenEditor("4", damaged);
        open.Gui.Click("Ok");
        open.Gui.Click("Save");
        Assert.Equal(damaged, open.FileOf("4"));
    }

    [Fact]
    public void The_folder_decides_what_is_loaded_and_a_save_from_elsewhere_asks_first()
    {
        var open = new OpenEditor("3", LevelOf(moves: 99));
        open.Gui.Click("Person");
        open.Gui.Click("Resource");
        open.Gui.Click("Load");
        Assert.Equal(AssetBundleLoader.LoadNormalLevel("Level-3")!.Write(), open.Level.Write());
        open.Gui.Click("Save");
        Assert.Equal("Save To Local", open.Gui.DialogTitle);
        open.Gui.Click("Cancel");
        Assert.Equal(LevelOf(moves: 99), open.FileOf("3"));

        open.Gui.Click("Reset");
        open.Gui.Click("Next");
        Assert.Equal(("4", "Def"), (open.Editor.Name, open.Level.Author));
    }

    [Theory]
    [InlineData(200, "level", 55)]
    [InlineData(200, "<html>Log in</html>", 12)]
    [InlineData(404, "level", 12)]
    [InlineData(0, "", 12)]
    public void A_server_level_arrives_later_and_only_if_it_is_one(int status, string body, int moves)
    {
        var http = new RecordingHttp { Answer = _ => WebAnswer.Ok(body == "level" ? LevelOf(moves: 55) : body) with { Status = status } };
        var open = new OpenEditor("3_SP", LevelOf(moves: 12), Server, http);
        open.Gui.Click("Person");
        open.Gui.Click("Ann B");
        open.Gui.Click("Load");
        Assert.Equal("Loading", open.Gui.DialogTitle);
        open.World.Run(0.2);
        open.Gui.Pass();
        Assert.Equal("https://levels.example.org/test/Ann%20B/Levels/Level-3_SP.xml", Assert.Single(http.Requests).Address.AbsoluteUri);
        Assert.Equal((moves, moves == 12), (open.Level.Limits.Limit, open.Gui.Has("Ok")));
    }

    [Theory]
    [InlineData("25")]
    [InlineData(OpenEditor.NewLevel)]
    public void Play_saves_first_and_the_game_plays_that_level_every_time(string name)
    {
        var open = new OpenEditor(name);
        foreach (int moves in new[] { 44, 45 })
        {
            open.Gui.Type("No of Moves", $"{moves}");
            open.Gui.Click("Play");
            open.Gui.Click("Save");
            Assert.True(open.World.RunUntil(static () => MainScene.isGameLoaded, 15));
            open.World.Run(7);
            Assert.Equal(moves, GamePlay.instance!.Counters.moveCount);

            GameEditor.Open(LevelName.Chosen);
            open.Gui.Pass();
            Assert.Equal($"{moves}", open.Gui["No of Moves"].Value);
        }
    }

    /// <summary>A save adds the usual choice, as the list of problems says.</summary>
    [Theory]
    [InlineData("From Top", "Switch/From Top")]
    [InlineData("MoveCandy", "Move Column")]
    public void A_switch_without_a_choice_is_an_unsaved_change(string window, string toggle)
    {
        var open = new OpenEditor("25", LevelOf(moves: 20));
        open.Show(window);
        open.Gui.Click(toggle);
        open.Gui.Click("Play");
        Assert.Equal("Unsaved changes", open.Gui.DialogTitle);
        open.Gui.Click("Cancel");

        open.Save();
        open.Gui.Click("Load");
        Assert.Equal((null, true), (open.Gui.DialogTitle, open.Gui.IsOn(toggle)));
    }

    private static string LevelOf(int moves) => (LevelDocument.OfSide(5) with { Limits = new() { Limit = moves } }).Write();
}
