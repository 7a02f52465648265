namespace Tundrelle.Game.Cloud.Ports;

/// <summary>An update of one row: attributes to set, and numbers to add. A missing number counts as 0.</summary>
public sealed record Change
{
    public Row Set { get; init; } = new();

    public Row Add { get; init; } = new();
}

/// <summary>The rows with this hash key, and this range key if one is given, of a table or of its index.</summary>
/// <param name="After">Only rows with a higher range key than this, the last of the page before.</param>
/// <param name="Most">Only that many rows, the first ones.</param>
/// <param name="MayBeCut">If the rows are too long for one answer, the first ones will do. Without this the request fails.</param>
public sealed record Query(Value Hash, Value? Range = null, bool ByIndex = false, Value? After = null, int? Most = null, bool MayBeCut = false);

/// <summary>
/// The tables of <see cref="Schema"/>. Every call waits for its answer and may come from any thread; the game makes them through
/// <see cref="CloudLink"/> only.
/// </summary>
public interface ITables
{
    /// <summary>False while a request is known to fail.</summary>
    bool IsReachable { get; }

    /// <returns>Null for a missing row.</returns>
    Answer<Row?> Get(Table table, Row key);

    /// <summary>Writes a whole row in place of the one with its key.</summary>
    Answer<Done> Put(Table table, Row row, bool onlyIfAbsent = false);

    /// <summary>Writes any number of whole rows, not as one step. Of two with the same key the later one stays.</summary>
    Answer<Done> PutMany(Table table, IReadOnlyList<Row> rows);

    /// <summary>Tests and changes a row in one step. Creates a missing row, unless the condition forbids it.</summary>
    /// <returns>The row after the change.</returns>
    Answer<Row> Update(Table table, Row key, Change change, Condition? when = null);

    /// <summary>Deleting a missing row is not a failure.</summary>
    Answer<Done> Delete(Table table, Row key);

    /// <returns>By rising range key.</returns>
    Answer<IReadOnlyList<Row>> Query(Table table, Query query);

    /// <returns>The rows of all pages, in no particular order.</returns>
    Answer<IReadOnlyList<Row>> Scan(Table table, Condition? filter = null);
}
