using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ads.House.Promoted;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>The round button with the game whose turn it is. It appears after consent, with a built-in game until the icons are there.</summary>
public sealed class SpotAdButton : Component
{
    private const float WakeDelay = 1;
    private const float NameDelay = 1.05f;
    private const float ClickDelay = 0.5f;
    private const float ClickPause = 1;

    private string _gameName = "";

    public SceneObject Button { get; set; } = null!;

    public Image Icon { get; set; } = null!;

    /// <summary>The plate with the game's name. Names are not translated, so only English shows it.</summary>
    public SceneObject GameName { get; set; } = null!;

    public SceneObject ButtonShine { get; set; } = null!;

    private static SpotAdsManager Manager => SpotAdsManager.instance;

    [Bound]
    public void OnDownloadPressed()
        => GameUIController.instance.AnswerTap(this, static () => StackManager.instance.SpawnUIScreen(MoreGamesWindows.BuiltIn), ClickDelay, ClickPause);

    protected override void OnEnable()
    {
        if (!HouseAdSettings.IsOn || GameMode.withCreator)
            return;
        if (UserProfile.instance is null)
            UserProfile.Loaded += Appear;
        else
            Appear();
    }

    protected override void OnDisable()
    {
        UserProfile.Loaded -= Appear;
        Manager.OnSpotAdsUpdate -= ChangeSpotAds;
        LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;
    }

    private void Appear()
    {
        if (SpotAdController.instance is { SpotAdDataList_Local: [var first, ..] } catalogue)
            Show(first.GameName, catalogue.LoadSpotAdIcon_Resource(first.IconName));
        Manager.OnSpotAdsUpdate += ChangeSpotAds;
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        // In this order, because the first filling of the list moves the rotation as well.
        Manager.DisplayIndexinScreen(false);
        _ = CrossPromotionBannerManager.instance;
        ChangeSpotAds();
        Start(Shine());
    }

    private void ChangeSpotAds()
    {
        if (!Manager.IsBannerDownloaded || Manager.lstSpotAdsDisplay.ElementAtOrDefault(Manager.DisplaySpotAdIndex) is not { } game
            || CrossPromotionBannerManager.instance.IconOf(game.ApplicationName, "Disabled") is not { } icon)
        {
            return;
        }
        Show(game.ApplicationName, icon);
        CancelCalls(nameof(ChangeImage));
        Later(WakeDelay, ChangeImage);
    }

    private void Show(string gameName, Picture? icon)
    {
        (_gameName, Icon.Picture, Button.Active, GameName.Active) = (gameName, icon, true, false);
        GameName.GetBelow<Label>(alsoInactive: true)!.Text = Label.Literal(gameName);
        Later(NameDelay, () => OnLocaleChanged(LocaleManager.instance.currentLocale));
    }

    private void ChangeImage()
    {
        Icon.Picture = CrossPromotionBannerManager.instance.IconOf(_gameName, "Enabled") ?? Icon.Picture;
        Icon.Object.RestartTween("wake");
    }

    private void OnLocaleChanged(Locale? locale) => GameName.Active = locale?.languageLocale == "EN";

    private IEnumerator<Wait> Shine()
    {
        while (true)
        {
            ButtonShine.Active = false;
            yield return Wait.Seconds(1);
            ButtonShine.Active = true;
            GameName.RestartTween("circle_popup");
            yield return Wait.Seconds(2);
            ButtonShine.Active = false;
            yield return Wait.Seconds(6);
        }
    }
}
