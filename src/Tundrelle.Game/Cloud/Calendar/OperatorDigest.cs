using System.IO.Compression;
using System.Text.Json;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Calendar;

/// <summary>
/// What a start has to know of the operator's runs, episodes and level updates, packed into one row of the constants table, which it
/// reads anyway. Without that row, or once it is too old, a device looks into the tables and the bucket itself.
/// </summary>
/// <param name="levelVersion">The highest number of a level update.</param>
/// <param name="rows">By table, the rows that may matter.</param>
public sealed class OperatorDigest(int levelVersion, IReadOnlyDictionary<string, List<Row>> rows)
{
    private const string Name = "Digest", Until = "Until", NewestLevels = "LevelVersion";

    /// <summary>A run that admits fewer players may be full, which only its own row tells.</summary>
    private const int UnreachedLimit = 100_000_000;

    private static readonly TimeSpan s_reach = TimeSpan.FromDays(40);

    public int LevelVersion => levelVersion;

    /// <returns>Null when there is none that can be used.</returns>
    public static OperatorDigest? Find(IEnumerable<Row> constants, DateTime now)
    {
        if (constants.FirstOrDefault(static row => row.Text("Name") == Name) is not { } found || !(ServerTime.Read(found.Text(Until)) > now))
            return null;
        try
        {
            using var text = new BrotliStream(new MemoryStream(Convert.FromBase64String(found.Text("Value"))), CompressionMode.Decompress);
            using var tables = JsonDocument.Parse(text);
            return new(found.Int(NewestLevels), tables.RootElement.EnumerateObject().ToDictionary(
                static table => table.Name, static table => table.Value.EnumerateArray().Select(RowJson.Read).ToList()));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>Writes the digest of what the tables and the bucket hold now.</summary>
    /// <exception cref="CloudException" />
    public static void Write(ITables tables, IObjects objects, DateTime now)
    {
        string until = ServerTime.Write(now + s_reach);
        var comes = new Condition.Compare("EndDate", Relation.Greater, ServerTime.Write(now)) & new Condition.Compare("StartDate", Relation.AtMost, until);
        var lists = Schema.Runs.Select(table => (Table: table, Rows: tables.Scan(table, comes).Value))
            .Where(static list => !list.Rows.Any(MayBeFull))
            .Append((Table: Schema.EpisodeAnnouncements, Rows: tables.Scan(Schema.EpisodeAnnouncements).Value));
        _ = tables.Put(Schema.Constants, new()
        {
            ["Name"] = Name,
            ["Value"] = Pack(lists),
            [Until] = until,
            [NewestLevels] = objects.List(Bucket.Levels, XmlVersionData.Prefix).Value.Max(static key => XmlVersionData.Read(key)?.version) ?? 0,
        }).Value;
    }

    /// <returns>Null when the table itself must be asked.</returns>
    public IReadOnlyList<Row>? RowsOf(Table table) => rows.GetValueOrDefault(table.Name);

    private static bool MayBeFull(Row run) => run["UserCount"] is not null && run.Int("UserLimit") < UnreachedLimit;

    private static string Pack(IEnumerable<(Table Table, IReadOnlyList<Row> Rows)> lists)
    {
        using var bytes = new MemoryStream();
        using (var packed = new BrotliStream(bytes, CompressionLevel.SmallestSize))
        using (var json = new Utf8JsonWriter(packed))
        {
            json.WriteStartObject();
            foreach (var (table, rows) in lists)
            {
                json.WriteStartArray(table.Name);
                foreach (var row in rows)
                    json.WriteRawValue(RowJson.Write(row));
                json.WriteEndArray();
            }
            json.WriteEndObject();
        }
        return Convert.ToBase64String(bytes.ToArray());
    }
}
