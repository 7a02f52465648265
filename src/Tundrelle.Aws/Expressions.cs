using System.Diagnostics;
using Amazon.DynamoDBv2.Model;
using Tundrelle.Game.Cloud.Ports;
using Condition = Tundrelle.Game.Cloud.Ports.Condition;

namespace Tundrelle.Aws;

/// <summary>Writes the expression texts of one request. Every name gets an alias, because many plain words ("Rank", "Name") are reserved.</summary>
internal sealed class Expressions
{
    /// <summary>The aliases of the texts written so far; null if none, since the service refuses empty maps.</summary>
    public Dictionary<string, string>? Names { get; private set; }

    /// <inheritdoc cref="Names"/>
    public Dictionary<string, AttributeValue>? Values { get; private set; }

    public string? Write(Condition? condition) => condition switch
    {
        null => null,
        Condition.Exists test => $"attribute_exists({Name(test.Attribute)})",
        Condition.Missing test => $"attribute_not_exists({Name(test.Attribute)})",
        Condition.Compare test => $"{Name(test.Attribute)} {Sign(test.Relation)} {Value(test.Value)}",
        Condition.CompareAttributes test => $"{Name(test.Attribute)} {Sign(test.Relation)} {Name(test.Other)}",
        Condition.Both both => $"{Operand(both.Left)} AND {Operand(both.Right)}",
        Condition.Either either => $"{Write(either.Left)} OR {Write(either.Right)}",
        _ => throw new UnreachableException(),
    };

    public string Write(Change change) => $"{Clause("SET", change.Set, " = ")} {Clause("ADD", change.Add, " ")}".Trim();

    private static string Sign(Relation relation) => relation switch
    {
        Relation.Equal => "=",
        Relation.Less => "<",
        Relation.AtMost => "<=",
        _ => ">",
    };

    /// <summary>AND binds more tightly than OR.</summary>
    private string? Operand(Condition condition) => condition is Condition.Either ? $"({Write(condition)})" : Write(condition);

    private string Clause(string keyword, Row row, string between)
        => row.Attributes.Count == 0 ? "" : $"{keyword} {string.Join(", ", row.Attributes.Select(pair => Name(pair.Key) + between + Value(pair.Value)))}";

    private string Name(string name)
    {
        string alias = $"#n{(Names ??= []).Count}";
        Names[alias] = name;
        return alias;
    }

    private string Value(Value value)
    {
        string alias = $":v{(Values ??= []).Count}";
        Values[alias] = Items.From(value);
        return alias;
    }
}
