using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>The map's button to the catalogue. Each time it is shown it takes the icon of a random game.</summary>
public sealed class SpotAdMainScreen : Component
{
    public Image IconObj { get; set; } = null!;

    [Bound]
    public void OnSpotAdPressed() => EpisodeScreen.instance?.Answer(static () => StackManager.instance.SpawnUIScreen(MoreGamesWindows.Catalogue));

    protected override void OnEnable()
    {
        var catalogue = SpotAdController.instance;
        var games = catalogue.IsSpotAdAvailable ? catalogue.ParentGameList : catalogue.SpotAdDataList_Local;
        if (games.Count > 0 && catalogue.LoadSpotAdRoundIcon(World.Looks.Pick(games).IconName) is { } icon)
            IconObj.Picture = icon;
    }
}
