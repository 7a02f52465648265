using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.Windows;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>A banner that shows the games of the general tab in turn. A click asks whether to visit the store.</summary>
public sealed class SpotAdLandscapeIcon : Component
{
    private const string NextIndex = "LandscapeHouseAdsDispalyNo";

    private string? _gameId;

    public Image TextureObj { get; set; } = null!;

    [Bound]
    public void OnGameIconClick()
    {
        if (_gameId is not null)
            RedirectToStorePopup.AskFor(_gameId, this);
    }

    protected override void OnFirstFrame()
    {
        ChangeBanner();
        int period = Math.Max(1, FirebaseController.remoteConfig.spotad_housead_landscapebanner_change_speed);
        Later(period, ChangeBanner, period);
    }

    /// <summary>A game without a picture keeps its turn.</summary>
    private void ChangeBanner()
    {
        var catalogue = SpotAdController.instance;
        var games = catalogue.ParentGameList;
        if (games.Count == 0 || catalogue.LoadSpotAdLandScapeIcon(games[Rotation.Peek(NextIndex, games.Count)].IconName) is not { } picture)
            return;
        _gameId = games[Rotation.Take(NextIndex, games.Count)].GameId;
        (TextureObj.Picture, TextureObj.Object.Active) = (picture, true);
        TextureObj.Object.RestartTween("in");
    }
}
