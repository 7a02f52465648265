namespace Tundrelle.Game.Cloud.Ports;

public enum Relation { Equal, Less, AtMost, Greater }

/// <summary>A test of a stored row. Join tests with <c>&amp;</c> and <c>|</c>.</summary>
public abstract record Condition
{
    private Condition() { }

    public static Condition operator &(Condition left, Condition right) => new Both(left, right);

    public static Condition operator |(Condition left, Condition right) => new Either(left, right);

    /// <param name="row">Null when there is none: then every attribute is missing.</param>
    public bool HoldsFor(Row? row) => this switch
    {
        Exists test => row?[test.Attribute] is not null,
        Missing test => row?[test.Attribute] is null,
        Compare test => Relates(row?[test.Attribute], test.Relation, test.Value),
        CompareAttributes test => Relates(row?[test.Attribute], test.Relation, row?[test.Other]),
        Both both => both.Left.HoldsFor(row) && both.Right.HoldsFor(row),
        Either either => either.Left.HoldsFor(row) || either.Right.HoldsFor(row),
        _ => throw new System.Diagnostics.UnreachableException(),
    };

    private static bool Relates(Value? left, Relation relation, Value? right)
        => left is { } one && right is { } other && one.IsNumber == other.IsNumber && relation switch
        {
            Relation.Equal => one.CompareTo(other) == 0,
            Relation.Less => one.CompareTo(other) < 0,
            Relation.AtMost => one.CompareTo(other) <= 0,
            _ => one.CompareTo(other) > 0,
        };

    public sealed record Exists(string Attribute) : Condition;

    public sealed record Missing(string Attribute) : Condition;

    /// <summary>False when the attribute is missing or of the other type.</summary>
    public sealed record Compare(string Attribute, Relation Relation, Value Value) : Condition;

    /// <inheritdoc cref="Compare"/>
    public sealed record CompareAttributes(string Attribute, Relation Relation, string Other) : Condition;

    public sealed record Both(Condition Left, Condition Right) : Condition;

    public sealed record Either(Condition Left, Condition Right) : Condition;
}
