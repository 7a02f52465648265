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

    /// <summary>What else is asked for.</summary>
    Order,

    /// <summary>How the plain candies are coloured.</summary>
    Picture,
}

/// <summary>A piece of a board that fits any outline. content/levels/parts/README.md describes the format.</summary>
/// <param name="Places">The places that it adds, in order.</param>
/// <param name="Statements">What stands on them, as in a filling.</param>
public sealed partial record Part(PartKind Kind, string Name, SourceLine Source, IReadOnlyList<PartPlace> Places, IReadOnlyList<SourceLine> Statements)
{
    private readonly HashSet<string> _moving = PlacesOf(Statements, "conveyor-left", "conveyor-right", "blower-up", "blower-down");
    private readonly HashSet<string> _covered = PlacesOf(Statements, "bird", "ice-cake", "big-bomb", "walnut", "wafer", "jam", "balloon", "cloud", "tray", "licorice", "thick-licorice", "box", "jawbreaker");

    /// <summary>It names a goal.</summary>
    public bool Asks { get; } = Statements.Any(static line => line.Words[0] == "goal");

    /// <summary>Its places follow the rim of the outline, its columns or what is drawn on it.</summary>
    public bool FollowsOutline { get; } = Places.Any(static place => place.Names("depth") || place.Names("below") || place.Names("mark") || place.IsNear);

    /// <summary>It surrounds the prizes.</summary>
    public bool IsFrame { get; } = Places.Any(static place => place.IsNear);

    /// <summary>It sets the walls or the heart apart.</summary>
    public bool ShowsTerrain { get; } = Places.Any(static place => place.Names(Assembly.Wall) || place.Names(Assembly.Heart));

    /// <summary>It paints no candy, so each try at the level begins with different ones.</summary>
    public bool IsLoose { get; } = Places.Any(static place => place.Names("chance"));

    /// <summary>It is measured from the middle column, so it suits only an outline whose sides match, or whose rooms' sides do.</summary>
    public bool IsMirrored { get; } = Places.Any(static place => place.Names("side"));

    /// <summary>It leads from one room of the outline to another, or divides them.</summary>
    public bool JoinsRooms { get; } = Places.Any(static place => place.Names("room"));

    /// <summary>Thin walls stand around one of its places.</summary>
    public bool HasFence { get; } = PlacesOf(Statements, "fence").Count > 0;

    /// <summary>A belt or a blower lies on that place.</summary>
    public bool Moves(PartPlace place) => _moving.Contains(place.Sign);

    /// <summary>Something on that place lets no plain candy show.</summary>
    public bool Covers(string place) => _covered.Contains(place);

    public static bool AsksForBoss(SourceLine statement) => statement.Words is ["goal", var goal, ..] && goal.Split('@', ':')[0] is "mole" or "yeti" or "small-yeti";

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

    /// <summary>The places that hold one of the things.</summary>
    private static HashSet<string> PlacesOf(IReadOnlyList<SourceLine> statements, params string[] things)
        => [.. statements.Select(static line => line.Words).Where(words => words.Skip(2).Any(word => things.Contains(word.Split(':', '@')[0]))).Select(static words => words[0])];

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
