using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>Two counter preferences of a window, and the user property that reports its purchases as a percentage of its openings.</summary>
public sealed record PurchaseShare(UserProperty Property, string Purchases, string Openings)
{
    /// <summary>Names the share in the testers' toast; without it there is none.</summary>
    public string? ToastLabel { get; init; }

    public void CountOpening()
    {
        UserProfile.CountAndReportShare(Property, Purchases, Openings);
        Toast(Openings);
    }

    public void CountPurchase()
    {
        World.Current.Preferences.AddInt(Purchases);
        Report();
        Toast(Purchases);
    }

    public void Report() => UserProfile.ReportShare(Property, Purchases, Openings);

    private void Toast(string counter)
    {
        if (ToastLabel is { } label)
            UserProfile.CallTestToast(counter, (label, Purchases, Openings));
    }
}
