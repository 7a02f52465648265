using Tundrelle.Game.Cloud.Offers;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Shop.ServerOffers;

public sealed partial class OfferSchedule
{
    private const float StartDelay = 0.5f;

    /// <summary>Clocks may be corrected between two syncs, and those of two devices differ, at worst by a wrong time zone.</summary>
    private static readonly TimeSpan s_clockError = TimeSpan.FromDays(1);

    /// <summary>Rises with each load and each end of an offer, so that the answers to an earlier load are dropped.</summary>
    private int _load;
    private TimeSpan _offerHours;

    /// <summary>Ends the running phase: a countdown gives way to the offer, a running offer completes.</summary>
    public void ResetOfferData()
    {
        if (!Offer.isOfferCountDownStarted)
        {
            Complete();
            return;
        }
        Offer.CallOfferCountDownCompletedEvent();
        Later(StartDelay, SetOfferTimeWithDelay);
    }

    protected override void OnEnable() => TimerController.instance.Ended += ResetOfferData;

    protected override void OnDisable() => Only<TimerController>.Instance?.Ended -= ResetOfferData;

    /// <summary>Loads the definition, the player's row and the server's time, one after the other. A failure ends the chain.</summary>
    private void GetUserOfferData()
    {
        int load = ++_load;
        string date = DateForOfferTableRangeKey;
        isFetchingOfferData = true;
        Cloud.LoadOfferDefinition(UserOfferId, definition =>
        {
            if (definition is null)
            {
                // The operator may still add it, but it must not keep the player from the next offer.
                if (load == _load && OfferDates.IsBeyondCap(date))
                    Complete();
                return;
            }
            Cloud.LoadUserOfferData(date, item => WebServer.GetOfferTime(time =>
            {
                if (load == _load && time is { } now)
                    OnLoaded(definition, item, now);
            }));
        });
    }

    private void OnLoaded(DynamicOfferDetails definition, IndividualUserOfferData? item, DateTime now)
    {
        CancelCalls(nameof(SetOfferTimeWithDelay));
        Offer.Apply(definition);
        _offerHours = definition.Hours;

        // A purchase made during the load is not in the row yet.
        Offer.CurrentPurchaseCount = Math.Max(Offer.CurrentPurchaseCount, item?.TotalSalePurchases ?? 0);
        if (definition.Sku.Count == 0)
            Complete();
        else if (item?.OfferStartDate is null)
            Announce(now, definition.CountdownHours);
        else if (StoredTime.Read(item.OfferStartDate) is not { } start || start > now + definition.CountdownHours + s_clockError)
            Complete(); // no date, or one that was set while the clock was far ahead
        else if (start > now)
            StartCountdown(start - now);
        else
            Resume(start - now + _offerHours);
    }

    private void Announce(DateTime now, TimeSpan countdown)
    {
        int load = _load;
        string condition = OfferCondition;
        Cloud.SetOfferStartDate(DateForOfferTableRangeKey, UserOfferId, now + countdown, () =>
        {
            Cloud.CheckOfferConditionsTable(condition);
            Cloud.UpdateUserProfileData();
            if (load == _load)
                StartCountdown(countdown);
        });
    }

    private void StartCountdown(TimeSpan left)
    {
        if (Offer.isOfferAvailable)
            Offer.CallOfferCompletedEvent();
        if (SetOfferCountdown(left))
            Offer.CallOfferCountDownStartedEvent();
    }

    private void Resume(TimeSpan left)
    {
        Offer.CallOfferCountDownCompletedEvent();
        if (Offer.CurrentPurchaseCount >= OfferController.MaxOfferPurchaseCount)
            Complete();
        else if (SetOfferCountdown(left))
            Offer.CallOfferStartedEvent();
    }

    private void SetOfferTimeWithDelay()
    {
        if (SetOfferCountdown(_offerHours))
            Offer.CallOfferStartedEvent();
    }

    /// <summary>The time left comes from the server's clock, so a device whose clock is wrong still counts the right length.</summary>
    /// <returns>False when there is no time left: then the offer has completed.</returns>
    private bool SetOfferCountdown(TimeSpan left)
    {
        if (left > TimeSpan.Zero)
            TimerController.instance.StartTimer(Countdown.In(left));
        else
            Complete();
        return left > TimeSpan.Zero;
    }

    private void Complete()
    {
        EndOffer();
        Cloud.UpdateUserProfileData();
    }

    private void EndOffer()
    {
        if (!isFetchingOfferData)
            return;
        _load++;
        isFetchingOfferData = false;
        CancelCalls(nameof(SetOfferTimeWithDelay));
        TimerController.instance.StopTimer();
        Offer.CurrentPurchaseCount = 0;
        if (Offer.isOfferCountDownStarted)
            Offer.CallOfferCountDownCompletedEvent();
        Offer.CallOfferCompletedEvent();
    }
}
