using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.MoreGames;

public enum GameSection
{
    /// <summary>Games for a general audience.</summary>
    Parent,
    Child,
}

/// <summary>What all more-games screens have: two tabs, each with pages of icons and perhaps a <see cref="Showcase"/>.</summary>
public abstract class MoreGamesScreen : Popup
{
    protected const float ActionDelay = 0.3f;

    public GameSection SelectedSection { get; private set; }

    /// <summary>Seconds for which a button closes the input gate.</summary>
    protected abstract float ButtonPause { get; }

    public IconPages PagesOf(GameSection section) => RootOf(section).GetAllBelow<IconPages>(alsoInactive: true).Single();

    [Bound]
    public void OnParentButtonClick() => OnTabClick(GameSection.Parent);

    [Bound]
    public void OnChildButtonClick() => OnTabClick(GameSection.Child);

    [Bound]
    public void OnBannerClick() => Answer(OpenSelectedGame, ActionDelay, ButtonPause);

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, ActionDelay, ButtonPause);

    protected abstract void OnTabClick(GameSection section);

    protected abstract void OnIconClick(string id);

    protected abstract void OpenSelectedGame();

    protected void Fill(GameSection section, IEnumerable<GameIcon> games)
    {
        PagesOf(section).Show(games);
        PagesOf(section).Clicked += OnIconClick;
    }

    protected void ShowSection(GameSection shown)
    {
        SelectedSection = shown;
        foreach (var section in Enum.GetValues<GameSection>())
            RootOf(section).Active = TabOf(section).FindBelow("open")!.Active = section == shown;
    }

    protected void ShowBadge(GameSection section, bool isShown) => TabOf(section).FindBelow("img_badge")!.Active = isShown;

    protected Showcase? ShowcaseOf(GameSection section) => RootOf(section).GetAllBelow<Showcase>(alsoInactive: true).SingleOrDefault();

    private SceneObject RootOf(GameSection section) => Object.FindBelow($"section-{(int)section + 1}")!;

    private SceneObject TabOf(GameSection section) => Object.FindBelow($"tab-{section}")!;
}
