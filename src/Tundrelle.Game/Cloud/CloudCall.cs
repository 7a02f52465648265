using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud;

/// <summary>What a piece of cloud work may use. It may run on another thread, so it must not touch the world.</summary>
public sealed record CloudCall(ITables Tables, IObjects Objects, string PlayerId)
{
    /// <summary>The key of the player's profile row.</summary>
    public Row ProfileKey => Schema.Profiles.Key(PlayerId);

    /// <summary>Adds 1 to a counter of a row. A missing row is refused, because adding would create a row with nothing else in it.</summary>
    public Answer<Row> Count(Table table, Row key, string counter)
        => Tables.Update(table, key, new() { Add = new() { [counter] = 1 } }, new Condition.Exists(table.Hash.Name));
}
