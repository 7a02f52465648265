using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Cloud;

public class LevelChangesTests
{
    private const string ReadsLevels = "Query tundrelle_userleveldata";

    private static readonly DateTime s_firstDay = new(2026, 3, 4, 8, 0, 0, DateTimeKind.Utc);

    private readonly TestServer _server = new();

    [Fact]
    public void A_start_reads_the_levels_only_after_another_device_has_written_some()
    {
        var device = new Device(_server.BackEnd(), now: s_firstDay);
        device.Win(1, 1000, 1);
        Assert.False(ReadsAtStart(ref device));
        device.Win(2, 2000, 2);
        Assert.False(ReadsAtStart(ref device));

        var other = new Device(_server.BackEnd(), device.Id, seed: 2, now: s_firstDay);
        other.Win(1, 5000, 3);
        Assert.True(ReadsAtStart(ref device));
        Assert.Equal("5000*3 2000*2 0*0", device.Results);
        Assert.False(ReadsAtStart(ref device));
        Assert.False(ReadsAtStart(ref other));
    }

    [Fact]
    public void Both_devices_get_what_they_wrote_at_the_same_time()
    {
        var first = new Device(_server.BackEnd(), now: s_firstDay);
        first.Win(1, 100, 1);
        first.Win(2, 100, 1);
        var second = new Device(_server.BackEnd(), first.Id, seed: 2, now: s_firstDay);

        // The second device writes its level and counts it while the first one's count is still on its way.
        bool isFirst = true;
        _server.Loses = (_, request) =>
        {
            if (isFirst && request == "Update tundrelle_userleveldata")
            {
                isFirst = false;
                second.Win(1, 200, 2);
            }
            return false;
        };
        first.Win(2, 300, 3);

        Assert.True(ReadsAtStart(ref first));
        Assert.True(ReadsAtStart(ref second));
        Assert.Equal(("200*2 300*3 0*0", "200*2 300*3 0*0"), (first.Results, second.Results));
    }

    [Fact]
    public void A_result_that_did_not_reach_the_server_goes_out_at_the_next_start_without_reading_the_levels()
    {
        var device = new Device(_server.BackEnd(), now: s_firstDay);
        device.Win(1, 1000, 1);
        _server.IsReachable = false;
        device.Win(1, 4000, 3);
        _server.IsReachable = true;

        Assert.False(ReadsAtStart(ref device));
        Assert.Equal(4000, _server.Tables.Get(Schema.Levels, Schema.Levels.Key(device.Id, 1)).Value!.Int("LevelScore"));
    }

    [Fact]
    public void A_result_written_by_an_earlier_version_arrives_within_a_week()
    {
        var device = new Device(_server.BackEnd(), now: s_firstDay);
        device.Win(1, 1000, 1);
        _server.Tables.Update(Schema.Levels, Schema.Levels.Key(device.Id, 1), new() { Set = new() { ["LevelScore"] = 9000 } });

        Assert.False(ReadsAtStart(ref device, days: 6));
        Assert.True(ReadsAtStart(ref device, days: 7));
        Assert.Equal("9000*1 0*0", device.Results);
    }

    [Theory]
    [InlineData(1, 5, 601)]
    [InlineData(3, 5, 1)]
    public void Levels_are_read_in_pages_and_one_that_fails_is_asked_for_again(int failures, int requests, int unlocked)
    {
        const string Id = "test:1";
        _server.SetProfile(Id, new() { ["LastUnlockedLevel"] = 600 });
        _server.Tables.PutMany(Schema.Levels, [.. Enumerable.Range(1, 600).Select(n => Schema.Levels.Key(Id, n).With(new() { ["LevelScore"] = n }))]);
        int pages = 0;
        _server.Loses = (_, request) => request == ReadsLevels && ++pages >= 3 && pages < 3 + failures;

        var device = new Device(_server.BackEnd(), Id);
        Assert.Equal((requests, unlocked), (pages, device.Unlocked));
        device.Sync();
        Assert.Equal((601, 600), (device.Unlocked, UserProfile.levelDetails!.Count(static level => level.LevelScore == level.LevelNo)));
    }

    private bool ReadsAtStart(ref Device device, int days = 0)
    {
        _server.Requests.Clear();
        device = device.Restart(_server.BackEnd(), s_firstDay.AddDays(days));
        return _server.Requests.Contains(ReadsLevels);
    }
}
