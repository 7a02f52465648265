using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Menu.Ornaments;
using Tundrelle.Game.Ui.Languages.Meshes;

namespace Tundrelle.Game.Tests.Screens.Menu;

public class OrnamentTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All, Headless = false });

    [Theory]
    [InlineData(0.5, false)]
    [InlineData(1.5, true)]
    [InlineData(6.5, false)]
    [InlineData(12.5, true)]
    public void The_bat_visits_for_five_seconds_in_eleven(double seconds, bool isThere)
    {
        var bat = new SceneObject(_world, "bat");
        new SceneObject(_world, "sky").Add(new Mainscreen_batAnim { bat = bat });
        _world.Run(seconds);
        Assert.Equal(isThere, bat.Active);
    }

    [Fact]
    public void The_thumb_returns_to_its_place_between_bobs()
    {
        var thumb = new SceneObject(_world, "thumb") { LocalPosition = new(0, 40, 0) };
        thumb.Add<SantaThumbAnim>();
        _world.Run(1.2);
        Assert.InRange(thumb.LocalPosition.Y, 35, 39);
        _world.Run(1.5);
        Assert.Equal(40, thumb.LocalPosition.Y);
    }

    [Fact]
    public void The_flag_follows_the_second_locale_manager()
    {
        var flag = new SceneObject(_world, "flag").Add<Image>();
        flag.Object.Add(new s_country_Flag { FlagObject = flag });
        LocaleManager_Quenlow.instance.ChangeLocale(LocaleManager_Quenlow.Locales.JA);
        Assert.Same(_world.Content.Pictures.Find("flags/JA"), flag.Picture);
    }
}
