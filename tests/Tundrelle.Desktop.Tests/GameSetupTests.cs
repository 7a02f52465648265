using Tundrelle.Game;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Screens.Consent;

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
}
