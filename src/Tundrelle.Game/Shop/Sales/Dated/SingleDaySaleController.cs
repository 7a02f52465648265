using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Shop.Payers;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales.Dated;

/// <summary>Runs the dated sale of the day, until its end or the player's fifth purchase in it.</summary>
public sealed class SingleDaySaleController : Singleton<SingleDaySaleController>
{
    private const int SaleMaxInAppCount = 5;
    private const int FirstLevel = 6;

    /// <summary>A player who has paid this much for one product sees the dearest bundle.</summary>
    private const decimal HighAmount = 9.99m;

    private WindowSaleHandler? _running;
    private Countdown _byClock;

    /// <summary>The end in <see cref="World.RealTime"/>, so that a clock that is set back does not lengthen the sale.</summary>
    private double _latestEnd;

    private bool _isDueAfterLevel;
    private bool _isPopupDue;

    public bool isSingleDaySaleAvailable => _running is not null;

    public RunnungSale runnungSale => _running?.saleName ?? RunnungSale.None;

    /// <summary>In whole seconds.</summary>
    public TimeSpan OfferRemainingTime => TimeSpan.FromSeconds(Math.Clamp(Math.Ceiling(_latestEnd - World.RealTime), 0, _byClock.Shown.TotalSeconds));

    /// <summary>Starts the sale whose window is open now. Below level 6 only a win does that.</summary>
    public void CheckforSingleDaySale(bool isFromLevelComplete)
    {
        if (isSingleDaySaleAvailable || (!isFromLevelComplete && UserProfile.lastUnlokedLevel < FirstLevel))
            return;
        if (OpenWindow() is { } window && World.Preferences.GetInt(window.PurchasesKey) < SaleMaxInAppCount)
            Begin(window);
    }

    /// <summary>Looks for a sale after a won level, and once in a run asks for its popup on the map.</summary>
    /// <returns>Whether it asked.</returns>
    public bool AnnounceAfterWin()
    {
        CheckforSingleDaySale(isFromLevelComplete: true);
        if (!isSingleDaySaleAvailable || _isDueAfterLevel)
            return false;
        _isDueAfterLevel = _isPopupDue = true;
        return true;
    }

    public void QueueOnMap()
    {
        if (!isSingleDaySaleAvailable || !_isPopupDue)
            return;
        _isPopupDue = false;
        EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window(getCurrentSaleScreenName(), PopupPriority.Sale).OnlyIf(() => isSingleDaySaleAvailable));
    }

    public void ShowSingleDaySale()
    {
        _isPopupDue = false;
        if (isSingleDaySaleAvailable)
            StackManager.instance.SpawnUIScreen(getCurrentSaleScreenName());
    }

    public string getCurrentSaleScreenName() => isSingleDaySaleAvailable ? $"{runnungSale}_SaleScreen" : "";

    /// <summary>The bundle for this player, by the highest price that they have paid; null without a sale.</summary>
    public SkuData? GetOfferToDisplay()
    {
        string pricePoint = Paying_NonPayingMangaer.instance.HighestPayAmount switch { 0 => "np1", < HighAmount => "p2", _ => "p1" };
        return _running is null ? null : InAppDataManager.instance.GetSkuDataForKey(_running.ProductPrefix + pricePoint);
    }

    /// <summary>Counts a product of today's sale, even one whose order arrives at the start, before the sale was looked for.</summary>
    public void UpdateInappCountAfterPurchase(SkuData product)
    {
        if ((_running ?? OpenWindow()) is { } window && product.sku.StartsWith(window.ProductPrefix, StringComparison.Ordinal)
            && World.Preferences.AddInt(window.PurchasesKey) >= SaleMaxInAppCount)
        {
            StopSingleDaySale();
        }
    }

    internal void Begin(WindowSaleHandler window)
    {
        _running = window;
        _byClock = new(window.endDateSale.ToUniversalTime());
        _latestEnd = World.RealTime + _byClock.Left.TotalSeconds;
        Start(nameof(CalculateTimer), CalculateTimer());
    }

    private static WindowSaleHandler? OpenWindow()
    {
        var now = StoredTime.LocalNow;
        return WindowSaleHandler.AllOf(now.Year).FirstOrDefault(window => window.startDateSale <= now && now < window.endDateSale);
    }

    private IEnumerator<Wait> CalculateTimer()
    {
        yield return Wait.Until(() => OfferRemainingTime == TimeSpan.Zero);
        _running = null;
    }

    private void StopSingleDaySale()
    {
        Stop(nameof(CalculateTimer));
        _running = null;
    }
}
