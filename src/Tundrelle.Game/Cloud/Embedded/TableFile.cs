using System.Text.Json;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Embedded;

/// <summary>The rows of one table in memory, in the order of their keys, and their file: a JSON array with one row a line.</summary>
internal sealed class TableFile
{
    private readonly SortedDictionary<(Value Hash, Value Range), Entry> _rows = [];
    private readonly IStore _store;
    private readonly Table _table;

    public TableFile(IStore store, Table table)
    {
        (_store, _table) = (store, table);
        if (store.Read(FileName) is not { } bytes)
            return;
        try
        {
            var json = new Utf8JsonReader(bytes);
            if (!json.Read() || json.TokenType != JsonTokenType.StartArray)
                throw new JsonException("A table is an array of rows.");
            var (rows, texts) = (new List<Row>(), new HashSet<string>());
            while (json.Read() && json.TokenType != JsonTokenType.EndArray)
            {
                using var row = JsonDocument.ParseValue(ref json);
                rows.Add(RowJson.Read(row.RootElement, texts));
            }
            json.Read(); // fails if anything follows
            foreach (var row in rows.Where(row => table.FaultOf(row) is null))
                Put(row);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            // The next save replaces the file, in one transaction with this copy, and the next sync brings back the player's progress.
            store.WriteTogether([new(DamagedName(table), new(bytes))]);
        }
    }

    public IEnumerable<Row> Rows => _rows.Values.Select(static entry => entry.Row);

    private string FileName => NameOf(_table);

    /// <summary>Where the table's file is kept when it cannot be read.</summary>
    public static string DamagedName(Table table) => NameOf(table) + ".damaged";

    public Row? Find(Row key) => _rows.GetValueOrDefault(_table.KeyValuesOf(key))?.Row;

    public void Put(Row row) => _rows[_table.KeyValuesOf(row)] = new(row);

    public void Remove(Row key) => _rows.Remove(_table.KeyValuesOf(key));

    /// <summary>The store makes the file's bytes when it writes them, off the world's thread.</summary>
    public void Save()
    {
        Entry[] entries = [.. _rows.Values];
        _store.WriteTogether([new(FileName, new(() => BytesOf(entries)))]);
    }

    private static string NameOf(Table table) => $"{EmbeddedBackEnd.Folder}/tables/{table.Name}.json";

    private static byte[] BytesOf(Entry[] entries)
    {
        using var file = new MemoryStream(entries.Sum(static entry => entry.Json.Length + 2) + 4);
        file.Write("["u8);
        foreach (var entry in entries)
        {
            file.Write(file.Length > 1 ? ",\n"u8 : "\n"u8);
            file.Write(entry.Json);
        }
        file.Write("\n]\n"u8);
        return file.Length == file.Capacity ? file.GetBuffer() : file.ToArray();
    }

    /// <summary>Keeps a row's text, so that saving a table of thousands of levels only copies bytes.</summary>
    private sealed class Entry(Row row)
    {
        public Row Row => row;

        public byte[] Json => field ??= RowJson.Write(row);
    }
}
