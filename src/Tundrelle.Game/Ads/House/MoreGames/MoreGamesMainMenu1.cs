using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>The screen while the catalogue is incomplete: the built-in list has no banners, so an icon leads straight to the store.</summary>
public class MoreGamesMainMenu1 : CatalogueScreen
{
    protected override bool HasTabs => Catalogue.IsKidsIconDownloaded && Catalogue.ChildGameList.Count > 0;

    protected override IReadOnlyList<SpotAdDetails> GamesOf(GameSection section)
        => section == GameSection.Parent ? Catalogue.SpotAdDataList_Local : base.GamesOf(section);

    protected override Picture? IconOf(GameSection section, SpotAdDetails game)
        => section == GameSection.Parent ? Catalogue.LoadSpotAdIcon_Resource(game.IconName) : base.IconOf(section, game);

    /// <summary>From the next load on, the children's icons are fetched whatever the session count.</summary>
    protected override void OnEnable() => World.Preferences.SetInt(StoredKeys.MoreGamesOpen, 1);

    protected override void OnIconClick(string id) => Answer(() =>
    {
        IconSelectioHelper(id);
        Later(ActionDelay, OpenSelectedGame);
    }, 0, ButtonPause);

    protected override void OpenSelectedGame() => WhenOnline(() =>
    {
        string id = PagesOf(SelectedSection).MarkedId ?? "";
        if (Catalogue.SpotAdDataList_Local.Any(game => game.GameId == id))
            Catalogue.RedirectToStore_Offlie(id);
        else
            Catalogue.RedirectToStore(id);
    });
}

/// <summary>The Windows-store edition's twin; its template has other pages, and arrows.</summary>
public sealed class MoreGamesMainMenuOfflineWindows : MoreGamesMainMenu1
{
    protected override void ShowNoConnection() => Open("ConnectionLostPopup");
}
