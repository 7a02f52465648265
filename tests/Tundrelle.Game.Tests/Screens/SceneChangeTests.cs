using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Screens;

public class SceneChangeTests
{
    [Fact]
    public void Another_scene_leaves_nothing_of_the_last_one_behind()
    {
        var screen = new LevelScreen(level: 1);
        int objects = 0;
        for (int scene = 0; scene < 2; scene++)
        {
            screen.World.LoadScene("MainScene");
            screen.World.Run(1);
            Assert.True(LevelLauncher.PlayAlone(1));
            screen.WaitForBoard();
            objects = scene == 0 ? screen.CountObjects() : objects;
        }
        Assert.Equal(objects, screen.CountObjects());
        // A screen of the last scene that still listened would close the drawer again.
        screen.World.SetFocus(false);
        Assert.True(LevelScreen.Hud.SettingsPanel!.isPanelOpen);
        Assert.Equal(0, screen.World.Log.ErrorCount);
    }
}
