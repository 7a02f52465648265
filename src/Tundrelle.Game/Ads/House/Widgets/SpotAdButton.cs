using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Promoted;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>The round button with the game whose turn it is. It stays hidden until a game has an icon.</summary>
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
        Manager.OnSpotAdsUpdate += ChangeSpotAds;
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        // In this order, because the first filling of the list moves the rotation as well.
        Manager.DisplayIndexinScreen(false);
        _ = CrossPromotionBannerManager.instance;
        ChangeSpotAds();
        Start(HightlightSpotAdButton());
    }

    protected override void OnDisable()
    {
        Manager.OnSpotAdsUpdate -= ChangeSpotAds;
        LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;
    }

    private void ChangeSpotAds()
    {
        if (!Manager.IsBannerDownloaded || Manager.lstSpotAdsDisplay.ElementAtOrDefault(Manager.DisplaySpotAdIndex) is not { } game
            || CrossPromotionBannerManager.instance.IconOf(game.ApplicationName, "Disabled") is not { } icon)
        {
            return;
        }
        _gameName = game.ApplicationName;
        (Icon.Picture, Button.Active, GameName.Active) = (icon, true, false);
        GameName.GetBelow<Label>(alsoInactive: true)!.Text = Label.Literal(_gameName);
        CancelCalls(nameof(ChangeImage));
        Later(WakeDelay, ChangeImage);
        Later(NameDelay, () => OnLocaleChanged(LocaleManager.instance.currentLocale));
    }

    private void ChangeImage()
    {
        Icon.Picture = CrossPromotionBannerManager.instance.IconOf(_gameName, "Enabled") ?? Icon.Picture;
        Icon.Object.RestartTween("wake");
    }

    private void OnLocaleChanged(Locale? locale) => GameName.Active = locale?.languageLocale == "EN";

    private IEnumerator<Wait> HightlightSpotAdButton()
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
