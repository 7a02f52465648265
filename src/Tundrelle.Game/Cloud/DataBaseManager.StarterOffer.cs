using System.Globalization;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Cloud;

public sealed partial class DataBaseManager
{
    /// <summary>Records one showing of the starter offer. Nothing is kept for later while the player is offline.</summary>
    /// <param name="popupViewed">The number of the showing; a row with the same number is replaced.</param>
    public void InsertStarterOfferData(string offertype, int purchaseStatus, int popupViewed)
    {
        if (!IsOnline)
            return;
        var row = new Row
        {
            ["OfferType"] = offertype,
            ["Plateform"] = _profile!.PlatForm,
            ["SessionCount"] = SessionManager.instance.SessionCount,
            ["LastUnlockedLevel"] = UserProfile.lastUnlokedLevel,
            ["LastLevelRetry"] = _profile.GetLevelData(UserProfile.lastUnlokedLevel, "")?.LevelRetry ?? 0,
            ["PlayingDay"] = _profile.GetPlayingDay(),
            ["OfferPurchaseDate"] = World.Current.UtcNow.ToString("yyyy-MM-dd HH':'mm':'ss", CultureInfo.InvariantCulture),
            ["AppVersion"] = _profile.AppVersion,
            ["PurchaseStatus"] = purchaseStatus,
        };
        Ask(call => call.Tables.Put(Schema.StarterOffers, row.With(Schema.StarterOffers.Key(call.PlayerId, popupViewed))));
    }
}
