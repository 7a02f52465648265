using System.IO.Compression;
using System.Text.Json;
using Tundrelle.Engine.Outside;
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

    /// <summary>Base64 characters that fit into a row, which may have 400 KB.</summary>
    private const int LongestValue = 390_000;

    /// <summary>Bytes that a value may unpack to. A small one could otherwise take gigabytes.</summary>
    private const int LongestText = 16 << 20;

    /// <summary>How long a digest holds if no later run is known.</summary>
    private static readonly TimeSpan s_leastReach = TimeSpan.FromDays(40);

    public int LevelVersion => levelVersion;

    /// <returns>Null when there is none that can be used.</returns>
    public static OperatorDigest? Find(IEnumerable<Row> constants, DateTime now)
    {
        if (constants.FirstOrDefault(static row => row.Text("Name") == Name) is not { } found || !(ServerTime.Read(found.Text(Until)) > now))
            return null;
        try
        {
            using var text = new BrotliStream(new MemoryStream(Convert.FromBase64String(found.Text("Value"))), CompressionMode.Decompress);
            if (Answers.Read(text, LongestText, CancellationToken.None).GetAwaiter().GetResult() is not { } bytes)
                return null;
            using var tables = JsonDocument.Parse(bytes, new() { AllowDuplicateProperties = false });
            return new(found.Int(NewestLevels), tables.RootElement.EnumerateObject().ToDictionary(
                static table => table.Name, static table => table.Value.EnumerateArray().Select(RowJson.Read).ToList()));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException or JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>Makes devices look into the tables until the next <see cref="Write"/>. A digest would hide new rows from them.</summary>
    /// <exception cref="CloudException" />
    public static void Remove(ITables tables) => _ = tables.Delete(Schema.Constants, Schema.Constants.Key(Name)).Value;

    /// <summary>Writes the digest of what the tables and the bucket hold now. It holds until the last known run starts.</summary>
    /// <returns>That time, and how many players the smallest of the current and coming runs admits.</returns>
    /// <exception cref="CloudException" />
    public static (DateTime Until, int LeastPlayers) Write(ITables tables, IObjects objects, DateTime now)
    {
        var isNotOver = new Condition.Compare("EndDate", Relation.Greater, ServerTime.Write(now));
        var runs = Schema.Runs.Select(table => (Table: table, Rows: tables.Scan(table, isNotOver).Value)).ToList();
        var until = runs.SelectMany(static list => list.Rows).Max(static run => ServerTime.Read(run.Text("StartDate"))) is { } last && last > now + s_leastReach
            ? last
            : now + s_leastReach;
        var lists = runs.Where(static list => LeastPlayers(list.Rows) >= UnreachedLimit)
            .Append((Table: Schema.EpisodeAnnouncements, Rows: tables.Scan(Schema.EpisodeAnnouncements).Value))
            .OrderBy(static list => Pack([list]).Length).ToList();
        string value;
        while ((value = Pack(lists)).Length > LongestValue)
            lists.RemoveAt(lists.Count - 1);
        _ = tables.Put(Schema.Constants, new()
        {
            ["Name"] = Name,
            ["Value"] = value,
            [Until] = ServerTime.Write(until),
            [NewestLevels] = objects.List(Bucket.Levels, XmlVersionData.Prefix).Value.Max(static key => XmlVersionData.Read(key)?.version) ?? 0,
        }).Value;
        return (until, runs.Min(static list => LeastPlayers(list.Rows)));
    }

    /// <returns>Null when the table itself must be asked.</returns>
    public IReadOnlyList<Row>? RowsOf(Table table) => rows.GetValueOrDefault(table.Name);

    /// <summary>How many players the smallest run admits. Runs without "UserCount" are never full.</summary>
    private static int LeastPlayers(IEnumerable<Row> runs)
        => runs.Where(static run => run["UserCount"] is not null).Select(static run => run.Int("UserLimit")).DefaultIfEmpty(int.MaxValue).Min();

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
