using System.Numerics;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Screens.Map;

public class SidePanelTests
{
    private const string Template = "Parts/Map/SideButton";

    private readonly LevelScreen _game = MapLoop.OnMap(furthest: 11);

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(768, 1024)]
    [InlineData(1280, 720)]
    public void Every_button_of_a_crowded_panel_can_be_clicked(int width, int height)
    {
        var buttons = Enumerable.Range(1, 9).Select(static number => new SideButton(MapSide.Left, $"btn-{number}", Template)).ToList();
        MapEvents.Current.SideButtons.AddRange(buttons);
        _game.World.Run(1);
        _game.World.View.WindowSize = new Vector2(width, height);
        _game.World.Run(4);

        Assert.Equal(width > height, _game.World.View.IsLandscape);
        Assert.All(buttons, button =>
        {
            var thing = _game.World.Find(button.Name)!;
            Assert.InRange(_game.World.View.ToPixel(thing.Position).Y, 0, height);
            _game.Click(thing);
        });
    }

    [Fact]
    public void The_theme_episode_keeps_only_the_buttons_that_are_meant_for_it()
    {
        MapEvents.Current.SideButtons.AddRange([new(MapSide.Left, "btn-regular", Template), new(MapSide.Left, "btn-theme", Template) { StaysInThemeEpisode = true }]);
        UserProfile.ThemeAvailble = true;

        EpisodeScreenManager.instance!.callThemeEpisode();
        _game.WaitForInput(EpisodeScreenManager.ScreenName);

        Assert.Equal((false, true), (MapLoop.HasSideButton("btn-regular"), MapLoop.HasSideButton("btn-theme")));
    }
}
