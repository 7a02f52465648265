using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Play.Journeys;

/// <summary>Tables that carry out every request, but lose some of the answers.</summary>
internal sealed class LossyTables(ITables tables, Func<bool> isLost) : ITables
{
    public bool IsReachable => tables.IsReachable;

    public Answer<Row?> Get(Table table, Row key) => Pass(tables.Get(table, key));

    public Answer<Done> Put(Table table, Row row, bool onlyIfAbsent = false) => Pass(tables.Put(table, row, onlyIfAbsent));

    public Answer<Done> PutMany(Table table, IReadOnlyList<Row> rows) => Pass(tables.PutMany(table, rows));

    public Answer<Row> Update(Table table, Row key, Change change, Condition? when = null) => Pass(tables.Update(table, key, change, when));

    public Answer<Done> Delete(Table table, Row key) => Pass(tables.Delete(table, key));

    public Answer<IReadOnlyList<Row>> Query(Table table, Query query) => Pass(tables.Query(table, query));

    public Answer<IReadOnlyList<Row>> Scan(Table table, Condition? filter = null) => Pass(tables.Scan(table, filter));

    private Answer<T> Pass<T>(Answer<T> answer) => isLost() ? Answer<T>.Failed("the answer was lost") : answer;
}
