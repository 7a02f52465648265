namespace Tundrelle.Game.Profile;

/// <summary>
/// The keys of the preferences that several classes read or write. A key that only one class uses is in that class. The texts
/// are in the players' files and must stay.
/// </summary>
public static class StoredKeys
{
    public const string AdVideoLoadCount = "AdVideoLoadCount";
    public const string AdVideoRequestCount = "AdVideoRequestCount";
    public const string AdVideoShownCount = "AdVideoShownCount";
    public const string AvatarId = "AvatarID";
    public const string BoostOpenPlayedCount = "BoostOpenPlayedCount";
    public const string BoostPowersUsed = "BoostPowersUsed";
    public const string Clicked = "Clicked";
    public const string CoinUsedCounter = "CoinUsedCounter";
    public const string CompletedGifts = "CompletedGifts";
    public const string CurrentCoinValue = "CurrentCoinValue";
    public const string CurrentLeagueStatus = "CurrentLeagueStatus";
    public const string CurrentVersionForVideoWSA = "currentVersionForVideoWSA";
    public const string DeleteRequestStatus = "delete_request_status";
    public const string DeleteRequestTimestamp = "delete_request_timestamp";
    public const string ExtraMoveVideoTooltipShowCount = "ExtraMoveVideoTooltipShowCount";
    public const string ExtraMoveVideoTooltipUsedCount = "ExtraMoveVideoTooltipUsedCount";
    public const string FacebookRef = "Facebook_Ref";
    public const string FacebookTargetUrl = "Facebook_TargetUrl";
    public const string FacebookUrl = "Facebook_Url";
    public const string FetchDeferredAppLinkData = "FetchDeferredAppLinkData";
    public const string FirstLaunchLevelPlay = "FirstLaunchLevelPlay";
    public const string GameComplete = "gameComplete";
    public const string GameOnTournamentUserRank = "GameOnTournamentUserRank";
    public const string GameUserName = "GameUserName";
    public const string Level1PlayedFirstTime = "Level1PlayedFirstTime";
    public const string LevelCompletedWithoutRewardedVideo = "LevelCompletedWithoutRewardedVideo";
    public const string LevelFailedWithComboPower = "LevelFailedWithComboPower";
    public const string LevelPurchaseCount = "LevelPurchaseCount";
    public const string LevelShopCount = "LevelShopCount";
    public const string LevelsPlayedCount = "LevelsPlayedCount";
    public const string LevelTournamentCompleted = "LevelTournamentCompleted";
    public const string LifeRefilledCoinUsed = "LifeRefilledCoinUsed";
    public const string LifeRefilledCount = "LifeRefilledCount";
    public const string LifeRefilledVideoUsed = "LifeRefilledVideoUsed";
    public const string LifeScreenShowCount = "LifeScreenShowCount";
    public const string LimitedOfferCapLimit = "LimitedOfferCapLimit";
    public const string MoreGamesLastSelectedTab = "MoreGames_LastSelectedTab";
    public const string MoreGamesOpen = "MoreGamesOpen";
    public const string NativeFlowLaunchedSession = "NativeFlowLaunchedSession";
    public const string NewSessionCount = "NewSessionCount";
    public const string NotEnoughConditionTriggered = "NotEnoughConditionTriggerd";
    public const string OfferFinishedFor = "offerFinishedFor";
    public const string OfferPopupCount = "OfferPopup_Count";
    public const string OfferShopOpenCount = "OfferShopOpenCount";
    public const string OfferShopPurchased = "OfferShopPurchased";
    public const string OverwriteUserImage = "OverwriteUserImage";
    public const string OverwriteUserName = "OverwriteUserName";
    public const string PersonalizeEnabled = "PersionalizeEnabled";
    public const string PowerShopOpenCount = "PowerShopOpenCount";
    public const string PowerShopTotalUsed = "PowerShopTotalUsed";
    public const string PurchaseStatus = "PurchaseStatus";
    public const string RateUsDone = "RateUsDone";

    /// <summary>Comes after a level's number.</summary>
    public const string ReducedMoves = "_ReducedMoves";

    public const string RescueCoinUsed = "RescueCoinUsed";
    public const string RescueFreeSpinUsed = "RescueFreeSpinUsed";
    public const string RescueShowCount = "RescueShowCount";
    public const string RescueSpinUsed = "RescueSpinUsed";
    public const string RescueTotalUsed = "RescueTotalUsed";
    public const string RescueVideoUsed = "RescueVideoUsed";
    public const string RevenueGeneratedPowerCount = "RevenueGeneratedPowerCount";
    public const string SessionCount = "SessionCount";
    public const string SessionWiseShowVideoLimitForVideoWSA = "sessionWiseShowVideoLimitForVideoWSA";
    public const string SessionWiseVideoDownloadLimitForVideoWSA = "sessionWiseVideoDownloadLimitForVideoWSA";
    public const string SetAvatarByUser = "setAvatarByUser";
    public const string ShopGameOpenCount = "ShopGameOpenCount";
    public const string ShopGameOpenPurchased = "ShopGameOpenPurchased";
    public const string ShopGameOpenVideoUsed = "ShopGameOpenVideoUsed";
    public const string ShopUserOpenCount = "ShopUserOpenCount";
    public const string ShopUserOpenPurchased = "ShopUserOpenPurchased";
    public const string ShopUserOpenVideoUsed = "ShopUserOpenVideoUsed";
    public const string SplLevelRetries = "spl_level_retries";
    public const string SpotAdDataUpdate = "SpotAdDataUpdate";
    public const string StarterShopOpenCount = "StarterShopOpenCount";
    public const string StarterShopPurchased = "StarterShopPurchased";
    public const string StoryStep1Completed = "StoryStep1Completed";
    public const string SuperSaleOpenCount = "SuperSaleOpenCount";
    public const string SuperSalePurchased = "SuperSalePurchased";
    public const string ThemeSaleCount = "ThemeSale_Count";
    public const string TotalCombosUsed = "TotalCombosUsed";
    public const string TotalCompletedLevelsForCombo = "TotalCompletedLevelsForCombo";
    public const string TotalCompletedLevelsForPowers = "TotalCompletedLevelsForPowers";
    public const string TotalPowersUsed = "TotalPowersUsed";
    public const string TrophyStatus = "TrophyStatus";
    public const string UnlockedEpisode = "unlockedEpisode";
    public const string UserEmailId = "UserEmailId";
    public const string UserUniqueId = "UserUniqueId";
}
