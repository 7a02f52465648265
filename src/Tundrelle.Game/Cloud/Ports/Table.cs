namespace Tundrelle.Game.Cloud.Ports;

/// <summary>An attribute that is part of a key.</summary>
public sealed record KeyAttribute(string Name, bool IsNumber = false)
{
    public static implicit operator KeyAttribute(string name) => new(name);

    /// <summary>A key has its declared type and is never the empty text.</summary>
    public bool Accepts(Value value) => value.IsNumber == IsNumber && (IsNumber || value.Text.Length > 0);
}

/// <summary>A second way to find the rows of a table. Rows that lack one of its attributes are not in it.</summary>
public sealed record TableIndex(string Name, KeyAttribute Hash, KeyAttribute? Range = null);

/// <summary>A table's name and keys, and the rules for requests that follow from them.</summary>
public sealed record Table(string Name, KeyAttribute Hash, KeyAttribute? Range = null, TableIndex? Index = null)
{
    public IEnumerable<KeyAttribute> Keys => new[] { Hash, Range }.OfType<KeyAttribute>();

    /// <summary>The attributes of the table's key and of its index.</summary>
    public IEnumerable<KeyAttribute> AllKeys => Keys.Concat(new[] { Index?.Hash, Index?.Range }.OfType<KeyAttribute>()).Distinct();

    /// <summary>The key of one row.</summary>
    public Row Key(Value hash, Value? range = null)
        => Range is null ? new() { [Hash.Name] = hash } : new() { [Hash.Name] = hash, [Range.Name] = range };

    public Row KeyOf(Row row) => Key(row[Hash.Name]!.Value, Range is null ? null : row[Range.Name]);

    /// <summary>A row's key in a form that can be compared and sorted.</summary>
    public (Value Hash, Value Range) KeyValuesOf(Row row) => (row[Hash.Name]!.Value, Range is null ? default : row[Range.Name]!.Value);

    /// <summary>Why a row or a key does not fit this table; null when it does.</summary>
    public string? FaultOf(Row row)
    {
        if (Keys.FirstOrDefault(key => row[key.Name] is null) is { } missing)
            return $"{Name}: the key '{missing.Name}' is missing";
        return AllKeys.FirstOrDefault(key => row[key.Name] is { } value && !key.Accepts(value)) is { } wrong
            ? $"{Name}: the key '{wrong.Name}' must be {(wrong.IsNumber ? "a number" : "a text that is not empty")}"
            : null;
    }

    public string? FaultOf(IEnumerable<Row> rows) => rows.Select(FaultOf).OfType<string>().FirstOrDefault();

    /// <summary>Why an update cannot be made; null when it can.</summary>
    public string? FaultOf(Row key, Change change)
    {
        var names = change.Set.Attributes.Keys.Concat(change.Add.Attributes.Keys).ToList();
        if (names.Count == 0 || names.Distinct().Count() < names.Count || Keys.Any(part => names.Contains(part.Name)))
            return $"{Name}: an update changes at least one attribute, each one once, and never the key";
        if (change.Add.Attributes.Values.Any(static value => !value.IsNumber))
            return $"{Name}: only numbers can be added";
        return FaultOf(key.With(change.Set).With(change.Add));
    }

    /// <summary>Why a query cannot be made; null when it can.</summary>
    public string? FaultOf(Query query)
    {
        if (query.ByIndex && Index is null)
            return $"{Name} has no index";
        var (hash, range) = KeysOf(query);
        bool fits = hash.Accepts(query.Hash) && ((query.Range ?? query.After) is not { } value || range?.Accepts(value) == true);
        return fits && (query.Range is null || query.After is null) ? null : $"{Name}: the query does not fit the key";
    }

    /// <summary>The attributes that a query asks for.</summary>
    public (KeyAttribute Hash, KeyAttribute? Range) KeysOf(Query query) => query.ByIndex ? (Index!.Hash, Index.Range) : (Hash, Range);

    /// <summary>The test that the rows found by a query pass.</summary>
    public Condition ConditionOf(Query query)
    {
        var (hash, range) = KeysOf(query);
        Condition test = new Condition.Compare(hash.Name, Relation.Equal, query.Hash);
        return (query.Range ?? query.After) is { } value
            ? test & new Condition.Compare(range!.Name, query.After is null ? Relation.Equal : Relation.Greater, value)
            : test;
    }
}
