using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Embedded;

/// <summary>Tables in memory, each kept in one JSON file among the player's files.</summary>
/// <param name="prepare">Runs before every request with the table that it is about; it may write to the tables.</param>
public sealed class EmbeddedTables(IStore store, Action<ITables, Table>? prepare = null) : ITables
{
    private readonly Dictionary<Table, TableFile> _files = [];
    private readonly Dictionary<Table, Task<TableFile>> _readAhead = [];
    private bool _isPreparing;

    public bool IsReachable => true;

    /// <summary>Reads a table in the background, ahead of its first request.</summary>
    public void ReadAhead(Table table)
    {
        if (!_files.ContainsKey(table))
            _readAhead[table] = Task.Run(() => new TableFile(store, table));
    }

    public Answer<Row?> Get(Table table, Row key) => Use<Row?>(table, table.FaultOf(key), file => file.Find(key));

    public Answer<Done> Put(Table table, Row row, bool onlyIfAbsent = false)
        => Use(table, table.FaultOf(row), file => onlyIfAbsent && file.Find(row) is not null ? Answer<Done>.Refused : Write(file, [row]));

    public Answer<Done> PutMany(Table table, IReadOnlyList<Row> rows)
        => Use<Done>(table, table.FaultOf(rows), file => Write(file, rows));

    public Answer<Row> Update(Table table, Row key, Change change, Condition? when = null) => Use(table, table.FaultOf(key, change), file =>
    {
        var stored = file.Find(key);
        if (when?.HoldsFor(stored) == false)
            return Answer<Row>.Refused;
        var row = stored ?? key;
        if (change.Add.Attributes.Keys.FirstOrDefault(name => row[name] is { IsNumber: false }) is { } text)
            return Answer<Row>.Failed($"{table.Name}: '{text}' is no number");
        var sums = change.Add.Attributes.Select(add => KeyValuePair.Create(add.Key, (Value)((row[add.Key]?.Number ?? 0) + add.Value.Number)));
        var changed = row.With(change.Set).With(new(sums));
        Write(file, [changed]);
        return changed;
    });

    public Answer<Done> Delete(Table table, Row key) => Use<Done>(table, table.FaultOf(key), file =>
    {
        file.Remove(key);
        file.Save();
        return new Done();
    });

    public Answer<IReadOnlyList<Row>> Query(Table table, Query query) => Use(table, table.FaultOf(query), file =>
    {
        var found = file.Rows.Where(table.ConditionOf(query).HoldsFor);
        if (query.ByIndex && table.Index!.Range is { } range)
            found = found.Where(row => row[range.Name] is not null).OrderBy(row => row[range.Name]);
        return Answer<IReadOnlyList<Row>>.Of([.. found.Take(query.Most ?? int.MaxValue)]);
    });

    public Answer<IReadOnlyList<Row>> Scan(Table table, Condition? filter = null)
        => Use(table, null, file => Answer<IReadOnlyList<Row>>.Of([.. file.Rows.Where(row => filter?.HoldsFor(row) != false)]));

    private static Done Write(TableFile file, IReadOnlyList<Row> rows)
    {
        foreach (var row in rows)
            file.Put(row);
        if (rows.Count > 0)
            file.Save();
        return default;
    }

    private Answer<T> Use<T>(Table table, string? fault, Func<TableFile, Answer<T>> request)
        => EmbeddedBackEnd.Guard(store, fault, () =>
        {
            Prepare(table);
            if (!_files.TryGetValue(table, out var file))
                _files[table] = file = _readAhead.Remove(table, out var reading) ? reading.GetAwaiter().GetResult() : new(store, table);
            return request(file);
        });

    private void Prepare(Table table)
    {
        if (_isPreparing || prepare is null)
            return;
        _isPreparing = true;
        try
        {
            prepare(this, table);
        }
        finally
        {
            _isPreparing = false;
        }
    }
}
