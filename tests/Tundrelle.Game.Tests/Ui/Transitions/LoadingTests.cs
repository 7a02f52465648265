using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Tests.Ui.Transitions;

public class LoadingTests
{
    [Fact]
    public void A_second_call_extends_the_loading_screen_without_uncovering_anything()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        var controller = GameUIController.instance;
        var screen = world.Spawn("Screens/Loading", controller.UICanvas);
        screen.Active = false;
        controller.loadingScreen = screen.Add<Loading>();

        controller.ShowLoadingScreen(1, FadeinLoading: false);
        world.Run(0.5);
        controller.ShowLoadingScreen(1, FadeinLoading: true);
        world.Step();
        Assert.Equal(1, screen.Get<OpacityGroup>()!.Alpha);
        Assert.Equal(1, world.View.Cuts);

        world.Run(0.7);
        Assert.Equal(1, screen.Get<OpacityGroup>()!.Alpha);
        world.Run(0.6);
        Assert.False(screen.Active);
    }
}
