using System.Text;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud;

/// <summary>What a piece of cloud work may use. It may run on another thread, so it must not touch the world.</summary>
public sealed record CloudCall(ITables Tables, IObjects Objects, string PlayerId)
{
    /// <summary>The key of the player's profile row.</summary>
    public Row ProfileKey => Schema.Profiles.Key(PlayerId);

    /// <returns>The UTF-8 text of an object without its byte order mark; null for a missing one.</returns>
    public Answer<string?> ReadText(Bucket bucket, string key)
        => Objects.Get(bucket, key).Value is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>Adds 1 to counters of a row. A missing row is refused, because adding would create a row with nothing else in it.</summary>
    public Answer<Row> Count(Table table, Row key, params string[] counters) => Count(table, key, null, counters);

    /// <param name="when">A further condition for the row.</param>
    public Answer<Row> Count(Table table, Row key, Condition? when, string[] counters)
    {
        Condition exists = new Condition.Exists(table.Hash.Name);
        return Tables.Update(table, key, new() { Add = Row.Filled(counters, 1) }, when is null ? exists : exists & when);
    }
}
