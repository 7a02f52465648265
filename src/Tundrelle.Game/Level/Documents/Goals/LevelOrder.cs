namespace Tundrelle.Game.Level.Documents;

/// <summary>One thing that a level asks the player to collect.</summary>
/// <param name="Kind">One of <see cref="OrderKind"/>.</param>
/// <param name="Count">How many; 0 for kinds that the game counts on the board itself.</param>
/// <param name="Percent">The chance of a colour; <see cref="WeightedId.Unset"/> when the level gives none.</param>
public sealed record LevelOrder(int Kind, int Count, int Percent = WeightedId.Unset)
{
    internal static IReadOnlyList<LevelOrder> ReadAll(LevelSource orders)
    {
        var kinds = orders.RequiredNumbers("No", 0, OrderKind.Last);
        var counts = orders.Partner("No", kinds.Count, "Counts", orders.RequiredNumbers("Counts", 0));
        var percents = orders.Numbers("Prob");
        return
        [
            .. kinds.Select((kind, i) => new LevelOrder(kind, counts[i], i < percents.Count ? percents[i] : WeightedId.Unset)),
        ];
    }

    internal static void WriteAll(LevelTarget target, IReadOnlyList<LevelOrder> orders)
    {
        target.List("No", orders.Select(order => order.Kind));
        target.List("Counts", orders.Select(order => order.Count));
        int withPercent = 1 + orders.ToList().FindLastIndex(order => OrderKind.IsColor(order.Kind) || order.Percent != WeightedId.Unset);
        target.List("Prob", orders.Take(withPercent).Select(order => order.Percent));
    }
}
