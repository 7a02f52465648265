using Tundrelle.Game.Board;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Shop.Payers;
using Tundrelle.Game.Shop.Powers;
using Tundrelle.Game.Shop.Results;
using Tundrelle.Game.Shop.ServerOffers;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop;

/// <summary>Connects the shop to a new game.</summary>
internal static class ShopFeature
{
    public static void AddTo(World world)
    {
        var cloud = DataBaseManager.instance;
        var payers = Paying_NonPayingMangaer.instance;
        UserProfile.Loaded += () =>
        {
            InAppDataManager.OnPurchaseCompleted += ShowUnansweredFailure;
            InAppDataManager.instance.CurrencyReported += GDPRController.instance.checkCountry;
            payers.GetHighestPurchasedSkuPrice(isPurchase: false);
            PurchaseHistory.ReadPurchaseDetails(shouldUpdateData: false);
        };
        UserProfile.OnPurchaseRecorded += () =>
        {
            payers.GetHighestPurchasedSkuPrice(isPurchase: true);
            PurchaseHistory.ReadPurchaseDetails(shouldUpdateData: true);
        };
        cloud.SyncCompleted += () =>
        {
            PurchaseHistory.ReadPurchaseDetails(shouldUpdateData: true);
            if (UserProfile.instance?.GetTotalInAppCount() > 0)
                cloud.GetCurrentUserInapp();
        };
        cloud.PurchaseHistoryLoaded += () => payers.GetHighestPurchasedSkuPrice(isPurchase: false);
        ServerOfferFeature.AddTo(world);
        world.Shared<LevelEvents>().PowerWanted += static id => PowerPopup.Open("PowerPurchase_Gameplay", id);
    }

    /// <summary>A selling window on top shows the failure itself; over the map and the booster screen nothing else would.</summary>
    private static void ShowUnansweredFailure(string productId, bool didSucceed)
    {
        var top = StackManager.instance.PeekScreen();
        if (!didSucceed && (top?.Name == "EpisodeScreen" || top?.Name.Contains("Boost", StringComparison.Ordinal) == true))
            PurchaseFail.Show();
    }
}
