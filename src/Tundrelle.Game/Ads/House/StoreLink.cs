using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House;

/// <summary>The link to a promoted game's store page. Ids come from downloaded lists, so they are only ever escaped query values.</summary>
public static class StoreLink
{
    /// <summary>Null without a link prefix or a package id.</summary>
    /// <param name="campaign">Adds the house ads' referrer with this campaign.</param>
    public static string? Of(string? packageId, string? campaign = null)
    {
        if (HouseAdSettings.LinkPrefix is not { } prefix || string.IsNullOrWhiteSpace(packageId))
            return null;
        string link = $"{prefix.AbsoluteUri.TrimEnd('?')}{(prefix.Query.Length > 1 ? '&' : '?')}id={Uri.EscapeDataString(packageId)}";
        // The referrer is a query inside the query, so its value is escaped twice.
        return campaign is null ? link : $"{link}&referrer={Uri.EscapeDataString($"utm_source=SA&utm_campaign={Uri.EscapeDataString(campaign)}")}";
    }

    /// <summary>Opens the page in the browser, or tells the player that there is none.</summary>
    /// <returns>Whether it was opened.</returns>
    public static bool Open(string? packageId, string? campaign = null)
    {
        if (World.Current.Web.Open(Of(packageId, campaign)))
            return true;
        StackManager.instance.ShowMessage("txt_note", "txt_noStorePage");
        return false;
    }
}
