namespace Tundrelle.Game.Shop.Sales.Dated;

/// <summary>The kind of a dated sale. Its name is part of the window's name, of the product ids and of a preference.</summary>
public enum RunnungSale
{
    None,
    BlackFriday,
    CyberMonday,
    Spring,
    Ultimate,
    SingleDay,
    CountDown,
}

/// <summary>One run of a dated sale, in the device's local time. The end is excluded.</summary>
public sealed record WindowSaleHandler(int id, RunnungSale saleName, DateTime startDateSale, DateTime endDateSale)
{
    /// <summary>A sale with a weekday starts on the first such day from its date on. None runs into the next year.</summary>
    private static readonly (RunnungSale Kind, int Month, int Day, DayOfWeek? Weekday, int Days)[] s_yearly =
    [
        (RunnungSale.Spring, 3, 20, null, 4),
        (RunnungSale.Ultimate, 7, 15, null, 4),
        (RunnungSale.SingleDay, 11, 11, null, 1),
        (RunnungSale.BlackFriday, 11, 23, DayOfWeek.Friday, 3),
        (RunnungSale.CyberMonday, 11, 26, DayOfWeek.Monday, 1),
        (RunnungSale.CountDown, 12, 27, null, 4),
    ];

    /// <summary>The preference that counts the purchases of this run.</summary>
    public string PurchasesKey => $"{saleName}_InAppCount_{startDateSale.Year}";

    /// <summary>The start of the ids of its three products.</summary>
    public string ProductPrefix => InAppDataManager.IdOf(saleName.ToString().ToLowerInvariant());

    /// <summary>The six sales of a year, in order.</summary>
    public static IEnumerable<WindowSaleHandler> AllOf(int year) => s_yearly.Select((sale, index) =>
    {
        var start = new DateTime(year, sale.Month, sale.Day, 0, 0, 0, DateTimeKind.Local);
        if (sale.Weekday is { } weekday)
            start = start.AddDays((weekday - start.DayOfWeek + 7) % 7);
        return new WindowSaleHandler(index + 1, sale.Kind, start, start.AddDays(sale.Days));
    });
}
