using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>The complete catalogue: an icon selects its game, and the banner leads to the store.</summary>
public class MoreGamesMainMenu : CatalogueScreen
{
    /// <summary>The notice for a player who has won the last level.</summary>
    public SceneObject MoreLevelsComming { get; set; } = null!;

    private bool IsAllLevelComplete => World.Preferences.GetInt(StoredKeys.GameComplete, -1) == UserProfile.TotalLevels;

    protected override bool HasTabs => Catalogue.ChildGameList.Count > 0;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        MoreLevelsComming.Active = IsAllLevelComplete;
    }

    protected override void OnIconClick(string id) => Answer(() => IconSelectioHelper(id), 0, IconPause);

    protected override void OpenSelectedGame() => WhenOnline(() => Catalogue.RedirectToStore(StoredSelection));
}

/// <summary>The Windows-store edition's twin; its template has other pages, and arrows.</summary>
public sealed class MoreGamesMainMenu_Windows : MoreGamesMainMenu
{
    protected override void ShowNoConnection() => Open("ConnectionLostPopup");
}
