using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Shop;

/// <summary>The window from which the coin shop was opened, and the way back to it.</summary>
/// <param name="Name">The opener's name in purchase reports.</param>
/// <param name="Source">Its name in the visit record.</param>
public sealed record ShopOpener(string Name, string Source)
{
    /// <summary>The purchase reason of every opener without one of its own.</summary>
    public const int OtherReason = 8;

    private static readonly string[] s_powerNames =
    [
        "Sugar Surge", "Scoop Power", "Swap Power", "Glacier Maker", "Rocket Power", "Plus Power",
        "Rainbow", "Bomb + Plus", "Rocket Pop", "Bomb + Stripe", "Cookie Breaker Power",
    ];

    /// <summary>The coin button of the map.</summary>
    public static ShopOpener Map { get; } = new("EpisodeScreen", "Episode");

    /// <summary>The life popup, which does not reopen.</summary>
    public static ShopOpener Life { get; } = new("LifeScreen", "Life") { LacksCoins = true, Reason = 9 };

    internal static ShopOpener None { get; } = new("", "");

    /// <summary>The visit counts as running short of coins, which the timed offer waits for.</summary>
    public bool LacksCoins { get; private init; }

    /// <summary>The purchase reason in reports.</summary>
    public int Reason { get; private init; } = OtherReason;

    /// <summary>Runs when the shop has closed.</summary>
    internal Action? Return { get; private init; }

    /// <summary>A booster on a level's start window, which stays open below the shop.</summary>
    public static ShopOpener Booster(int id) => new($"BoostScreen{id}", $"BoostScreen{id}");

    /// <param name="popup">"RescueScreen" or "RescueScreen-Ad": the one that has closed for the shop.</param>
    /// <param name="reopen">Opens "RescueScreen-Ad", whichever of the two has closed.</param>
    public static ShopOpener Rescue(string popup, Action reopen)
        => new(popup, popup) { LacksCoins = true, Reason = popup == "RescueScreen" ? 1 : OtherReason, Return = reopen };

    /// <summary>The extra-moves wheel.</summary>
    public static ShopOpener Spin(Action reopen) => new("SpinScreen", "SpinScreen") { Return = reopen };

    internal static ShopOpener Power(int id, Action reopen)
        => new($"powerPurchase{id}", s_powerNames[id - 1]) { LacksCoins = true, Reason = id <= PowerId.Bomb ? id + 1 : OtherReason, Return = reopen };
}
