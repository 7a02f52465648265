using System.Text.Json;
using System.Text.Json.Nodes;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Play.Cloud;

/// <summary>A CloudFormation template with an identity pool that admits guests, and their role. Its output is the pool's id.</summary>
internal static class GuestTemplate
{
    private const string Pool = "Players", Role = "Guest";

    private static readonly JsonSerializerOptions s_indented = new() { WriteIndented = true };

    public static string Write(CloudSettings settings) => new JsonObject
    {
        ["AWSTemplateFormatVersion"] = "2010-09-09",
        ["Description"] = "Guests of Tundrelle",
        ["Resources"] = new JsonObject
        {
            [Pool] = Resource("Cognito::IdentityPool", new() { ["AllowUnauthenticatedIdentities"] = true }),
            [Role] = Resource("IAM::Role", new()
            {
                ["AssumeRolePolicyDocument"] = Policy(new JsonObject
                {
                    ["Effect"] = "Allow",
                    ["Principal"] = new JsonObject { ["Federated"] = "cognito-identity.amazonaws.com" },
                    ["Action"] = "sts:AssumeRoleWithWebIdentity",
                    ["Condition"] = new JsonObject
                    {
                        ["StringEquals"] = new JsonObject { ["cognito-identity.amazonaws.com:aud"] = Ref(Pool) },
                        ["ForAnyValue:StringLike"] = new JsonObject { ["cognito-identity.amazonaws.com:amr"] = "unauthenticated" },
                    },
                }),
                ["Policies"] = new JsonArray(new JsonObject { ["PolicyName"] = "Play", ["PolicyDocument"] = Policy([.. Rights(settings)]) }),
            }),
            ["Admission"] = Resource("Cognito::IdentityPoolRoleAttachment", new()
            {
                ["IdentityPoolId"] = Ref(Pool),
                ["Roles"] = new JsonObject { ["unauthenticated"] = new JsonObject { ["Fn::GetAtt"] = new JsonArray(Role, "Arn") } },
            }),
        },
        ["Outputs"] = new JsonObject { ["IdentityPoolId"] = new JsonObject { ["Value"] = Ref(Pool) } },
    }.ToJsonString(s_indented);

    private static IEnumerable<JsonObject> Rights(CloudSettings settings)
    {
        var indexes = Schema.All.Where(static table => table.Index is not null).Select(static table => $"{table.Name}/index/{table.Index!.Name}");
        var buckets = Enum.GetValues<Bucket>().Select(settings.NameOf).Distinct().ToList();
        yield return Allow("dynamodb", ["GetItem", "Query"], Tables(Schema.All.Select(static table => table.Name).Concat(indexes)));
        yield return Allow("dynamodb", ["Scan"], Tables(Schema.Runs.Append(Schema.Constants).Select(static table => table.Name)));
        yield return Allow("dynamodb", ["UpdateItem"], Tables(Schema.Counted.Select(static table => table.Name)));
        yield return Allow("dynamodb", ["PutItem", "UpdateItem", "DeleteItem", "BatchWriteItem"],
            Tables(Schema.All.Except(Schema.Counted).Except(Schema.ReadOnly).Select(static table => table.Name)));
        yield return Allow("s3", ["ListBucket"], buckets.Select(static name => Arn($"s3:::{name}")));
        yield return Allow("s3", ["GetObject"], buckets.Select(static name => Arn($"s3:::{name}/*")));
    }

    private static IEnumerable<JsonNode> Tables(IEnumerable<string> names)
        => names.Select(static name => Arn($"dynamodb:${{AWS::Region}}:${{AWS::AccountId}}:table/{name}"));

    private static JsonObject Allow(string service, string[] actions, IEnumerable<JsonNode> resources) => new()
    {
        ["Effect"] = "Allow",
        ["Action"] = new JsonArray([.. actions.Select(action => JsonValue.Create($"{service}:{action}"))]),
        ["Resource"] = new JsonArray([.. resources]),
    };

    private static JsonObject Policy(params JsonObject[] statements) => new() { ["Version"] = "2012-10-17", ["Statement"] = new JsonArray([.. statements]) };

    private static JsonObject Resource(string type, JsonObject properties) => new() { ["Type"] = $"AWS::{type}", ["Properties"] = properties };

    private static JsonObject Ref(string name) => new() { ["Ref"] = name };

    private static JsonObject Arn(string resource) => new() { ["Fn::Sub"] = $"arn:${{AWS::Partition}}:{resource}" };
}
