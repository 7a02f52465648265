using Tundrelle.Engine.Input;
using Tundrelle.Engine.Outside;
using Tundrelle.Game.Editor.Downloads;

namespace Tundrelle.Game.Tests.Editor;

public class LevelReplacementTests
{
    private const string Server = """{ "LevelEditor": { "LevelLocation": "https://levels.example.org/Test", "TestFolders": "weekly, Ann B" } }""";

    private readonly RecordingHttp _http = new() { Answer = static _ => WebAnswer.Ok(CreatorGame.LevelOf(55)) };

    private string[] Paths => [.. _http.Requests.Select(static request => request.Address.AbsolutePath)];

    [Fact]
    public void A_range_comes_with_its_variants_and_only_a_level_replaces_a_file()
    {
        _http.Answer = static request => request.Address.Segments[^1] switch
        {
            "Level-5.xml" or "Level-6_THM_3.xml" => WebAnswer.Ok(CreatorGame.LevelOf(55)),
            "Level-5_SP.xml" => WebAnswer.Ok("<html>Log in</html>"),
            "Level-6.xml" => WebAnswer.Ok(CreatorGame.LevelOf(55)) with { Status = 404 },
            _ => WebAnswer.Failed,
        };
        var game = Open("Replace Levels");
        foreach (string name in new[] { "5", "5_SP", "6" })
            game.Put(name, 10);
        game.Gui.Click("Ann B");
        game.Gui.Type("From", "5");
        game.Gui.Type("To", "6");
        game.Gui.Click("Replace");
        game.Run(0.3);
        Assert.Contains("ERROR : 5", game.Gui.Texts);
        game.Run(3);
        Assert.Equal((20, "/Test/Ann%20B/Level-5.xml", "/Test/Ann%20B/Level-5_MP.xml"), (Paths.Length, Paths[0], Paths[1]));
        Assert.EndsWith("REPLACE DONE\nReplaced : 5, 6_THM_3", game.Gui.Texts);
        Assert.Equal((CreatorGame.LevelOf(55), CreatorGame.LevelOf(10), CreatorGame.LevelOf(10)), (game.FileOf("5"), game.FileOf("5_SP"), game.FileOf("6")));
    }

    [Fact]
    public void Event_sets_come_with_their_upper_variants_and_a_bad_number_starts_nothing()
    {
        var game = Open("Replace Levels");
        game.Gui.Click("events");
        game.Gui.Type("Event size", "10");
        game.Gui.Type("Part from", " ");
        game.Gui.Type("Part to", "2");
        game.Gui.Type("Slot to", "three");
        game.Gui.Click("Replace");
        game.Run(1);
        Assert.Empty(Paths);
        game.Gui.Type("Slot to", "3");
        game.Gui.Click("Replace");
        game.Run(12);
        Assert.Equal((120, "/Test/events/Level-10_10-p2-s3-upper.xml"), (Paths.Length, Paths[^1]));
        Assert.Equal('\uFEFF' + CreatorGame.LevelOf(55), game.FileOf("1_10-p1-s1"));
    }

    [Theory]
    [InlineData("Replace Levels", "Replace", "Cancel")]
    [InlineData("Replace Levels", "Replace", "Close")]
    [InlineData("Update Levels", "REPLACE LEVELS", "STOP")]
    public void Stopping_keeps_what_is_stored_and_asks_for_no_more(string window, string start, string stop)
    {
        var game = Open(window);
        game.Gui.Click(start);
        game.Run(0.5);
        game.Gui.Click(stop);
        int asked = Paths.Length;
        game.Run(1);
        Assert.Equal((asked, CreatorGame.LevelOf(55)), (Paths.Length, game.FileOf("1")));
    }

    [Theory]
    [InlineData(null, "/Test/RemoteLevels/")]
    [InlineData("ann", "/Test/creatorsTestingLevels/ann/Levels/")]
    [InlineData("../ann", null)]
    public void The_older_window_copies_each_level_with_its_alternate_and_closes(string? folder, string? path)
    {
        var game = Open("Update Levels");
        game.World.FindComponent<CopyLevels>()!.TotalLevels = 2;
        if (folder is not null)
        {
            game.Gui.Click("LoadFrom RemoteLevels?");
            game.Gui.Type("Load Level From", folder);
        }
        game.Gui.Click("REPLACE LEVELS");
        game.Run(1);
        string[] names = path is null ? [] : ["1", "1_1", "2", "2_1"];
        Assert.Equal(names.Select(name => $"{path}Level-{name}.xml"), Paths);
        Assert.Equal(path is null, game.Gui.DialogTitle is not null);
    }

    [Fact]
    public void The_back_key_closes_the_window_and_only_then_reaches_the_game()
    {
        var game = Open("Replace Levels");
        game.Run(2);
        int presses = 0;
        Game.Ui.InputController.OnBackButtonPressedEvent += _ => presses++;
        foreach (int reached in new[] { 0, 1 })
        {
            game.World.Input.Report(Key.Escape);
            game.Run(1);
            Assert.Equal((null, reached), (game.Gui.DialogTitle, presses));
        }
    }

    private CreatorGame Open(string window)
    {
        var game = new CreatorGame(Server, _http);
        game.Open(window);
        return game;
    }
}
