using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales.Starter;

/// <summary>Decides when a player who has never bought anything sees the starter offer.</summary>
public sealed class StartupOfferController : Singleton<StartupOfferController>
{
    private const string ShowCount = "StartupOfferShowCount";
    private const int FirstLevel = 16;
    private const int LastEarlyLevel = 60;

    /// <summary>From this session on the offer is also made below <see cref="FirstLevel"/>.</summary>
    private const int RegularSession = 4;

    private const int FirstStretch = 101;
    private const int StretchLength = 40;
    private const int StretchDistance = 80;

    private readonly List<int> _offerLevels = [];

    public bool isStartupOfferAvailable { get; private set; }

    public bool doShowOnShopScreen { get; private set; }

    public bool doShowOnEpisodeScreen { get; private set; }

    /// <summary>A level has ended in this run.</summary>
    public bool doShowPopup { get; set; }

    public int GetOfferShowCount() => World.Preferences.GetInt(ShowCount);

    public void UpdateOfferShowCount() => World.Preferences.AddInt(ShowCount);

    /// <summary>Fixes the levels of the offer for this run. A later stretch counts only when the player is already past its first level.</summary>
    public void SetOfferLevels()
    {
        _offerLevels.Clear();
        _offerLevels.AddRange(Enumerable.Range(FirstLevel, LastEarlyLevel - FirstLevel + 1));
        for (int first = FirstStretch; first < UserProfile.lastUnlokedLevel; first += StretchDistance)
            _offerLevels.AddRange(Enumerable.Range(first, StretchLength));
        CheckforStartupOffer();
    }

    public void CheckforStartupOffer()
    {
        int level = UserProfile.lastUnlokedLevel;
        int session = SessionManager.instance.SessionCount;
        isStartupOfferAvailable = UserProfile.instance?.GetTotalInAppCount() == 0
            && (_offerLevels.Contains(level) || (session >= RegularSession && level <= LastEarlyLevel));
        doShowOnShopScreen |= isStartupOfferAvailable;
        doShowOnEpisodeScreen |= isStartupOfferAvailable && session % 2 == 0;
    }

    /// <returns>Whether the offer was due.</returns>
    public bool ShowOverShop()
    {
        if (!isStartupOfferAvailable || !doShowOnShopScreen)
            return false;
        doShowOnShopScreen = false;
        ShowStartupOffer(CoinShop.WindowName);
        return true;
    }

    public void ShowStartupOffer(string lastScreen)
    {
        InputController.instance.DisableInputForDelay(1);
        Later(0.5f, () =>
        {
            // The player may have bought something as soon as the shop opened.
            if (!isStartupOfferAvailable)
                return;
            UpdateOfferShowCount();
            StackManager.instance.SpawnUIScreen(StartupScreen.WindowName)!.Get<StartupScreen>()!.lastScreen = lastScreen;
        });
    }

    public void QueueOnMap()
    {
        if (!doShowPopup || !isStartupOfferAvailable || !doShowOnEpisodeScreen)
            return;
        doShowOnEpisodeScreen = false;
        var popup = PopupQueue.Window(StartupScreen.WindowName, PopupPriority.Sale,
            static window => window.Get<StartupScreen>()!.lastScreen = EpisodeScreenManager.ScreenName);
        EpisodeScreenManager.AddDetailsInPopupList(popup.OnlyIf(() => isStartupOfferAvailable));
    }
}
