namespace Tundrelle.Game.Profile.Purchases;

/// <summary>One product of the shop's catalogue.</summary>
/// <param name="sku">The store's product id.</param>
/// <param name="price">The price as it is displayed, with its currency.</param>
public sealed record SkuData(string sku, string price, IReadOnlyList<PurchaseRewards> purchaserewardsdata);

/// <summary>One item of a product.</summary>
/// <param name="rewardtype">"coin", "AdRemove", "power-" and a power id, or "power-20" for hours of infinite lives.</param>
public sealed record PurchaseRewards(string? rewardtype, int rewardvalue);
