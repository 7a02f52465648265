using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Embedded;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Tests.Cloud.Ports;

public class EmbeddedContractTests : BackEndContract
{
    private readonly MemoryStore _store = new();
    private readonly Chance _chance = new(1);

    public EmbeddedContractTests() => Tables = new EmbeddedTables(_store);

    protected override ITables Tables { get; }

    protected override IObjects Objects => new EmbeddedObjects(_store);

    [Fact]
    public void Rows_survive_a_restart_and_a_damaged_file_is_set_aside()
    {
        var row = Table.Key("Gold", 2).With(new() { ["Name"] = "\"雪\"", ["Average"] = 0.5m });
        Tables.PutMany(Table, [Table.Key("Gold", 1), row]);
        Assert.True(new EmbeddedTables(_store).Get(Table, Table.KeyOf(row)).Value!.Includes(row));

        string file = Assert.Single(_store.List(""));
        _store.Write(file, _store.Read(file)![..20]);
        Assert.Empty(new EmbeddedTables(_store).Scan(Table).Value);
        Assert.True(_store.Exists(file + ".damaged"));
    }

    protected override IIdentity NewDevice() => new EmbeddedIdentity(_chance);
}
