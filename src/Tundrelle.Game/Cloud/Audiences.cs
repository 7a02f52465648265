namespace Tundrelle.Game.Cloud;

/// <summary>What a visit to a sale or an offer ended with.</summary>
public enum PurchaseType
{
    None = 0,
    Coins = 1,
    Bundle = 2,
}

/// <summary>Where the server offer was shown.</summary>
public enum OfferPurchasedFrom
{
    OfferPopup = 1,
    LevelCompleteBanner = 2,
    LevelFailBanner = 3,
    ShopScreen = 4,
}

/// <summary>The audiences of theme sales. The names are the keys of their rows.</summary>
public enum ThemeSaleConditions
{
    Non_Paying = 1,
    Paying_4_99 = 2,
    Paying_9_99 = 3,
    Paying_19_99 = 4,
    Paying_49_99 = 5,
    Paying_79_99 = 6,
}
