using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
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

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_spider_drops_only_in_a_season_and_sooner_the_second_time(bool isSeason)
    {
        UserProfile.ThemeAvailble = isSeason;
        var (moon, spider) = (new SceneObject(_world, "moon"), new SceneObject(_world, "spider", null, active: false));
        moon.Add(new Mainscreen_moonAnim { spider = spider });
        Assert.False(_world.RunUntil(() => spider.Active, 2.4));
        Assert.Equal(isSeason, _world.RunUntil(() => spider.Active, 0.2));

        moon.Active = spider.Active = false;
        moon.Active = true;
        Assert.Equal(isSeason, _world.RunUntil(() => spider.Active, 0.6));
    }

    [Fact]
    public void The_moon_steps_back_in_a_wide_window()
    {
        var moon = new SceneObject(_world, "moon").Add<MoonSortingLayer>();
        foreach (var (width, height, order) in new[] { (1280, 720, -1), (720, 1280, 0) })
        {
            _world.View.WindowSize = new(width, height);
            _world.Run(2);
            Assert.Equal(order, moon.Get<OwnOrder>()!.Order);
        }
    }

    [Fact]
    public void A_decoration_is_copied_once_at_its_own_size()
    {
        var star = _world.Spawn("Parts/Map/LevelStar");
        star.LocalScale = new(3);
        var bottom = new SceneObject(_world, "bottom");
        bottom.Add(new BottomDecorate { decorateObject = star });
        _world.Run(1);

        var copy = Assert.Single(bottom.Children);
        Assert.Equal((-10f, -10f, 1f), (copy.Rect!.AnchoredPosition.X, copy.Rect.AnchoredPosition.Y, copy.LocalScale.X));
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
