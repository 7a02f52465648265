using Tundrelle.Engine.Scenes;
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

    [Fact]
    public void A_loading_screen_over_another_shows_the_same_picture()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All });
        var canvas = GameUIController.instance.UICanvas;
        for (int i = 0; i < 10; i++)
        {
            var (first, second) = (world.Spawn("Screens/Loading", canvas), world.Spawn("Screens/Loading", canvas));
            Assert.Equal(Picture(first), Picture(second));
            first.Destroy();
            second.Destroy();
            world.Step();
        }

        static string Picture(SceneObject screen) =>
            screen.Find("LoadingScreen-Content")!.Children.Single(static child => child.Name.StartsWith("Loading-Content-") && child.Active).Name;
    }
}
