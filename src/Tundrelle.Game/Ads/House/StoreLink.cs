using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House;

/// <summary>The link to a promoted game's store page. Ids come from downloaded lists, so they are only ever escaped query values.</summary>
public static class StoreLink
{
    /// <summary>Null without a link prefix or a package id.</summary>
    /// <param name="campaign">Adds the house ads' referrer with this campaign.</param>
    public static string? Of(string? packageId, string? campaign = null)
    {
        string? link = Join(HouseAdSettings.LinkPrefix, "id", packageId);
        // The referrer is a query inside the query, so its value is escaped twice.
        return link is null || campaign is null ? link : $"{link}&referrer={Uri.EscapeDataString($"utm_source=SA&utm_campaign={Uri.EscapeDataString(campaign)}")}";
    }

    /// <summary>The page in the Windows store; null without that store's link prefix or a product id.</summary>
    public static string? OfProduct(string? productId) => Join(HouseAdSettings.WindowsLinkPrefix, "ProductId", productId);

    /// <summary>Opens the page in the browser, or tells the player that there is none.</summary>
    /// <returns>Whether it was opened.</returns>
    public static bool Open(string? packageId, string? campaign = null) => OpenOrExplain(Of(packageId, campaign));

    /// <summary>Opens the page in the Windows store, or tells the player that there is none.</summary>
    public static bool OpenProduct(string? productId) => OpenOrExplain(OfProduct(productId));

    private static string? Join(Uri? prefix, string key, string? id) => prefix is null || string.IsNullOrWhiteSpace(id)
        ? null
        : $"{prefix.AbsoluteUri.TrimEnd('?')}{(prefix.Query.Length > 1 ? '&' : '?')}{key}={Uri.EscapeDataString(id)}";

    private static bool OpenOrExplain(string? link)
    {
        if (World.Current.Web.Open(link))
            return true;
        StackManager.instance.ShowMessage("txt_note", "txt_noStorePage");
        return false;
    }
}
