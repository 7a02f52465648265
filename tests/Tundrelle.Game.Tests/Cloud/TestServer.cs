using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Tests.Cloud;

/// <summary>An embedded store that several worlds share, behind a connection that can go down, hang or lose answers.</summary>
internal sealed class TestServer : ITables, IObjects
{
    private readonly MemoryStore _store = new();
    private readonly Chance _ids = new(99);
    private int _requests;

    public TestServer() => (Tables, Objects) = (new EmbeddedTables(_store), new EmbeddedObjects(_store));

    /// <summary>The operator's view, which no fault touches.</summary>
    public ITables Tables { get; }

    public IObjects Objects { get; }

    /// <summary>False: every request fails, and the game knows.</summary>
    public bool IsReachable { get; set; } = true;

    /// <summary>Decides by a request's number and name ("Update tundrelle_userprofile") whether it is carried out but not answered.</summary>
    public Func<int, string, bool> Loses { get; set; } = static (_, _) => false;

    /// <summary>Requests wait while it is reset. Only for a remote back end.</summary>
    public ManualResetEventSlim Gate { get; } = new(true);

    public List<string> Requests { get; } = [];

    public BackEnd BackEnd(bool isRemote = false) => new("test", this, this, new EmbeddedIdentity(_ids), isRemote);

    public Row Profile(string id) => Tables.Get(Schema.Profiles, Schema.Profiles.Key(id)).Value!;

    public void SetProfile(string id, Row attributes) => Tables.Update(Schema.Profiles, Schema.Profiles.Key(id), new() { Set = attributes });

    Answer<Row?> ITables.Get(Table table, Row key) => Pass($"Get {table.Name}", () => Tables.Get(table, key));

    Answer<Done> ITables.Put(Table table, Row row, bool onlyIfAbsent) => Pass($"Put {table.Name}", () => Tables.Put(table, row, onlyIfAbsent));

    Answer<Done> ITables.PutMany(Table table, IReadOnlyList<Row> rows) => Pass($"PutMany {table.Name}", () => Tables.PutMany(table, rows));

    Answer<Row> ITables.Update(Table table, Row key, Change change, Condition? when) => Pass($"Update {table.Name}", () => Tables.Update(table, key, change, when));

    Answer<Done> ITables.Delete(Table table, Row key) => Pass($"Delete {table.Name}", () => Tables.Delete(table, key));

    Answer<IReadOnlyList<Row>> ITables.Query(Table table, Query query) => Pass($"Query {table.Name}", () => Tables.Query(table, query));

    Answer<IReadOnlyList<Row>> ITables.Scan(Table table, Condition? filter) => Pass($"Scan {table.Name}", () => Tables.Scan(table, filter));

    Answer<byte[]?> IObjects.Get(Bucket bucket, string key) => Pass($"Get {key}", () => Objects.Get(bucket, key));

    Answer<Done> IObjects.Put(Bucket bucket, string key, byte[] content) => Pass($"Put {key}", () => Objects.Put(bucket, key, content));

    Answer<IReadOnlyList<string>> IObjects.List(Bucket bucket, string prefix) => Pass($"List {prefix}", () => Objects.List(bucket, prefix));

    private Answer<T> Pass<T>(string name, Func<Answer<T>> request)
    {
        Gate.Wait();
        if (!IsReachable)
            return Answer<T>.Failed("down");
        Requests.Add(name);
        var answer = request();
        return Loses(++_requests, name) ? Answer<T>.Failed("lost") : answer;
    }
}
