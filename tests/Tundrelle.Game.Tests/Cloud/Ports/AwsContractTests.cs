using System.Text.Json.Nodes;
using Tundrelle.Aws;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Tests.Cloud.Ports;

public class AwsContractTests : BackEndContract
{
    protected override ITables Tables => Aws.Tables;

    protected override IObjects Objects => Aws.Objects;

    private CloudSettings Settings => field ??= Moto.NewSettings();

    private AwsOperator Aws
    {
        get
        {
            if (field is null)
                Assert.True((field = Moto.Operator(Settings)).Create(Table));
            return field;
        }
    }

    [Fact]
    public void Creating_a_table_or_bucket_again_keeps_what_is_in_it()
    {
        Tables.Put(Table, Table.Key("Gold", 1));
        Assert.False(Aws.Create(Table));
        Assert.False(Aws.Create(Bucket.Levels));
        Assert.Single(Tables.Scan(Table).Value);
    }

    [Fact]
    public void A_bucket_that_belongs_to_somebody_else_is_refused_by_name()
    {
        using (var http = new HttpClient())
        using (var request = new HttpRequestMessage(HttpMethod.Put, new Uri(Settings.ServiceAddress!, "somebody-elses")) { Headers = { { "x-moto-account-id", "111111111111" } } })
            http.Send(request, TestContext.Current.CancellationToken).Dispose();
        var settings = new CloudSettings(new($$"""{ "DataBaseManager": { "ServiceURL": "{{Settings.ServiceAddress}}", "LevelsBucket": "somebody-elses" } }""", Assert.Fail));
        var error = Assert.Throws<CloudException>(() => Moto.Operator(settings).Create(Bucket.Levels));
        Assert.Contains("somebody-elses", error.Message);
    }

    [Fact]
    public void Rows_that_another_client_has_made_huge_fail_and_leave_the_service_reachable()
    {
        string text = new('x', 390_000);
        for (int rank = 1; rank <= 22; rank++)
            Assert.True(Tables.Put(Table, Table.Key("Gold", rank).With(new() { ["Name"] = text })).IsDone);
        Assert.Equal((Outcome.Failed, true), (Tables.Query(Table, new("Gold")).Outcome, Tables.IsReachable));
        Assert.Equal(9, Tables.Query(Table, new("Gold", Most: 9)).Value.Count);
        Assert.InRange(Tables.Query(Table, new("Gold", MayBeCut: true)).Value.Count, 10, 21);
    }

    [Fact]
    public void A_service_that_does_not_answer_counts_as_unreachable_and_the_reason_hides_the_pool_id()
    {
        var backEnd = AwsBackEnd.Open(Moto.Settings("us-east-1:abcdef", "http://127.0.0.1:1"));
        Assert.True(backEnd.Tables.IsReachable);
        var answer = backEnd.Identity.GetId("");
        Assert.Equal(Outcome.Failed, answer.Outcome);
        Assert.DoesNotContain("abcdef", answer.Reason);
        Assert.False(backEnd.Tables.IsReachable);
    }

    [Theory]
    [InlineData(-3)]
    [InlineData(3)]
    public void Rows_that_the_service_defers_are_sent_again_also_by_a_device_whose_clock_is_hours_off(int serviceHours)
    {
        List<string> batches = [];
        using var service = new LoopbackAws((_, request) =>
        {
            var rows = JsonNode.Parse(request)!["RequestItems"]![Schema.Levels.Name]!.AsArray();
            batches.Add(string.Join(' ', rows.Select(static row => row!["PutRequest"]!["Item"]!["LevelNo"]!["N"])));
            return batches.Count > 1 ? "{}" : $$"""{ "UnprocessedItems": { "{{Schema.Levels.Name}}": [{{rows[0]!.ToJsonString()}}] } }""";
        }, TimeSpan.FromHours(serviceHours));
        var backEnd = Moto.Open(Moto.Settings("us-east-1:0", service.Address));
        string player = backEnd.Identity.GetId("").Value;

        Assert.Equal("", backEnd.Tables.PutMany(Schema.Levels, [Schema.Levels.Key(player, 7), Schema.Levels.Key(player, 8)]).Reason);

        Assert.Equal(["8 7", "8"], batches);
    }

    protected override IIdentity NewDevice() => Moto.Open(Settings).Identity;
}
