using System.IO.Compression;
using System.Security.Cryptography;
using Tundrelle.Game.Cloud.Calendar;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Tests.Cloud;

public class OperatorDigestTests
{
    private static readonly DateTime s_now = new(2026, 3, 4, 8, 0, 0, DateTimeKind.Utc);

    private readonly ITables _tables = new TestServer().Tables;

    [Fact]
    public void It_holds_until_the_last_run_starts_and_leaves_out_what_is_too_large_or_may_be_full()
    {
        Put(Schema.TrophyEvents, new() { ["Id"] = 1 });
        Put(Schema.LevelEvents, new() { ["Id"] = 1, ["Rewards"] = Convert.ToBase64String(RandomNumberGenerator.GetBytes(300_000)) });
        Put(Schema.Seasons, new() { ["Tournament_Id"] = "1", ["UserCount"] = 0, ["UserLimit"] = 100_000 });

        Assert.Equal((s_now.AddDays(300), 100_000), OperatorDigest.Write(_tables, new TestServer().Objects, s_now));
        var digest = Find(s_now.AddDays(299))!;
        Assert.Single(digest.RowsOf(Schema.TrophyEvents)!);
        Assert.Equal((null, null), (digest.RowsOf(Schema.LevelEvents), digest.RowsOf(Schema.Seasons)));

        OperatorRows.Schedule(_tables, OperatorCalendar.Of(ShippedContent.All)!, s_now, s_now);
        Assert.Null(Find(s_now));
    }

    [Fact]
    public void One_that_names_a_table_twice_or_unpacks_to_many_megabytes_counts_as_damaged()
    {
        PutDigest("""{ "tdl_tournaments": [] }"""u8);
        Assert.NotNull(Find(s_now));
        PutDigest("""{ "tdl_tournaments": [], "tdl_tournaments": [] }"""u8);
        Assert.Null(Find(s_now));
        PutDigest([.. "{}"u8, .. Enumerable.Repeat((byte)' ', 20_000_000)]);
        Assert.Null(Find(s_now));
    }

    private void PutDigest(ReadOnlySpan<byte> content)
    {
        using var packed = new MemoryStream();
        using (var text = new BrotliStream(packed, CompressionLevel.Fastest))
            text.Write(content);
        _tables.Put(Schema.Constants, new() { ["Name"] = "Digest", ["Until"] = "2027-01-01 00:00:00", ["Value"] = Convert.ToBase64String(packed.ToArray()) });
    }

    private void Put(Table table, Row run) => Assert.True(_tables.Put(table, run.With(new() { ["StartDate"] = "2026-12-29 08:00:00", ["EndDate"] = "2026-12-30 08:00:00" })).IsDone);

    private OperatorDigest? Find(DateTime now) => OperatorDigest.Find(_tables.Scan(Schema.Constants).Value, now);
}
