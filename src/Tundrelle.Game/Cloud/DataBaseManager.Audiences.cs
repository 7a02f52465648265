using Tundrelle.Game.Cloud.Offers;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud;

/// <summary>The counters that all devices raise together: one row for each audience of a sale or an offer. Nothing retries a failure.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>The visits of a theme sale's audience are counted in a second row, which the operator provides.</summary>
    private const string ThemeSaleVisits = "_2017";

    /// <summary>Counts the device in an audience of theme sales, and then sets the preference of that name to 1.</summary>
    /// <param name="condition">The name of a <see cref="ThemeSaleConditions"/> value.</param>
    public void CheckThemeSaleConditionsTable(string condition) => JoinAudience(Schema.ThemeSaleConditions, condition, AudienceCounters.OfThemeSale);

    /// <summary>Counts a purchase by the audience under the player's platform.</summary>
    public void UpdateThemeSaleUserPlatform(string condition)
        => Count(Schema.ThemeSaleConditions, _ => Schema.ThemeSaleConditions.Key(condition), AudienceCounters.ForPlatform(PlatformName));

    /// <summary>Counts a visit to a theme sale, which opened either by itself or through its button.</summary>
    public void UpdateThemeSaleConditionalUsersData(string condition, PurchaseType type, bool isFromPopup)
        => Count(Schema.ThemeSaleConditions, _ => Schema.ThemeSaleConditions.Key(condition + ThemeSaleVisits), AudienceCounters.ForThemeSale(type, isFromPopup));

    /// <summary>Counts the device among those that got a server offer, and then sets the preference of that name to 1.</summary>
    public void CheckOfferConditionsTable(string condition) => JoinAudience(Schema.OfferTotals, condition, AudienceCounters.OfOffer);

    /// <summary>Counts a visit to a server offer in the row of all its players.</summary>
    public void UpdateAllUsersOfferTable(string offertitle, PurchaseType type, OfferPurchasedFrom screen, bool isPopupClicked)
        => Count(Schema.OfferTotals, _ => Schema.OfferTotals.Key(offertitle), AudienceCounters.ForOffer(type, screen, isPopupClicked, PlatformName));

    private string PlatformName => _profile?.PlatForm ?? "";

    /// <summary>One update both creates and raises the row, so two devices that come first at once are both counted.</summary>
    private void JoinAudience(Table table, string condition, string[] counters)
    {
        var change = new Change { Add = Row.Filled(counters, 0).With(new() { [AudienceCounters.AffectedUsers] = 1 }) };
        Ask(call => call.Tables.Update(table, table.Key(condition), change), answer =>
        {
            if (answer.IsDone)
                Preferences.SetInt(condition, 1);
        });
    }

    private void Count(Table table, Func<CloudCall, Row> key, string[] counters)
    {
        if (counters.Length > 0)
            Ask(call => call.Count(table, key(call), counters));
    }
}
