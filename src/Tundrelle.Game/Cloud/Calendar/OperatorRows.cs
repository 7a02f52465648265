using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Calendar;

/// <summary>Writes the calendar's rows into tables. Rows that exist keep their counters, and ended runs stay for unclaimed prizes.</summary>
public static class OperatorRows
{
    /// <summary>Writes the missing rows without dates.</summary>
    /// <returns>How many were missing.</returns>
    /// <exception cref="CloudException" />
    public static int FillStanding(ITables tables, OperatorCalendar calendar)
        => calendar.Standing.Sum(rows => PutMissing(tables, rows.Key, rows));

    /// <summary>Writes the missing runs of a span of time.</summary>
    /// <inheritdoc cref="FillStanding"/>
    /// <remarks>Removes the digest: write a new one afterwards.</remarks>
    public static int Schedule(ITables tables, OperatorCalendar calendar, DateTime from, DateTime until)
    {
        OperatorDigest.Remove(tables);
        return calendar.Series.Sum(series => PutMissing(tables, series.Table, series.RowsBetween(from, until)));
    }

    /// <summary>Stands in for the operator of one table. Rows that players only read follow the calendar when a new version changes it.</summary>
    internal static void KeepCurrent(ITables tables, Table table, OperatorCalendar calendar, DateTime now)
    {
        var rows = calendar.Standing[table].Concat(calendar.Series.Where(series => series.Table == table).SelectMany(series => series.RowsBetween(now, now)));
        bool followsCalendar = Schema.ReadOnly.Contains(table);
        tables.PutMany(table, [.. rows.Where(IsDue)]);

        bool IsDue(Row row)
            => tables.Get(table, table.KeyOf(row)) is { IsDone: true, Value: var stored } && (stored is null || (followsCalendar && !stored.Includes(row)));
    }

    private static int PutMissing(ITables tables, Table table, IEnumerable<Row> rows)
        => rows.Count(row => tables.Put(table, row, onlyIfAbsent: true).WasAccepted);
}
