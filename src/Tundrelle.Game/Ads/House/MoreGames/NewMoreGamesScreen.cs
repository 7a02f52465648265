namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>The window "MoreGames": the shipped list in two tabs. It downloads nothing, and marks a tab that was never opened.</summary>
public sealed class NewMoreGamesScreen : MoreGamesScreen
{
    private const string TabKey = "MoreGames_LastSelected";

    private sealed record Layout(string Name, string SelectionKey, string SeenKey);

    private static readonly Layout s_games = new("Other_Games", "Parent_lastSelectedAppName", "more_Games_GamesLayoutOpend");
    private static readonly Layout s_kids = new("Kids_Games", "Kids_lastSelectedAppName", "more_Games_KidsLayoutOpend");

    public SceneObject Kids_message_banner { get; set; } = null!;

    public MoreAppsDetails? currentSelectedData { get; private set; }

    protected override float ButtonPause => 0.7f;

    protected override void OnFirstFrame()
    {
        foreach (var section in Enum.GetValues<GameSection>())
            Fill(section, GamesOf(section).Select(static game => game.Icon));
        SelectSection(World.Preferences.GetString(TabKey) == s_kids.Name ? GameSection.Child : GameSection.Parent);
    }

    protected override void OnTabClick(GameSection section) => Answer(() =>
    {
        if (section != SelectedSection)
            SelectSection(section);
    }, ActionDelay, ButtonPause);

    protected override void OnIconClick(string id) => Answer(() => MarkAsSelected(id), 0, ButtonPause);

    protected override void OpenSelectedGame()
    {
        if (currentSelectedData is { } game)
            StoreLink.Open(game.googleUrl);
    }

    private static IEnumerable<MoreAppsDetails> GamesOf(GameSection section) => MoreAppsDetails.All.Where(game => game.Section == section);

    private static Layout LayoutOf(GameSection section) => section == GameSection.Parent ? s_games : s_kids;

    private void SelectSection(GameSection shown)
    {
        var (preferences, layout) = (World.Preferences, LayoutOf(shown));
        preferences.SetString(TabKey, layout.Name);
        preferences.SetInt(layout.SeenKey, 1);
        ShowSection(shown);
        Kids_message_banner.Active = shown == GameSection.Child;
        foreach (var section in Enum.GetValues<GameSection>())
            ShowBadge(section, preferences.GetInt(LayoutOf(section).SeenKey) == 0);
        MarkAsSelected(preferences.GetString(layout.SelectionKey));
    }

    /// <summary>An unknown name selects the tab's first game.</summary>
    private void MarkAsSelected(string name)
    {
        var games = GamesOf(SelectedSection).ToList();
        currentSelectedData = games.Find(game => game.appName == name) ?? games.FirstOrDefault();
        if (currentSelectedData is not { } selected)
            return;
        World.Preferences.SetString(LayoutOf(SelectedSection).SelectionKey, selected.appName);
        PagesOf(SelectedSection).Mark(selected.appName);
        ShowcaseOf(SelectedSection)!.Show(selected.appName, selected.Banner);
    }
}
