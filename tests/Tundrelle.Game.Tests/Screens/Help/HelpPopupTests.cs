using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Help;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Help;

public class HelpPopupTests
{
    [Fact]
    public void The_maps_drawer_waits_behind_the_help()
    {
        var game = MapLoop.OnMap();
        game.Press("btn-settings-main");
        game.Press("btn-help");
        Assert.Equal("Help", LevelScreen.Top);
        game.Press("btn-close");
        Assert.Equal((EpisodeScreenManager.ScreenName, true), (LevelScreen.Top, game.World.FindComponent<SettingsPanel>()!.isPanelOpen));
    }

    [Theory]
    [InlineData(21, 33, true, true)]
    [InlineData(41, 41, true, false)]
    [InlineData(41, 33, false, false)]
    [InlineData(22, 33, false, false)]
    public void The_mascot_presents_an_order_only_in_the_level_that_introduces_it(int level, int order, bool speaks, bool ofCake)
    {
        string board = File.ReadAllText(ContentRoot.File("levels/samples/ice-cake.xml"));
        using var files = new TemporaryFiles(("board.xml", board.Replace("<No>33</No>", $"<No>{order}</No>", StringComparison.Ordinal)));
        var game = new LevelScreen(
            levelFile: files.Library.FileOf("board"),
            addFeature: () => LevelScreenEvents.Current.GoalsShown += _ => UserProfile.CurrentLevel = level);
        Assert.Equal(speaks, PandaTips.instance is not null);
        if (PandaTips.instance is not { } tips)
            return;
        Assert.Equal((ofCake, !ofCake), (tips.CakeText.Active, tips.OrderText.Active));
        game.World.Run(3.4);
        Assert.Null(PandaTips.instance);
    }
}
