using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens;

public class SceneChangeTests
{
    [Fact]
    public void A_level_opens_in_a_new_scene_as_in_the_first()
    {
        var screen = new LevelScreen(level: 1);
        int before = 0;
        for (int i = 0; i < 3; i++)
        {
            screen.World.LoadScene("MainScene");
            screen.World.Run(1);
            Console.WriteLine("A");
            Assert.NotNull(screen.World.Root.GetBelow<GamePlayUI>(alsoInactive: true));
            Assert.True(BoostScreen.StartGame(1));
            screen.WaitForBoard();
            Assert.NotNull(LevelScreen.Hud.BoardRoot);
            if (i == 0) before = screen.CountObjects();
            screen.World.SetFocus(false);
            screen.World.SetFocus(true);
            Assert.True(LevelScreen.Hud.SettingsPanel!.isPanelOpen);
        }
        Assert.Equal(before, screen.CountObjects());
        Assert.Equal(0, screen.World.Log.ErrorCount);
    }
}
