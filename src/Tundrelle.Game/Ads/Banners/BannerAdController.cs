using Tundrelle.Game.Ads.Network;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.Banners;

/// <summary>
/// Switches the banner on and off, window by window, and only while the view is upright. It stands in the view's footer, so
/// all windows are laid out above it.
/// </summary>
public sealed class BannerAdController : Singleton<BannerAdController>
{
    /// <summary>Seconds from the opening of a level or a tournament's booster screen until it asks for the banner.</summary>
    private const float OpeningDelay = 1;

    /// <summary>Height over width, above which a view is extra tall.</summary>
    private const float ExtraTall = 1.9f;

    private BannerAdSeparatorBG? _separator;
    private (bool IsWide, bool IsExtraTall) _shape;

    public bool isBannerAdLoaded => _separator is not null;

    private static AdMobController_Banner Unit => AdMobController_Banner.instance;

    private static bool IsExtraTall => World.Current.View.Size.Y > ExtraTall * World.Current.View.Size.X;

    /// <summary>All that the banner's rules ask about the view.</summary>
    private (bool IsWide, bool IsExtraTall) Shape => (World.View.IsLandscape, IsExtraTall);

    /// <summary>The network is ready.</summary>
    public void Init()
    {
        _shape = Shape;
        Unit.Downloaded += LoadBannerAd;
        StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdatedForBanner;
        InAppDataManager.instance.AdsRemoved += UnloadBannerAd;
        MapEvents.Current.Shown += () => Later(0, LoadBannerAd);
        LevelEvents.Current.Started += _ => Later(OpeningDelay, LoadBannerAd);
        World.View.Changed += OnViewChanged;
        OrientationDetector.OnAppPauseResumeHandle += isPaused =>
        {
            if (!isPaused && !AdClient.IsOnline)
                UnloadBannerAd();
        };
        Unit.Init();
    }

    /// <summary>Turns the banner on if one is held and the top window takes it, and off otherwise.</summary>
    public void LoadBannerAd()
    {
        if (World.View.IsLandscape || !Unit.isBannerAvaiable() || !isBanerAdForThisScreen(StackManager.instance.PeekScreenName()))
        {
            UnloadBannerAd();
        }
        else if (!isBannerAdLoaded)
        {
            _separator = BannerAdSeparatorBG.Open(Unit.Height);
            Unit.ShowBanner();
            World.View.FooterHeight = _separator.Height;
        }
    }

    public void UnloadBannerAd()
    {
        if (_separator is not { } separator)
            return;
        _separator = null;
        separator.Close();
        Unit.HideBanner();
        World.View.FooterHeight = 0;
    }

    public static bool isBanerAdForThisScreen(string Sname) => Sname switch
    {
        "ShopScreen_4" or "League_Upgrade" or "TournamentStartScreen" or "StarTournamentStartScreen" => false,
        CoinShop.WindowName or "ShopScreen_0" or "StartupScreen" or "MoreGamesMainMenu" or "DailyRewards" or "ErasureDataRequest"
            or "GDPR-Confirmation" or "GDPR_Personalized" or "GDPR_TermsPrivacy" or "GDPR_TermsPrivacyConformation"
            => IsExtraTall,
        EpisodeScreenManager.ScreenName => NowPlaying.IsRegular,
        nameof(LevelFail) => ShopEvents.Current.ServerOffer?.isOfferAvailable != true,
        _ => true,
    };

    /// <summary>Opening a window that allows the banner does not bring it back: the window below may have refused it.</summary>
    private void OnScreenStatusUpdatedForBanner(bool isSpawned, string screenName)
    {
        if (!isSpawned)
            LoadBannerAd();
        else if (!Unit.isBannerAvaiable() || !isBanerAdForThisScreen(screenName))
            UnloadBannerAd();
        else if (screenName is "LevelTournament_5_Boost" or "LevelTournament_10_Boost")
            Later(OpeningDelay, LoadBannerAd);
    }

    private void OnViewChanged()
    {
        if (_shape == Shape)
            return;
        _shape = Shape;
        Later(0, LoadBannerAd);
    }
}
