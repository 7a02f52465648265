using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Embedded;

/// <summary>The back end that needs no set-up and no network: everything lies in the player's folder.</summary>
public static class EmbeddedBackEnd
{
    internal const string Name = "embedded", Folder = "cloud";

    private sealed class Shared
    {
        public EmbeddedTables? Unopened;
    }

    public static BackEnd Open(World world, Chance chance)
    {
        var shared = world.Shared<Shared>();
        var tables = shared.Unopened ?? NewTables(world);
        shared.Unopened = null;
        return new(Name, tables, new EmbeddedObjects(world.Store), new EmbeddedIdentity(chance), IsRemote: false);
    }

    /// <summary>Reads a table in the background for the world's next <see cref="Open"/>.</summary>
    internal static void ReadAhead(World world, Table table) => (world.Shared<Shared>().Unopened ??= NewTables(world)).ReadAhead(table);

    /// <summary>Carries out one request at a time on a store, and turns the store's exceptions into answers.</summary>
    internal static Answer<T> Guard<T>(IStore store, string? fault, Func<Answer<T>> request)
    {
        if (fault is not null)
            return Answer<T>.Failed(fault);
        try
        {
            lock (store)
                return request();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return Answer<T>.Failed(error.Message);
        }
    }

    /// <summary>There is no operator, so the rows of the shipped calendar are written when their table is used.</summary>
    private static EmbeddedTables NewTables(World world) => new(world.Store, (tables, table) =>
    {
        if (OperatorCalendar.Of(world.Content) is { } calendar)
            OperatorRows.KeepCurrent(tables, table, calendar, world.UtcNow);
    });
}
