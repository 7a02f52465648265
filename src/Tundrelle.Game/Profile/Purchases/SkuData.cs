using Tundrelle.Game.Profile.Rewards;

namespace Tundrelle.Game.Profile.Purchases;

/// <summary>One product of the shop's catalogue.</summary>
/// <param name="sku">The store's product id.</param>
/// <param name="price">The price as it is displayed, with its currency.</param>
public sealed record SkuData(string sku, string price, IReadOnlyList<PurchaseRewards> purchaserewardsdata)
{
    /// <summary>The number by which sales pick their products.</summary>
    public int id { get; init; }

    /// <summary>The price in US dollars.</summary>
    public decimal baseprice { get; init; }

    public string currencycode { get; init; } = "USD";

    public bool isconsumable { get; init; } = true;

    /// <summary>The coins as stated on screens and in the cloud record.</summary>
    public int rewardtext { get; init; }

    /// <summary>Unique, because the cloud's purchase history knows a product only by this.</summary>
    public string inappdescription { get; init; } = "";

    /// <summary>Percent off.</summary>
    public int discount { get; init; }

    /// <summary>The price without the discount, as it is displayed.</summary>
    public string actualprice { get; init; } = "";

    public bool IsBundle => sku.Contains("bundle", StringComparison.Ordinal);

    /// <summary>The value of the first item of that type; 0 without one.</summary>
    public int ValueOf(string rewardtype) => purchaserewardsdata.FirstOrDefault(item => item.rewardtype == rewardtype)?.rewardvalue ?? 0;
}

/// <summary>One item of a product.</summary>
/// <param name="rewardtype">"coin", "AdRemove", "power-" and a power id, or "power-20" for hours of infinite lives.</param>
public sealed record PurchaseRewards(string? rewardtype, int rewardvalue)
{
    public const string Coin = "coin";
    public const string InfiniteLives = "power-20";
    public const string AdRemoval = "AdRemove";

    /// <summary>Null for an item that grants nothing of its own kind.</summary>
    public GameRewardType? Kind => rewardtype switch
    {
        Coin => GameRewardType.Coin,
        "power-1" => GameRewardType.PlusOne,
        "power-2" => GameRewardType.hammer,
        "power-4" => GameRewardType.FillTray,
        "power-6" => GameRewardType.PlusPower,
        "power-7" => GameRewardType.Rainbow,
        "power-8" => GameRewardType.BombPlus,
        "power-9" => GameRewardType.Rocket,
        "power-10" => GameRewardType.BombStripe,
        "power-11" => GameRewardType.CookieKid,
        InfiniteLives => GameRewardType.InfiniteLife,
        _ => null,
    };
}

/// <summary>The store's order behind a purchase.</summary>
/// <param name="IsPractice">No money was charged for it.</param>
public sealed record PaidOrder(string OrderId, bool IsPractice);
