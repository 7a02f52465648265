using Tundrelle.Game.Cloud.Offers;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Cloud;

/// <summary>The rows of the player's server offer. A callback comes only when its request succeeded.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>Loads an offer's definition; null when there is none.</summary>
    public void LoadOfferDefinition(int offerId, Action<DynamicOfferDetails?> then) => Ask(call => call.Tables.Get(Schema.Offers, Schema.Offers.Key(offerId)), row =>
    {
        if (row.IsDone)
            then(row.Value is { } definition ? new(definition) : null);
    });

    /// <summary>Loads the player's row of the offer of that day; null when there is none.</summary>
    public void LoadUserOfferData(string offerDate, Action<IndividualUserOfferData?> then) => Ask(call => call.Tables.Get(Schema.PlayerOffers, PlayerOffer(call, offerDate)), row =>
    {
        if (row.IsDone)
            then(row.Value is { } found ? new(found) : null);
    });

    /// <summary>Sets the start in the player's row. A missing row is created; the counters of an existing one stay.</summary>
    public void SetOfferStartDate(string offerDate, int offerId, DateTime start, Action then)
    {
        var change = new Change
        {
            Set = new() { [IndividualUserOfferData.StartAttribute] = ServerTime.Write(start), ["OfferId"] = offerId, ["OfferByModule"] = 1 },
            Add = Row.Filled(AudienceCounters.OfPlayerOffer, 0),
        };
        Ask(call => call.Tables.Update(Schema.PlayerOffers, PlayerOffer(call, offerDate), change), answer =>
        {
            if (answer.IsDone)
                then();
        });
    }

    /// <summary>Counts a visit to the offer in the player's row.</summary>
    public void UpdateIndividualOfferTable(string offerDate, PurchaseType type, OfferPurchasedFrom screen, bool isPopupClicked)
        => Count(Schema.PlayerOffers, call => PlayerOffer(call, offerDate), AudienceCounters.ForPlayerOffer(type, screen, isPopupClicked));

    /// <summary>Counts that the player opened the teaser.</summary>
    public void UpdateIndividualOfferCountdownClick(string offerDate)
        => Count(Schema.PlayerOffers, call => PlayerOffer(call, offerDate), [AudienceCounters.CountDownButtonClick]);

    /// <summary>Records a choice under today's date, unless the offer date has one and is within the cap. Then writes the profile row.</summary>
    public void UpdateConditionalOfferData(string offerDate, ConditionalOfferData choice)
    {
        var table = Schema.ConditionalOffers;
        Ask(call => call.Tables.Get(table, table.Key(call.PlayerId, offerDate)), found =>
        {
            if (found.IsDone)
                WebServer.GetOfferTime(time => Save(time is not null, found.Value));
        });

        void Save(bool hasServerAnswered, Row? found)
        {
            if (!hasServerAnswered)
                return;
            if (found is not null && !OfferDates.IsBeyondCap(offerDate))
            {
                UpdateUserProfileData();
                return;
            }
            string today = OfferDates.Today;
            var row = choice.ToRow().With(new() { ["AppVersion"] = _profile!.AppVersion, ["Platform"] = _profile.PlatForm });
            Ask(call => call.Tables.Put(table, row.With(table.Key(call.PlayerId, today))), answer =>
            {
                if (answer.IsDone)
                    UpdateUserProfileData();
            });
        }
    }

    private static Row PlayerOffer(CloudCall call, string offerDate) => Schema.PlayerOffers.Key(call.PlayerId, offerDate);
}
