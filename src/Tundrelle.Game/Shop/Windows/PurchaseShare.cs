using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>Two counter preferences of a window, and the user property that reports its purchases as a percentage of its openings.</summary>
public sealed record PurchaseShare(UserProperty Property, string Purchases, string Openings)
{
    public void CountOpening() => UserProfile.CountAndReportShare(Property, Purchases, Openings);

    public void CountPurchase()
    {
        World.Current.Preferences.AddInt(Purchases);
        UserProfile.ReportShare(Property, Purchases, Openings);
    }
}
