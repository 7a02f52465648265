using Tundrelle.Engine.Animation;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ui.Stack;

public class OnlyGirlTests
{
    private static float GirlOfLevel => GamePlayUI.instance.GirlCharacter!.Object.Get<Skeleton>()!.Alpha;

    [Fact]
    public void The_girl_leaves_the_level_while_any_window_over_it_shows_her()
    {
        var world = new LevelScreen(isSeen: true).World;
        world.Run(1);
        Assert.Equal(1, GirlOfLevel);

        var below = StackManager.instance.SpawnUIScreen("CommonPopup")!;
        var above = StackManager.instance.SpawnUIScreen("Spin_Help")!;
        world.Run(1);
        Assert.Equal(0, GirlOfLevel);

        StackManager.instance.Close(below);
        world.Run(1);
        Assert.Equal(0, GirlOfLevel);

        StackManager.instance.Close(above);
        world.Run(1);
        Assert.Equal(1, GirlOfLevel);
    }
}
