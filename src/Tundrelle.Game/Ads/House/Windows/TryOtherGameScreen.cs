using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Promoted;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Windows;

/// <summary>A card for each promoted game that has a banner, as a list or a carousel. A click opens the game's store page.</summary>
public sealed class TryOtherGameScreen : Popup
{
    public const string WindowName = "TryOtherGameScreen";

    private const float ClickDelay = 0.5f;

    private readonly HashSet<SpotAdsManager.SpotAdsClass> _shown = [];

    /// <summary>The hidden card that is copied for each game.</summary>
    public SceneObject GameBanner { get; set; } = null!;

    public SceneObject gamePanel { get; set; } = null!;

    /// <summary>Null in the list.</summary>
    public TryOtherGameSwip? Carousel { get; set; }

    private static CrossPromotionBannerManager Pictures => CrossPromotionBannerManager.instance;

    [Bound]
    public void OnClosePressed() => Answer(Close, ClickDelay);

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(Carousel is null ? ScreenName.spotad_screen : ScreenName.spotad_level_close);
        if (!Pictures.CheckForBannerCount())
        {
            SpotAdsManager.instance.OnSpotAdsUpdate += SetBanners;
            Pictures.LoadSpotAdSprites();
        }
        SetBanners();
    }

    protected override void OnDisable() => SpotAdsManager.instance.OnSpotAdsUpdate -= SetBanners;

    /// <summary>Adds the cards that are not there yet, so a banner that arrives late gets the last place.</summary>
    private void SetBanners()
    {
        foreach (var game in SpotAdsManager.instance.lstSpotAdsDisplay)
        {
            if (Pictures.BannerOf(game.ApplicationName) is not { } banner || !_shown.Add(game))
                continue;
            var card = GameBanner.Clone(gamePanel);
            (card.Name, card.Active) = (game.ApplicationName, true);
            card.Find<Image>("Image")!.Picture = banner;
            if (game.isApplicationInstall || game.IsOpenForPreregistration)
                card.Find<Label>("btn-download/txt-caption")!.setTextWithID(game.isApplicationInstall ? "txtPlayNow1" : "txtPreregister");
            foreach (var button in (Button[])[card.Get<Button>()!, card.Find<Button>("btn-download")!])
                button.Clicked += _ => Answer(() => OnDownload(game), ClickDelay);
        }
        Object.FindBelow("txt-empty")!.Active = _shown.Count == 0;
        Carousel?.SetPages(_shown.Count);
    }

    private void OnDownload(SpotAdsManager.SpotAdsClass game)
    {
        Close();
        SpotAdsManager.instance.DisplayIndexinScreen(true);
        if (StoreLink.Open(game.PackageName) && !game.isApplicationInstall)
            FirebaseController.analytics.LogEventWithoutParameters(Carousel is null ? "AdClick_MoreGames" : "AdClick_Popup");
    }
}
