using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Tests.Screens.Start;

public sealed class StorageNoticeTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("notice").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_failed_save_is_told_once()
    {
        using var store = new DiskStore(_folder);
        var game = new LevelScreen(store);
        store.Flush();
        Directory.CreateDirectory(Path.Combine(_folder, "UserData.xml.staged"));

        UserProfile.AddCurrency(1, GoldType.Free);
        game.World.Step();
        store.Flush();
        ReadAndClose(game, "could not be saved");

        UserProfile.AddCurrency(1, GoldType.Free);
        game.World.Step();
        store.Flush();
        game.World.Run(3);
        Assert.Equal("GamePlay", LevelScreen.Top);
    }

    [Fact]
    public void A_save_that_works_at_the_second_try_is_not_told()
    {
        var store = new RecordingStore();
        var game = new LevelScreen(store);
        game.WaitForBoard();
        store.HasFailed = true;
        game.World.Run(3);
        store.HasFailed = false;
        game.World.Run(6);
        Assert.Equal("GamePlay", LevelScreen.Top);

        store.HasFailed = true;
        ReadAndClose(game, "could not be saved");
    }

    [Fact]
    public void Lost_progress_is_told_once()
    {
        var store = new MemoryStore();
        store.Write("LevelData.xml", "damaged"u8.ToArray());

        ReadAndClose(new LevelScreen(store), "could not be read");

        new LevelScreen(store).World.Run(3);
        Assert.Equal("GamePlay", LevelScreen.Top);
    }

    private static void ReadAndClose(LevelScreen game, string words)
    {
        game.WaitFor("CommonPopup");
        Assert.Contains(words, StackManager.instance.PeekScreen()!.Get<CommonPopup>()!.txtContent!.Text);
        game.Click("btn-positive");
        game.WaitForBoard();
        game.World.Run(3);
        Assert.Equal("GamePlay", LevelScreen.Top);
    }
}
