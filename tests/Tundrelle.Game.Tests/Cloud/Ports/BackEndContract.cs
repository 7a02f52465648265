using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Tests.Cloud.Ports;

/// <summary>What every back end must do.</summary>
public abstract class BackEndContract
{
    /// <summary>"Rank" is a reserved word of DynamoDB.</summary>
    protected Table Table { get; } = new($"test_{Guid.NewGuid():N}", "League", new("Rank", IsNumber: true), new("by-team", "Team", new("Score", IsNumber: true)));

    protected abstract ITables Tables { get; }

    protected abstract IObjects Objects { get; }

    private Row Key => Table.Key("Gold", 1);

    protected abstract IIdentity NewDevice();

    [Fact]
    public void A_row_is_missing_until_it_is_put_and_after_it_is_deleted()
    {
        var row = Key.With(new() { ["Name"] = "Åsa \"雪\"\n", ["Note"] = "", ["Average"] = -2.75m, ["Digits"] = "007" });
        Assert.Null(Tables.Get(Table, Key).Value);

        Assert.True(Tables.Put(Table, row.With(new() { ["Old"] = 1 })).IsDone);
        Assert.True(Tables.Put(Table, row).IsDone);
        Assert.Equal(row.Attributes.ToDictionary(), Tables.Get(Table, Key).Value!.Attributes.ToDictionary());

        Assert.True(Tables.Delete(Table, Key).IsDone);
        Assert.True(Tables.Delete(Table, Key).IsDone);
        Assert.Null(Tables.Get(Table, Key).Value);
    }

    [Fact]
    public void A_refused_write_changes_nothing()
    {
        var add = new Change { Add = new() { ["Count"] = 1 } };
        Assert.Equal(Outcome.Refused, Tables.Update(Table, Key, add, new Condition.Exists("League")).Outcome);
        Assert.Null(Tables.Get(Table, Key).Value);

        Assert.True(Tables.Put(Table, Key.With(new() { ["Count"] = 5 }), onlyIfAbsent: true).IsDone);
        Assert.Equal(Outcome.Refused, Tables.Put(Table, Key, onlyIfAbsent: true).Outcome);
        Assert.Equal(5, Tables.Get(Table, Key).Value!.Int("Count"));
    }

    [Fact]
    public void An_update_creates_the_row_keeps_other_attributes_and_answers_with_the_new_row()
    {
        Tables.Update(Table, Key, new() { Set = new() { ["Name"] = "Ada" }, Add = new() { ["Count"] = 2 } });
        var row = Tables.Update(Table, Key, new() { Set = new() { ["Size"] = 9 }, Add = new() { ["Count"] = -5 } }).Value;
        Assert.Equal("Count=-3, League=Gold, Name=Ada, Rank=1, Size=9", row.ToString());
    }

    [Fact]
    public void Conditions_mean_the_same_everywhere()
    {
        Tables.Put(Table, Key.With(new() { ["Count"] = 9, ["Limit"] = 10, ["End"] = "2026-01-02 09:00:00" }));
        Condition yes = new Condition.Exists("Count"), no = new Condition.Missing("Count");
        (Condition Test, bool Holds)[] cases =
        [
            (new Condition.CompareAttributes("Count", Relation.Less, "Limit"), true),
            (new Condition.Compare("Count", Relation.Less, 9), false),
            (new Condition.Compare("Count", Relation.AtMost, 9), true),
            (new Condition.Compare("Count", Relation.Equal, "9"), false),
            (new Condition.Compare("Absent", Relation.Less, 9), false),
            (new Condition.Compare("End", Relation.Greater, "2026-01-02 08:59:59"), true),
            (new Condition.Compare("End", Relation.Greater, "2026-01-02 09:00:00"), false),
            ((yes | no) & no, false),
            (yes | (no & no), true),
        ];
        Assert.All(cases, each => Assert.Equal(each.Holds, Tables.Update(Table, Key, new() { Set = new() { ["Seen"] = 1 } }, each.Test).WasAccepted));
    }

    [Fact]
    public void Parallel_additions_stop_exactly_at_their_limit()
    {
        Tables.Put(Table, Key.With(new() { ["Count"] = 0, ["Limit"] = 50 }));
        var counts = Enumerable.Range(0, 64).AsParallel().WithDegreeOfParallelism(8)
            .Select(_ => Tables.Update(Table, Key, new() { Add = new() { ["Count"] = 1 } }, new Condition.CompareAttributes("Count", Relation.Less, "Limit")))
            .Where(answer => answer.WasAccepted).Select(answer => answer.Value.Int("Count"));
        Assert.Equal(Enumerable.Range(1, 50), counts.Order());
    }

