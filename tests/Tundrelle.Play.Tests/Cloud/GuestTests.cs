using System.Text.Json.Nodes;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Play.Cloud;
using Xunit;

namespace Tundrelle.Play.Tests.Cloud;

public class GuestTests
{
    /// <summary>AWS refuses a role with more characters in its policies.</summary>
    private const int LongestPolicy = 10_240;

    [Fact]
    public void Guests_read_every_table_and_write_none_of_the_operators()
    {
        var policy = JsonNode.Parse(GuestTemplate.Write(Settings("")))!["Resources"]!["Guest"]!["Properties"]!["Policies"]![0]!["PolicyDocument"]!;
        var rights = policy["Statement"]!.AsArray().SelectMany(static statement => statement!["Action"]!.AsArray().SelectMany(
            action => statement["Resource"]!.AsArray().Select(resource => (Action: (string)action!, On: ((string)resource!["Fn::Sub"]!).Split('/', 2)[^1])))).ToLookup(static right => right.Action, static right => right.On);

        Assert.Empty(Schema.All.Select(static table => table.Name).Except(rights["dynamodb:GetItem"]));
        Assert.Empty(rights["dynamodb:UpdateItem"].Intersect(Schema.ReadOnly.Select(static table => table.Name)));
        Assert.Empty(rights["dynamodb:PutItem"].Intersect(Schema.Counted.Select(static table => table.Name)));
        Assert.InRange(policy.ToJsonString().Length, 1, LongestPolicy);
    }

    [Theory]
    [InlineData("", "no IdentityPoolId")]
    [InlineData("eu-west-1:0123", "admits no guest")]
    public void The_setup_fails_without_a_pool_that_admits_guests(string pool, string reason)
        => Assert.Contains(reason, Assert.Throws<CloudException>(() => SetupCommand.LogIn(Settings(pool))).Message);

    private static CloudSettings Settings(string pool)
        => new(new($$"""{ "DataBaseManager": { "IdentityPoolId": "{{pool}}", "ServiceURL": "http://127.0.0.1:1" } }""", Assert.Fail));
}
