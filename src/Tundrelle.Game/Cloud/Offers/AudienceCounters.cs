namespace Tundrelle.Game.Cloud.Offers;

/// <summary>The counters in the rows of offers and theme sales, and which of them a visit raises.</summary>
internal static class AudienceCounters
{
    public const string AffectedUsers = "TotalAffectedUsers";
    public const string TotalSalePurchases = "TotalSalePurchases";
    public const string CountDownButtonClick = "CountDownButtonClick";

    private const string PopupViewed = "PopupViewed";
    private const string PopupClicked = "PopupClicked";
    private const string SaleButtonClicked = "SaleButtonClicked";
    private const string ShopVisit = "ShopVisit";

    private static readonly string[] s_platforms = ["Amazon", "Google", "Ios", "Samsung", "Facebook"];
    private static readonly string[] s_offerPlaces = ["Shop", "LFBanner", "Popup"];

    public static string[] OfThemeSale { get; } =
        [PopupViewed, SaleButtonClicked, .. ThemeSalePurchases("Popup"), .. ThemeSalePurchases("Button"), .. s_platforms];

    public static string[] OfPlayerOffer { get; } =
        [PopupViewed, PopupClicked, TotalSalePurchases, CountDownButtonClick, ShopVisit, .. s_offerPlaces.SelectMany(BothKinds)];

    public static string[] OfOffer { get; } =
        [PopupViewed, PopupClicked, .. s_offerPlaces.SelectMany(BothKinds), .. s_offerPlaces.Select(TotalFrom), .. s_platforms];

    public static string[] ForThemeSale(PurchaseType type, bool isFromPopup)
    {
        var (visit, place) = isFromPopup ? (PopupViewed, "Popup") : (SaleButtonClicked, "Button");
        return type == PurchaseType.None ? [visit] : [visit, BuyersFrom(place), Purchased(type, place)];
    }

    public static string[] ForPlayerOffer(PurchaseType type, OfferPurchasedFrom screen, bool isPopupClicked)
    {
        string[] visit = screen == OfferPurchasedFrom.ShopScreen ? [ShopVisit] : Views(screen, isPopupClicked);
        return type != PurchaseType.None && PlaceOf(screen) is { } place ? [.. visit, Purchased(type, place), TotalSalePurchases] : visit;
    }

    public static string[] ForOffer(PurchaseType type, OfferPurchasedFrom screen, bool isPopupClicked, string platform)
    {
        string[] visit = Views(screen, isPopupClicked);
        return type != PurchaseType.None && PlaceOf(screen) is { } place ? [.. visit, Purchased(type, place), TotalFrom(place), .. ForPlatform(platform)] : visit;
    }

    /// <summary>The platform is a setting; one without a counter of its own is not counted.</summary>
    public static string[] ForPlatform(string platform) => s_platforms.Contains(platform) ? [platform] : [];

    private static string[] Views(OfferPurchasedFrom screen, bool isPopupClicked)
        => screen != OfferPurchasedFrom.OfferPopup ? [] : isPopupClicked ? [PopupViewed, PopupClicked] : [PopupViewed];

    private static string? PlaceOf(OfferPurchasedFrom screen) => screen switch
    {
        OfferPurchasedFrom.OfferPopup => "Popup",
        OfferPurchasedFrom.LevelFailBanner => "LFBanner",
        OfferPurchasedFrom.ShopScreen => "Shop",
        _ => null,
    };

    private static string Purchased(PurchaseType type, string place) => $"{(type == PurchaseType.Coins ? "Coins" : "Bundles")}PurchasedFrom{place}";

    private static string TotalFrom(string place) => $"TotalPurchaseFrom{place}";

    private static string BuyersFrom(string place) => $"PurchasedUsersFrom{place}";

    private static string[] BothKinds(string place) => [Purchased(PurchaseType.Coins, place), Purchased(PurchaseType.Bundle, place)];

    private static string[] ThemeSalePurchases(string place) => [BuyersFrom(place), .. BothKinds(place)];
}
