using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Profile;

public sealed class StoredWinTests
{
    [Fact]
    public void A_win_stores_the_unlock_of_the_next_level_before_that_level_is_started()
    {
        var screen = new LevelScreen();
        LevelScreen.Win();
        screen.WaitFor("LevelComplete");
        screen.World.Step();

        _ = new ProfileWorld(screen.World.Store);

        Assert.Equal(2, UserProfile.lastUnlokedLevel);
    }
}
