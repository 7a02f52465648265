using Amazon.DynamoDBv2;
using Amazon.DynamoDBv2.Model;
using Tundrelle.Game.Cloud.Ports;
using Condition = Tundrelle.Game.Cloud.Ports.Condition;

namespace Tundrelle.Aws;

/// <summary>The tables in DynamoDB. Reads are consistent, except through an index, where the service offers no such read.</summary>
/// <param name="pageSize">How many rows a page looks at; without it the service's own limit of 1 MB applies.</param>
internal sealed class AwsTables(AwsClients clients, Requests requests, int? pageSize = null) : ITables
{
    private const int MostRowsInBatch = 25;

    /// <summary>Any client can write rows of 400 KB, and thousands of them.</summary>
    private const long LongestAnswer = 8 << 20;

    public bool IsReachable => requests.IsReachable;

    public Answer<Row?> Get(Table table, Row key) => requests.Send(table.FaultOf(key), async cancel =>
    {
        var response = await clients.Tables.GetItemAsync(table.Name, Items.From(key), consistentRead: true, cancel).ConfigureAwait(false);
        return response.Item is { Count: > 0 } item ? Items.ToRow(item) : null;
    });

    public Answer<Done> Put(Table table, Row row, bool onlyIfAbsent = false) => requests.Do(table.FaultOf(row), cancel =>
    {
        var expressions = new Expressions();
        return clients.Tables.PutItemAsync(new()
        {
            TableName = table.Name,
            Item = Items.From(row),
            ConditionExpression = expressions.Write(onlyIfAbsent ? new Condition.Missing(table.Hash.Name) : null),
            ExpressionAttributeNames = expressions.Names,
        }, cancel);
    });

    public Answer<Done> PutMany(Table table, IReadOnlyList<Row> rows) => requests.Do(table.FaultOf(rows), async cancel =>
    {
        // The service refuses a batch that names a key twice.
        foreach (var batch in rows.Reverse().DistinctBy(table.KeyValuesOf).Chunk(MostRowsInBatch))
        {
            var waiting = new Dictionary<string, List<WriteRequest>> { [table.Name] = [.. batch.Select(static row => new WriteRequest(new PutRequest(Items.From(row))))] };
            for (int pause = 50; (waiting = (await clients.Tables.BatchWriteItemAsync(waiting, cancel).ConfigureAwait(false)).UnprocessedItems) is { Count: > 0 }; pause *= 2)
                await Task.Delay(pause, cancel).ConfigureAwait(false);
        }
    });

    public Answer<Row> Update(Table table, Row key, Change change, Condition? when = null) => requests.Send(table.FaultOf(key, change), async cancel =>
    {
        var expressions = new Expressions();
        var response = await clients.Tables.UpdateItemAsync(new()
        {
            TableName = table.Name,
            Key = Items.From(key),
            UpdateExpression = expressions.Write(change),
            ConditionExpression = expressions.Write(when),
            ExpressionAttributeNames = expressions.Names,
            ExpressionAttributeValues = expressions.Values,
            ReturnValues = ReturnValue.ALL_NEW,
        }, cancel).ConfigureAwait(false);
        return Items.ToRow(response.Attributes);
    });

    public Answer<Done> Delete(Table table, Row key)
        => requests.Do(table.FaultOf(key), cancel => clients.Tables.DeleteItemAsync(table.Name, Items.From(key), cancel));

    public Answer<IReadOnlyList<Row>> Query(Table table, Query query) => requests.Send(table.FaultOf(query), cancel =>
    {
        var expressions = new Expressions();
        var pages = clients.Tables.Paginators.Query(new()
        {
            TableName = table.Name,
            IndexName = query.ByIndex ? table.Index!.Name : null,
            ConsistentRead = !query.ByIndex,
            Limit = pageSize ?? query.Most,
            KeyConditionExpression = expressions.Write(table.ConditionOf(query)),
            ExpressionAttributeNames = expressions.Names,
            ExpressionAttributeValues = expressions.Values,
        });
        return RowsOf(pages.Responses.Select(static page => (page.ContentLength, (List<Dictionary<string, AttributeValue>>?)page.Items)), cancel, query);
    });

    public Answer<IReadOnlyList<Row>> Scan(Table table, Condition? filter = null) => requests.Send(null, cancel =>
    {
        var expressions = new Expressions();
        var pages = clients.Tables.Paginators.Scan(new()
        {
            TableName = table.Name,
            ConsistentRead = true,
            Limit = pageSize,
            FilterExpression = expressions.Write(filter),
            ExpressionAttributeNames = expressions.Names,
            ExpressionAttributeValues = expressions.Values,
        });
        return RowsOf(pages.Responses.Select(static page => (page.ContentLength, (List<Dictionary<string, AttributeValue>>?)page.Items)), cancel);
    });

    /// <summary>Asks for no page after the one that has the last row wanted.</summary>
    private static async Task<IReadOnlyList<Row>> RowsOf(
        IAsyncEnumerable<(long Length, List<Dictionary<string, AttributeValue>>? Items)> pages, CancellationToken cancel, Query? query = null)
    {
        var rows = new List<Row>();
        int most = query?.Most ?? int.MaxValue;
        long length = 0;
        await foreach (var page in pages.WithCancellation(cancel).ConfigureAwait(false))
        {
            length += page.Length;
            if (length > LongestAnswer)
                return query?.MayBeCut == true ? rows : throw new CloudException("the rows are too long");
            rows.AddRange((page.Items ?? []).Select(Items.ToRow).Take(most - rows.Count));
            if (rows.Count == most)
                break;
        }
        return rows;
    }
}
