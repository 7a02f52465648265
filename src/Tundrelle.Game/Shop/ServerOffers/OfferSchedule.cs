using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Offers;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Purchases;
using Tundrelle.Game.Shop.Payers;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>
/// Runs the player's server offer from its choice to its end. The device stores none of it: the profile row names the offer, and
/// each sync resumes it from the player's offer row and the server's time.
/// </summary>
public sealed partial class OfferSchedule : Singleton<OfferSchedule>
{
    /// <summary>Offer ids lie below this; the profile row keeps an ended offer as its id plus this.</summary>
    private const int Ended = 100;

    private const string IdAttribute = "UserOfferId";
    private const string DateAttribute = "UserOfferStartDate";

    private string _account = "";

    /// <summary>Below 1 for none.</summary>
    public int UserOfferId { get; private set; }

    /// <summary>The day of the last choice.</summary>
    public string DateForOfferTableRangeKey { get; private set; } = OfferDates.None;

    /// <summary>An offer has been assigned or resumed and has not completed. Stays set when loading fails, so the next sync tries again.</summary>
    public bool isFetchingOfferData { get; private set; }

    /// <summary>No offer runs and the last choice is long enough ago.</summary>
    public bool doCheckForOffer { get; private set; }

    private static DataBaseManager Cloud => DataBaseManager.instance;

    private static OfferController Offer => OfferController.instance;

    private bool HasOfferId => UserOfferId is > 0 and < Ended;

    /// <summary>The key of the row that counts all players of the offer.</summary>
    private string OfferCondition => $"Offer_{UserOfferId}_{Offer.OfferDynamoDBName}";

    /// <summary>Assigns an offer and starts its countdown.</summary>
    public void SetUserOfferId(int offerId)
    {
        UserOfferId = offerId;
        if (offerId < 1)
            return;
        DateForOfferTableRangeKey = OfferDates.Today;
        GetUserOfferData();
    }

    /// <summary>Counts a purchase, or with null a visit without one, for the player and for all players.</summary>
    public void RecordResult(SkuData? bought, OfferPurchasedFrom screen, bool isPopupClicked)
    {
        var type = bought is null ? PurchaseType.None : bought.IsBundle ? PurchaseType.Bundle : PurchaseType.Coins;
        Cloud.UpdateIndividualOfferTable(DateForOfferTableRangeKey, type, screen, isPopupClicked);
        Cloud.UpdateAllUsersOfferTable(OfferCondition, type, screen, isPopupClicked);
    }

    public void RecordTeaserClick() => Cloud.UpdateIndividualOfferCountdownClick(DateForOfferTableRangeKey);

    /// <summary>Chooses the next offer from the purchase history, if one is due.</summary>
    internal void CheckForOffer()
    {
        if (!doCheckForOffer || PurchaseHistory.CheckForOffer() is not { } choice)
            return;
        doCheckForOffer = false;
        SetUserOfferId(choice.OfferId);
        if (DateForOfferTableRangeKey == OfferDates.None)
            DateForOfferTableRangeKey = OfferDates.Today;
        Cloud.UpdateConditionalOfferData(
            DateForOfferTableRangeKey, new(choice.OfferId, choice.Total, choice.Percentage, choice.MaxPrice, choice.Recent, choice.MaxInLast, choice.Condition));
    }

    internal Row WriteProfile()
    {
        FollowAccount();
        return new() { [IdAttribute] = HasOfferId && !isFetchingOfferData ? UserOfferId + Ended : UserOfferId, [DateAttribute] = DateForOfferTableRangeKey };
    }

    internal void MergeProfile(Row profile)
    {
        FollowAccount();
        var (id, date) = (profile.Int(IdAttribute), profile.Text(DateAttribute) is { Length: > 0 } stored ? stored : OfferDates.None);

        // Keeps a chosen offer that is not in the profile row yet.
        if (!isFetchingOfferData || OfferDates.Read(date) >= OfferDates.Read(DateForOfferTableRangeKey))
        {
            if (id != UserOfferId || date != DateForOfferTableRangeKey)
                EndOffer();
            (UserOfferId, DateForOfferTableRangeKey) = (id, date);
        }
        doCheckForOffer = !HasOfferId && OfferDates.IsBeyondCap(DateForOfferTableRangeKey);
        if (HasOfferId)
            GetUserOfferData();
    }

    /// <summary>Ends an offer that was chosen for another account.</summary>
    private void FollowAccount()
    {
        if (_account == UserProfile.uniqueId)
            return;
        EndOffer();
        (_account, UserOfferId, DateForOfferTableRangeKey, doCheckForOffer) = (UserProfile.uniqueId, 0, OfferDates.None, false);
    }
}
