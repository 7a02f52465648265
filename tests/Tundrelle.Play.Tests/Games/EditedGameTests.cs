using Tundrelle.Engine;
using Tundrelle.Game;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Replays;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Games;

/// <summary>A level that went through the editor plays as before: saved untouched, and saved with another author.</summary>
public class EditedGameTests
{
    private const string Name = "90000";

    [Theory]
    [InlineData("collectors")]
    [InlineData("large")]
    [InlineData("small-yeti")]
    [InlineData("ways")]
    public void A_recorded_game_is_the_same_on_the_saved_file(string game)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "Games", "Recorded", $"{game}.game");
        var recording = Recording.Read(file);
        AssertSameGame(recording, LevelChoice.Of(recording, file), Saved(Name, File.ReadAllBytes(recording.LevelFile(file)!)));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(21)]
    public void A_shipped_level_gives_the_same_game_after_a_save(int number)
    {
        var shipped = LevelChoice.OfNumber(number);
        AssertSameGame(Recorder.Record(shipped, $"{number}", seed: 7), shipped, Saved($"{number}"));
    }

    private static void AssertSameGame(Recording recording, LevelChoice before, string[] files)
    {
        Assert.NotEmpty(recording.Moves);
        Assert.NotEqual(files[0], files[1]);
        Assert.All(files, text => Assert.Null(Recorder.Replay(recording, LevelChoice.Read(before.Name, before.Number, text, before.Name))));
    }

    private static string[] Saved(string name, byte[]? localFile = null)
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All, Headless = true });
        var level = LevelName.Parse(name)!;
        if (localFile is not null)
            world.Store.Write(level.FileName, localFile);
        GameStart.Begin(world, new StartOptions { Editor = name });
        world.Step();
        var editor = world.FindComponent<GameEditor>()!;
        string untouched = Save();
        editor.Draft.Set(static some => some with { Author = "someone" });
        return [untouched, Save()];

        string Save()
        {
            editor.Save();
            Assert.Null(editor.Question);
            return LocalLevels.Read(level)!;
        }
    }
}
