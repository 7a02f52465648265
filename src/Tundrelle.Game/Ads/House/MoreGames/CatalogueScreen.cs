using System.Globalization;
using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>A more-games screen that shows the house-ad catalogue. It remembers its tab and each tab's game.</summary>
public abstract class CatalogueScreen : MoreGamesScreen
{
    protected const float IconPause = 0.2f;

    private const string TabKey = StoredKeys.MoreGamesLastSelectedTab, ChildTabSeenKey = "isChildTabOpen";
    private const float TabDelay = 0.1f;
    private const float UsualTurnInterval = 6;

    protected static SpotAdController Catalogue => SpotAdController.instance;

    protected override float ButtonPause => 0.5f;

    protected virtual bool HasTabs => true;

    protected string StoredSelection => World.Preferences.GetString(SelectionKey);

    private string SelectionKey => $"MoreGames_LastSelectedGame{SelectedSection}";

    private static float TurnInterval
        => float.TryParse(FirebaseController.remoteConfig.spotad_swipeanimation_speed, CultureInfo.InvariantCulture, out float seconds) && seconds > 0
            ? seconds
            : UsualTurnInterval;

    protected virtual IReadOnlyList<SpotAdDetails> GamesOf(GameSection section) => Downloaded(section);

    protected virtual Picture? IconOf(GameSection section, SpotAdDetails game) => Catalogue.LoadSpotAdIcon(game.IconName);

    protected virtual void ShowNoConnection() => StackManager.instance.ShowMessage("txt_note", "msg_internet");

    protected override void OnFirstFrame()
    {
        foreach (var section in Enum.GetValues<GameSection>())
        {
            PagesOf(section).SwipAnimationSpeed = TurnInterval;
            Fill(section, GamesOf(section).Select(game => new GameIcon(game.GameId, game.GameName, IconOf(section, game))));
        }
        (Object.FindBelow("TopPanel")!.Active, Object.FindBelow("OurGames")!.Active) = (HasTabs, !HasTabs);
        bool isParent = !HasTabs || World.Preferences.GetString(TabKey, nameof(GameSection.Parent)) == nameof(GameSection.Parent);
        SelectSection(isParent ? GameSection.Parent : GameSection.Child);
    }

    protected override void OnTabClick(GameSection section) => Answer(() =>
    {
        World.Preferences.SetString(TabKey, section.ToString());
        if (section == GameSection.Child)
            World.Preferences.SetInt(ChildTabSeenKey, 1);
        SelectSection(section);
    }, TabDelay, ButtonPause);

    /// <summary>The frame moves to any game, but only those of the downloaded list are stored and shown.</summary>
    protected void IconSelectioHelper(string? id)
    {
        PagesOf(SelectedSection).Mark(id);
        if (Catalogue.SpotAdDataList.FirstOrDefault(game => game.GameId == id) is not { } selected)
            return;
        PagesOf(SelectedSection).RestartTimer();
        World.Preferences.SetString(SelectionKey, selected.GameId);
        ShowcaseOf(SelectedSection)?.Show(selected.GameName, Catalogue.LoadSpotAdBanner(selected.BannerName));
    }

    protected void WhenOnline(Action openStore)
    {
        if (UserProfile.instance?.isInternetAvailable() == false)
            ShowNoConnection();
        else
            openStore();
    }

    private static IReadOnlyList<SpotAdDetails> Downloaded(GameSection section)
        => section == GameSection.Parent ? Catalogue.ParentGameList : Catalogue.ChildGameList;

    private void SelectSection(GameSection section)
    {
        ShowSection(section);
        ShowBadge(GameSection.Child, World.Preferences.GetInt(ChildTabSeenKey) != 1);
        // The stored game may have left the list since.
        var games = GamesOf(section);
        IconSelectioHelper(games.Any(game => game.GameId == StoredSelection) ? StoredSelection : games is [var first, ..] ? first.GameId : null);
    }
}
