using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.OwnBanners;

/// <summary>A banner that shows the games of its template in turn. It stays hidden until <see cref="ShowAds"/>, which no flow calls.</summary>
public sealed class StaticBannerAdsController : Component
{
    private const string RemoveAdsWindow = "RemoveAdsInfoPopup";
    private const float PixelsPerUnit = 2;
    private const float RemoveAdsHeight = 25;
    private const float WidestAtShow = 2, WidestAfterResize = 2.4f;
    private const float ShrinkSeconds = 0.3f, FadeSeconds = 0.6f, GrowDelay = 0.3f, GrowSeconds = 0.4f;
    private const float ClickDelay = 0.3f, ClickPause = 0.7f;

    private List<BannerAdDetails> _rotation = [];
    private int _next;
    private float _oldAspect;

    /// <summary>Seconds between two games; 0 keeps the first.</summary>
    public float RefreshInterval { get; set; } = 4;

    /// <summary>Each <see cref="ShowAds"/> begins with the next game.</summary>
    public bool IsRefreshOnLoad { get; set; }

    /// <summary>The banner is hidden while the view's width divided by its height is no more than this.</summary>
    public float DisableBannerAdAspect { get; set; } = 1;

    public SceneObject MainContent { get; set; } = null!;

    public BannerAdsPosition AdViewPanel { get; set; } = null!;

    public Image BannerAdsObject { get; set; } = null!;

    /// <summary>Fades in over the banner with the next game.</summary>
    public Image BannerAdsObjectDummy { get; set; } = null!;

    public PlayButtonPosition btnPlay { get; set; } = null!;

    public Label RemoveAdsText { get; set; } = null!;

    public BannerAdDetails? currentDisplayedBannerAd { get; private set; }

    public BannerAdType currentAdType { get; private set; }

    public bool isCurrentlyShowAds { get; private set; }

    private float AspectRatio => World.View.Size.X / World.View.Size.Y;

    /// <summary>While a banner is showing, this only checks the shape of the view again.</summary>
    public void ShowAds(BannerAdType adType, BannerPlace place, Vector3 scale)
    {
        CheckRatio(WidestAtShow);
        if (isCurrentlyShowAds)
            return;
        OnLocaleChanged(LocaleManager.instance.currentLocale);
        if (IsRefreshOnLoad || currentDisplayedBannerAd is null)
            currentDisplayedBannerAd = SelectGameFromList(adType);
        if (currentDisplayedBannerAd is not { } game)
            return;
        (currentAdType, isCurrentlyShowAds, AdViewPanel.Object.Active, btnPlay.Object.LocalScale) = (adType, true, true, Vector3.One);
        ShowPicture(game.PictureFor(adType));
        btnPlay.OnButtonPositionChange(game, adType);
        AdViewPanel.OnBannerPositionChange(place, adType, scale);
        if (RefreshInterval > 0)
            Later(RefreshInterval, ChangeBannerAd, RefreshInterval);
    }

    public void DisableBannerAd()
    {
        CancelCalls(nameof(ChangeBannerAd));
        AdViewPanel.Object.StopTweens(below: true);
        isCurrentlyShowAds = AdViewPanel.Object.Active = false;
    }

    /// <summary>Hides the banner while its rotation goes on.</summary>
    public void TemporaryDisableAds() => MainContent.LocalScale = Vector3.Zero;

    /// <summary>Shows it again, if the view's shape and the top window allow it.</summary>
    public void TemporaryEnableAds() => CheckRatio(WidestAfterResize);

    [Bound]
    public void OnBannerAdClicked() => GameUIController.instance.AnswerTap(this, OpenClickedBannerURL, ClickDelay, ClickPause);

    [Bound]
    public void OnRemoveAdClicked() => GameUIController.instance.AnswerTap(this, OpenRemoveAdInfo, ClickDelay, ClickPause);

    protected override void OnEnable()
    {
        _rotation = [.. Object.GetAllBelow<BannerAdDetails>(alsoInactive: true).Where(static game => game.IsEnableForAd).OrderByDescending(static game => game.setPriority)];
        _oldAspect = AspectRatio;
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        World.View.Changed += OnViewChanged;
    }

    protected override void OnDisable()
    {
        LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;
        World.View.Changed -= OnViewChanged;
        DisableBannerAd();
    }

    private static void OpenRemoveAdInfo()
    {
        if (StackManager.instance.PeekScreenName() != RemoveAdsWindow)
            StackManager.instance.SpawnUIScreen(RemoveAdsWindow);
    }

    private void OpenClickedBannerURL()
    {
        if (StoreEdition.IsWindowsStore)
            StoreLink.OpenProduct(currentDisplayedBannerAd?.windowsUrl);
        else
            StoreLink.Open(currentDisplayedBannerAd?.AndroidUrl);
    }

    /// <summary>The next game that has a picture of that shape, or else the last one tried.</summary>
    private BannerAdDetails? SelectGameFromList(BannerAdType adType)
    {
        BannerAdDetails? game = null;
        for (int tried = 0; tried < _rotation.Count && game?.PictureFor(adType) is null; tried++)
            game = _rotation[_next++ % _rotation.Count];
        return game;
    }

    private void ChangeBannerAd()
    {
        var game = currentDisplayedBannerAd = SelectGameFromList(currentAdType)!;
        var picture = BannerAdsObjectDummy.Picture = game.PictureFor(currentAdType);
        btnPlay.Object.ScaleTo(0, ShrinkSeconds).OnEnd(() => btnPlay.OnButtonPositionChange(game, currentAdType));
        BannerAdsObjectDummy.Object.FadeTo(1, FadeSeconds).Ease(Ease.Linear).OnEnd(() =>
        {
            ShowPicture(picture);
            btnPlay.Object.ScaleTo(1, GrowSeconds).After(GrowDelay).Ease(Ease.OutBack);
        });
    }

    private void ShowPicture(Picture? picture)
    {
        (BannerAdsObject.Picture, BannerAdsObjectDummy.Color) = (picture, Tint.Clear);
        if (picture is not null)
            AdViewPanel.Object.Rect!.Size = picture.Size / PixelsPerUnit + new Vector2(0, RemoveAdsHeight);
    }

    private void OnViewChanged()
    {
        if (AspectRatio == _oldAspect)
            return;
        _oldAspect = AspectRatio;
        CheckRatio(WidestAfterResize);
    }

    private void CheckRatio(float widest)
    {
        if (AspectRatio <= DisableBannerAdAspect || AspectRatio >= widest)
            TemporaryDisableAds();
        else if (StackManager.instance.PeekScreenName() != "ErasureNotice" && !FullScreenAd.IsShowing)
            MainContent.LocalScale = Vector3.One;
    }

    /// <summary>The captions have a table of their own, whose first language is the fallback.</summary>
    private void OnLocaleChanged(Locale? locale)
    {
        var rows = World.Content.Files.ReadText("HouseAds/OwnBannerTexts")!.Split('\n').Skip(1).Select(static line => line.TrimEnd('\r').Split(',')).ToList();
        string[] row = rows.Find(row => row[0].Equals(locale?.languageLocale, StringComparison.OrdinalIgnoreCase)) ?? rows[0];
        (btnPlay.Caption.Text, RemoveAdsText.Text) = (row[1], row[2]);
    }
}
