using Tundrelle.Game;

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
}
