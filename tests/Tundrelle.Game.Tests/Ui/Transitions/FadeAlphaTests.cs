using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Tests.Ui.Transitions;

public class FadeAlphaTests
{
    [Fact]
    public void The_dark_goes_after_its_time_unless_it_is_wanted_again()
    {
        var world = new World();
        var dark = new SceneObject(world, "dark") { Active = false };
        var picture = dark.Add<Sprite>();
        dark.Add<FadeAlpha>();

        dark.FadeInAlpha(0.3f, 0.7f);
        world.Run(0.5);
        Assert.Equal(0.7f, picture.Alpha, 2);

        dark.FadeOutAlpha(0.5f, 1, DestroyBlackBg: false);
        world.Run(1.5);
        Assert.True(dark.Active);
        Assert.Equal(0, picture.Alpha);
        dark.FadeInAlpha(0.3f, 0.7f);
        world.Run(1);
        Assert.True(dark.Active);

        dark.FadeOutAlpha(0.5f, 1, DestroyBlackBg: false);
        world.Run(1.7);
        Assert.False(dark.Active);
    }
}
