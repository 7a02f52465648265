using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud;

/// <summary>Finds the rows that belong to the device's player, in every table.</summary>
internal static class PlayerRows
{
    /// <summary>Each query that finds rows of these players. The erasure requests come last: they tell the operator what is left to do.</summary>
    public static IEnumerable<(Table Table, Query Query)> Queries(string[] playerIds) =>
        from table in Schema.OfPlayers.OrderBy(static table => table == Schema.ErasureRequests)
        from id in playerIds
        select (table, new Query(id, ByIndex: table == Schema.EmailAccounts));

    /// <summary>Erases the player from the embedded tables, whichever back end is in use. The world must have ended.</summary>
    public static void EraseEmbedded(World world)
    {
        var tables = new EmbeddedTables(world.Store);
        foreach (var (table, query) in Queries(CloudLink.IdsOfPlayer(world.Preferences, EmbeddedBackEnd.Name)))
        {
            if (tables.Query(table, query) is not { IsDone: true } rows || !rows.Value.All(row => tables.Delete(table, table.KeyOf(row)).IsDone))
                world.Log.Error($"the player's rows of {table.Name} could not be erased");
        }
        foreach (var table in Schema.OfPlayers)
            world.Store.Delete(TableFile.DamagedName(table));
    }
}
