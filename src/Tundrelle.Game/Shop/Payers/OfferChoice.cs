namespace Tundrelle.Game.Shop.Payers;

/// <summary>The server offer for a paying player, with the figures that led to it.</summary>
/// <param name="OfferId">-1 when the player is above every offer.</param>
/// <param name="Total">The number of purchases.</param>
/// <param name="Percentage">The share of the purchases that counts as recent; 0 when no share is taken.</param>
/// <param name="Recent">How many purchases that is.</param>
/// <param name="MaxInLast">The highest price was paid recently.</param>
/// <param name="Condition">The rule that applied, as the statistics name it.</param>
public sealed record OfferChoice(int OfferId, int Total, int Percentage, decimal MaxPrice, int Recent, bool MaxInLast, string Condition)
{
    private const decimal SmallPrice = 9.99m;
    private const decimal TopPrice = 99.99m;
    private const int NoOffer = -1;

    private static readonly (decimal Price, int OfferId)[] s_ladder =
        [(1.99m, 13), (4.99m, 14), (9.99m, 15), (14.99m, 11), (24.99m, 4), (34.99m, 5), (49.99m, 6), (74.99m, 7), (84.99m, 12)];

    /// <summary>The next step of the price ladder. The price of the highest offer stays as it is.</summary>
    public static decimal GetNextHigherIAP(decimal lastIAP)
        => lastIAP == s_ladder[^1].Price ? lastIAP : s_ladder.Select(static step => step.Price).FirstOrDefault(price => price > lastIAP, TopPrice);

    public static int GetOfferIdFromPrice(decimal price) => s_ladder.FirstOrDefault(step => price <= step.Price, (Price: TopPrice, OfferId: NoOffer)).OfferId;

    /// <summary>A player who paid their highest price recently is offered the next step, as is one with one or two small purchases.</summary>
    /// <param name="prices">The base prices of all purchases, oldest first.</param>
    public static OfferChoice? For(IReadOnlyList<decimal> prices)
    {
        if (prices.Count == 0)
            return null;
        decimal max = prices.Max();
        int total = prices.Count;
        if (total <= 2)
        {
            bool isLast = prices[^1] == max;
            return Choose(isLast || max <= SmallPrice, isLast, max <= SmallPrice ? "1-1" : isLast ? "1-2-1" : "1-2-2");
        }
        if (max <= SmallPrice)
        {
            bool isInLastTwo = prices.TakeLast(2).Contains(max);
            return Choose(isInLastTwo, isInLastTwo, isInLastTwo ? "2-1-1" : "2-1-2");
        }
        var (percentage, condition) = total switch { > 30 => (15, "2-2-1"), > 15 => (25, "2-2-2"), > 6 => (33, "2-2-3"), _ => (50, "2-2-4") };
        int recent = (int)Math.Round(percentage * total / 100m);
        bool isRecent = prices.TakeLast(recent).Contains(max);
        return Choose(isRecent, isRecent, isRecent ? condition : "2-2-5") with { Percentage = percentage, Recent = recent };

        OfferChoice Choose(bool stepsUp, bool maxInLast, string rule)
            => new(GetOfferIdFromPrice(stepsUp ? GetNextHigherIAP(max) : max), total, 0, max, total, maxInLast, rule);
    }
}
