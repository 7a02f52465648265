using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Desktop.Tests;

public sealed class GameSetupTests
{
    [Fact]
    public void A_folder_that_cannot_be_used_is_named()
    {
        string taken = Path.GetTempFileName();
        try
        {
            var fault = Assert.Throws<StartException>(() => new GameSetup(Options.Read(["--data", taken])));
            Assert.Contains(taken, fault.Message, StringComparison.Ordinal);
        }
        finally
        {
            File.Delete(taken);
        }
    }

    [Fact]
    public async Task A_game_started_while_the_last_one_still_saves_waits_for_it()
    {
        var folder = Directory.CreateTempSubdirectory();
        var last = new DiskStore(folder.FullName);
        var next = Task.Run(() => new GameSetup(Options.Read(["--data", folder.FullName])));
        await Task.Delay(500, TestContext.Current.CancellationToken);
        last.Write("coins", [1]);
        last.Dispose();
        using (var setup = await next)
            Assert.Equal([1], setup.Store.Read("coins")!);
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task With_the_default_settings_the_game_syncs_without_the_AWS_assemblies()
    {
        var folder = Directory.CreateTempSubdirectory();
        using (var setup = new GameSetup(Options.Read(["--data", folder.FullName, "--exit-after", "9"])))
        {
            var world = await setup.BeginGame(new(720, 1280));
            world.Run(1);
            GDPRController.instance.onStartGamePlayEvent();
            world.Run(4);
            Assert.True(DataBaseManager.instance.isSyncBefore);
        }
        folder.Delete(recursive: true);
        Assert.DoesNotContain(AppDomain.CurrentDomain.GetAssemblies(), static assembly => assembly.GetName().Name!.Contains("aws", StringComparison.OrdinalIgnoreCase));
    }

    [Fact]
    public async Task A_level_from_a_file_plays_again_after_a_win_and_leaves_the_players_own_game_alone()
    {
        var folder = Directory.CreateTempSubdirectory();
        await Win("--level", "5");
        string[] before = Files();

        await Win("--level-file", ContentRoot.File("levels/samples/mole.xml"));
        Assert.Equal("mole", GameProcess.instance!.LevelName);
        Assert.Equal(before, Files());
        folder.Delete(recursive: true);

        string[] Files() => [.. folder.GetFiles("*", SearchOption.AllDirectories).Select(static file => $"{file.FullName} {Convert.ToBase64String(File.ReadAllBytes(file.FullName))}").Order()];

        // Wins the level and goes on to the next.
        async Task Win(string option, string level)
        {
            using var setup = new GameSetup(Options.Read([option, level, "--data", folder.FullName, "--exit-after", "9"]));
            var world = await setup.BeginGame(new(720, 1280));
            Assert.True(world.RunUntil(static () => PlayersTurn.IsNow));
            var board = GamePlay.instance!;
            Array.Clear(board.Rules.objectives);
            board.Outcome.ShouldUpdateScore = true;
            board.Start(board.afterMove(countMove: true, affected: true));
            Assert.True(world.RunUntil(static () => StackManager.instance.PeekScreenName() == "LevelComplete"));
            world.FindComponent<LevelComplete>()!.OnNextButtonPressed();
            Assert.True(world.RunUntil(() => GamePlay.instance is { } next && next != board));
            world.Quit();
        }
    }
}
