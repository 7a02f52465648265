using System.Text.RegularExpressions;

namespace Tundrelle.Levels.Parts;

/// <summary>What a part does in a board. A board has at most one of each kind, and they are laid out in this order.</summary>
public enum PartKind
{
    /// <summary>The places of the walls (w) and of the heart that they guard (h).</summary>
    Terrain,

    /// <summary>What stands in the heart.</summary>
    Prize,

    /// <summary>Specials outside the walls.</summary>
    Gift,

    /// <summary>What moves, leads or threatens the candies.</summary>
    Twist,

    /// <summary>What the walls are made of.</summary>
    Wall,

    /// <summary>Where jelly lies.</summary>
    Ground,

    /// <summary>What is asked for besides.</summary>
    Order,

    /// <summary>How the plain candies are coloured.</summary>
    Picture,
}

/// <summary>A piece of a board that fits any outline. content/levels/parts/README.md describes the format.</summary>
/// <param name="Places">The places that it adds, in order.</param>
/// <param name="Statements">What stands on them, as in a filling.</param>
public sealed partial record Part(PartKind Kind, string Name, SourceLine Source, IReadOnlyList<PartPlace> Places, IReadOnlyList<SourceLine> Statements)
{
    /// <summary>It names a goal.</summary>
    public bool Asks => Statements.Any(static line => line.Words[0] == "goal");

    /// <summary>Its places follow the rim of the outline, its columns or what is drawn on it.</summary>
    public bool FollowsOutline => Places.Any(static place => place.Names("depth") || place.Names("below") || place.Names("mark"));

    /// <summary>It lies on one side of the board.</summary>
    public bool IsSlanted => Places.Any(static place => place.Names("column"));

    /// <exception cref="SourceException" />
    public static IEnumerable<Part> Read(string text, string file)
    {
        SourceLine? head = null;
        var statements = new List<SourceLine>();
        foreach (var line in SourceLine.Of(text, file))
        {
            var start = Heading().Match(line.Text);
            if (start.Success && head is not null)
                yield return Of(head, statements);
            if (start.Success)
                (head, statements) = (line with { Text = start.Value[..^1] }, []);
            else if (head is null)
                throw line.Fault("a part begins with 'KIND NAME:'");
            statements.AddRange((line with { Text = line.Text[start.Length..] }).Statements);
        }
        if (head is not null)
            yield return Of(head, statements);
    }

    private static Part Of(SourceLine head, List<SourceLine> statements)
    {
        if (head.Words is not [var kind, var name] || !Enum.TryParse(kind, ignoreCase: true, out PartKind known))
            throw head.Fault($"'{head.Text}' is no kind and name; the kinds are {string.Join(", ", Enum.GetNames<PartKind>()).ToLowerInvariant()}");
        var places = statements.ToLookup(static line => line.Words is [_, "is" or "picks", ..]);
        return new(known, name, head, [.. places[true].Select(PartPlace.Read)], [.. places[false]]);
    }

    [GeneratedRegex("^[a-z]+ [a-z0-9-]+:")]
    private static partial Regex Heading();
}
