using Tundrelle.Engine;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Play.Damage;

/// <summary>Tables into which somebody has written nonsense: every third row that they answer with is damaged.</summary>
internal sealed class SpoiledTables(ITables tables, Chance chance) : ITables
{
    private readonly Spoiler _spoiler = new(chance);

    /// <summary>How many damaged rows the game has got.</summary>
    public int Rows { get; private set; }

    public bool IsReachable => tables.IsReachable;

    public Answer<Row?> Get(Table table, Row key)
    {
        var answer = tables.Get(table, key);
        return answer is { IsDone: true, Value: { } row } ? Spoil(table, row) : answer;
    }

    public Answer<Done> Put(Table table, Row row, bool onlyIfAbsent = false) => tables.Put(table, row, onlyIfAbsent);

    public Answer<Done> PutMany(Table table, IReadOnlyList<Row> rows) => tables.PutMany(table, rows);

    public Answer<Row> Update(Table table, Row key, Change change, Condition? when = null)
        => tables.Update(table, key, change, when) is { IsDone: true, Value: { } row } ? Spoil(table, row) : Answer<Row>.Refused;

    public Answer<Done> Delete(Table table, Row key) => tables.Delete(table, key);

    public Answer<IReadOnlyList<Row>> Query(Table table, Query query) => Spoil(table, tables.Query(table, query));

    public Answer<IReadOnlyList<Row>> Scan(Table table, Condition? filter = null) => Spoil(table, tables.Scan(table, filter));

    private Answer<IReadOnlyList<Row>> Spoil(Table table, Answer<IReadOnlyList<Row>> answer)
        => answer.IsDone ? Answer<IReadOnlyList<Row>>.Of([.. answer.Value.Select(row => Spoil(table, row))]) : answer;

    private Row Spoil(Table table, Row row)
    {
        if (chance.Range(0, 3) > 0)
            return row;
        Rows++;
        return _spoiler.Spoil(row, table);
    }
}
