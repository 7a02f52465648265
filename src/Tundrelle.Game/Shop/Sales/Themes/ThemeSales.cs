using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Sales.Themes;

/// <summary>Decides when the sale of the seasonal theme opens its popup: twice in a run, until the player has bought five times.</summary>
public sealed class ThemeSales
{
    private const int TotalRequiredSalesCount = 5;
    private const int DefaultDisplayCount = 2;

    private static readonly string[] s_productWords = ["salecoins", "salebundle", "specialtheme"];

    public static bool IsOn => UserProfile.IsThemeInSeason && World.Current.Preferences.GetInt(PurchasesKey) < TotalRequiredSalesCount;

    /// <summary>How often this popup and the server offer's have appeared in this run.</summary>
    public int DisplaySessioncount { get; internal set; }

    /// <summary>False once the map has queued a server offer, which takes the sale's place there for the rest of the run.</summary>
    internal bool DisplayEpisodePopup { get; set; } = true;

    /// <summary>A level was won since the last entry of the map.</summary>
    internal bool IsFromLevelComplete { get; set; }

    private static string PurchasesKey => "ThemeSpecialSale_" + UserProfile.CurrentTheme;

    /// <summary>The cloud's constants may change it.</summary>
    private static int TotalDisplaySessionCount => World.Current.Preferences.GetInt(StoredKeys.ThemeSaleCount, DefaultDisplayCount);

    private bool IsPopupDue
        => IsOn && DisplaySessioncount < TotalDisplaySessionCount && UserProfile.lastUnlokedLevel >= FirebaseController.remoteConfig.theme_sale_popup_cap_level;

    public static void CountPurchase(SkuData product)
    {
        if (s_productWords.Any(word => product.sku.Contains(word, StringComparison.Ordinal)))
            World.Current.Preferences.AddInt(PurchasesKey);
    }

    /// <returns>Whether the popup was due.</returns>
    public bool ShowOverShop()
    {
        if (!IsPopupDue)
            return false;
        SalePopup("Shop Screen").run();
        return true;
    }

    /// <summary>A single showing in a run is kept for the shop.</summary>
    public void QueueOnMap()
    {
        string lastScreen = IsFromLevelComplete ? "LevelCompleteClose" : "EpisodeLaunch";
        IsFromLevelComplete = false;
        if (IsPopupDue && DisplayEpisodePopup && TotalDisplaySessionCount > 1)
            EpisodeScreenManager.AddDetailsInPopupList(SalePopup(lastScreen).OnlyIf(() => IsPopupDue));
    }

    private PopupQueue SalePopup(string lastScreen) => PopupQueue.Window("ThemeSale_nonPaying_1", PopupPriority.Sale, window =>
    {
        DisplaySessioncount++;
        window.Get<ThemeSale_Single>()!.lastScreen = lastScreen;
    });
}