    [Fact]
    public void Sixty_rows_are_put_at_once_and_found_across_pages()
    {
        List<Row> rows = [.. Enumerable.Range(1, 60).Select(rank => Table.Key("Gold", rank).With(new() { ["Team"] = rank % 2 == 0 ? "even" : "odd", ["Score"] = 100 - rank }))];
        Assert.True(Tables.PutMany(Table, [Key, .. rows, Table.Key("Ruby", 1).With(new() { ["Team"] = "even" })]).IsDone);

        Assert.Equal(Enumerable.Range(1, 60), Ranks(Tables.Query(Table, new("Gold"))));
        Assert.Equal([12], Ranks(Tables.Query(Table, new("Gold", 12))));
        Assert.Equal(Enumerable.Range(12, 20), Ranks(Tables.Query(Table, new("Gold", After: 11, Most: 20))));
        Assert.Equal(Enumerable.Range(0, 30).Select(n => 60 - 2 * n), Ranks(Tables.Query(Table, new("even", ByIndex: true))));
        Assert.Equal([1], Ranks(Tables.Query(Table, new("odd", 99, ByIndex: true))));
        Assert.Empty(Tables.Query(Table, new("Silver")).Value);
        Assert.Equal(61, Tables.Scan(Table).Value.Count);
        // All pages but one are empty.
        Assert.Equal([59], Ranks(Tables.Scan(Table, new Condition.Compare("Score", Relation.Equal, 41))));
    }

    [Fact]
    public void Faulty_requests_fail_and_write_nothing()
    {
        Outcome[] outcomes =
        [
            Tables.Put(Table, Key.With(new() { ["Team"] = "" })).Outcome,
            Tables.Put(Table, Table.Key("", 1)).Outcome,
            Tables.Put(Table, Table.Key("Gold", "1")).Outcome,
            Tables.PutMany(Table, [Key, Table.Key("Gold")]).Outcome,
            Tables.Update(Table, Key, new() { Set = new() { ["Rank"] = 2 } }).Outcome,
            Tables.Update(Table, Key, new() { Set = new() { ["Team"] = "" } }).Outcome,
            Tables.Update(Table, Key, new()).Outcome,
            Tables.Query(Table, new("")).Outcome,
        ];
        Assert.All(outcomes, outcome => Assert.Equal(Outcome.Failed, outcome));
        Assert.Empty(Tables.Scan(Table).Value);
    }

    [Fact]
    public void Objects_keep_their_bytes_and_are_listed_by_prefix()
    {
        Assert.Empty(Objects.List(Bucket.Levels, "").Value);
        byte[] bytes = [.. Enumerable.Range(0, 70_000).Select(i => (byte)(i * 7))];
        string[] keys = [.. Enumerable.Range(10, 9).Select(n => $"Version-{n}/file")];
        foreach (string key in keys.Append("Other/file"))
            Assert.True(Objects.Put(Bucket.Levels, key, bytes).IsDone);

        Assert.Equal(bytes, Objects.Get(Bucket.Levels, keys[0]).Value);
        Assert.Equal(keys, Objects.List(Bucket.Levels, "Version-").Value);
        Assert.Null(Objects.Get(Bucket.Levels, "Version-10/missing").Value);
        Assert.Null(Objects.Get(Bucket.Config, keys[0]).Value);

        Assert.True(Objects.Put(Bucket.Levels, "long", new byte[Bucket.Levels.MostBytes() + 1]).IsDone);
        Assert.Null(Objects.Get(Bucket.Levels, "long").Value);
    }

    [Fact]
    public void A_new_device_gets_one_id_and_a_stored_id_stays()
    {
        var device = NewDevice();
        string id = device.GetId("").Value;
        Assert.Matches("^[a-z0-9-]+:[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$", id);
        Assert.Equal(id, device.GetId("").Value);
        Assert.Equal(id, NewDevice().GetId(id).Value);
        Assert.NotEqual(id, NewDevice().GetId("").Value);
    }

    private static IEnumerable<int> Ranks(Answer<IReadOnlyList<Row>> answer) => answer.Value.Select(row => row.Int("Rank"));
}
