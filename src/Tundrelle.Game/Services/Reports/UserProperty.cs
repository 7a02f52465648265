namespace Tundrelle.Game.Services;

/// <summary>What analytics knows about the player. The names are reported.</summary>
public enum UserProperty
{
    EventPlayers = 0,
    CurrentLevel = 1,
    RescueUser = 2,
    AdWatcher = 3,
    last_episode_unlock = 4,
    user_pay_type = 5,
    Video_Watcher = 6,
    Adwatcher_AVG = 7,
    Levelcomplete = 8,
    Reward_Video_Watcher = 9,
    Rescue_Video_Watcher = 10,
    Banner_Ad_Clicker = 11,
    Interstitial_Ad_Clicker = 12,
    Ads_UserType = 13,
    GDPR_UserType = 14,
    ACC_ExtMoveVidTltipP = 15,
    ACC_RescueTotalUsedP = 16,
    ACC_RescueVideoP = 17,
    ACC_RescueCoinP = 18,
    ACC_RescueSpinP = 19,
    ACC_RescueFreeSpinP = 20,
    ACC_PowerPerLevelP = 21,
    ACC_BoostPowerP = 22,
    ACC_LifeRefillP = 23,
    ACC_LifeVideoP = 24,
    ACC_LifeCoinP = 25,
    ACC_ShopUserVideoP = 26,
    ACC_ShopUserPurchaseP = 27,
    ACC_ShopGameVideoP = 28,
    ACC_ShopGamePurchaseP = 29,
    ACC_OfferShopPurchaseP = 30,
    ACC_StarterShopPurchaseP = 31,
    ACC_SuperSalePurchaseP = 32,
    ACC_LevelsPlayedCount = 33,
    ACC_CoinUsedCount = 34,
    ACC_CurrentCoinValue = 35,
    ACC_ComboUsedCount = 36,
    ACC_ComboPerLevelP = 37,
    ACC_RevGenPowerCount = 39,
    ACC_AdVideoLoadP = 40,
    ACC_AdVideoShowCount = 41,
    ACC_PowerShopTotalUsedP = 42,
}

/// <summary>Fixed values of user properties. The names are reported.</summary>
public enum UserPropertyType
{
    Gift,
    Trophy,
    Level_5,
    Level_10,
    paying = 7,
    nonpaying = 8,
}
