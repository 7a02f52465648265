using Tundrelle.Levels.Layouts;

namespace Tundrelle.Levels.Parts;

/// <summary>Lays parts out on an outline.</summary>
public static class Assembly
{
    /// <summary>Joins the names of the parts in the name of such a filling.</summary>
    public const char Joint = '+';

    /// <summary>The place of a picture: its number chooses between two pairs of colours.</summary>
    public const string Color = "colour";

    /// <summary>The place of the walls.</summary>
    public const string Wall = "w";

    /// <summary>The place that they guard.</summary>
    public const string Heart = "h";

    /// <summary>The place of the prizes.</summary>
    public const string Prize = "k";

    /// <exception cref="SourceException">The outline has no room for a part.</exception>
    public static Filling Of(Outline outline, IReadOnlyList<Part> parts)
    {
        var places = new Dictionary<string, HashSet<Spot>>();
        var (picked, large) = (new HashSet<Spot>(), new HashSet<Spot>());
        var painting = new Painting(outline);
        foreach (var (part, place) in parts.SelectMany(static part => part.Places.Select(place => (part, place))).OrderBy(static item => OrderOf(item.part, item.place)))
        {
            if (place.Sign == Color)
            {
                foreach (var cell in outline.Cells)
                    painting.Paint(cell, ValueAt(place, cell));
                continue;
            }
            HashSet<Spot> cells = [.. outline.Cells.Where(cell => !large.Contains(cell) && ValueAt(place, cell) != 0)];
            if (place.Count > 0)
            {
                cells.ExceptWith(picked);
                cells = Picking.Pick(outline, cells, place.Count, place.Size) ?? throw part.Source.Fault($"{outline.Name} has no room for {part.Name}");
                picked.UnionWith(cells);
                if (place.IsLarge)
                    large.UnionWith(cells);
            }
            // What was picked is no wall and has no other piece, and nothing covers a belt.
            if (place.Count > 0 || part.Moves(place))
            {
                foreach (var other in places.Values)
                    other.ExceptWith(cells);
            }
            if (place.IsNear)
                cells.ExceptWith(picked);
            places[place.Sign] = cells;
            if (part.Kind == PartKind.Terrain && places.TryGetValue(Wall, out var walls) && places.TryGetValue(Heart, out var heart) && !place.IsNear)
                walls.ExceptWith(heart);
        }
        var covered = places.Where(place => parts.Any(part => part.Covers(place.Key))).SelectMany(static place => place.Value).ToHashSet();
        painting.Smooth(covered);
        string name = string.Join(Joint, parts.Select(static part => part.Name));
        var layout = new Layout(outline.Name, outline.Layout.Source, [Outlined(), .. places.Where(static place => place.Value.Count > 0).Select(place => GridOf(place.Key, place.Value))]);
        return new(layout, name, parts[0].Source, Merged([.. parts.SelectMany(static part => part.Statements)]));

        int ValueAt(PartPlace place, Spot cell) => place.ValueAt(outline, places, cell);

        string[] GridOf(string sign, HashSet<Spot> cells) => [.. Enumerable.Range(0, outline.Layout.Rows).Select(row => string.Concat(
            Enumerable.Range(0, outline.Layout.Columns).Select(column => cells.Contains(new(row, column)) ? sign[0] : '.')))];

        // Large things have no candies under them.
        string[] Outlined() => [.. Enumerable.Range(0, outline.Layout.Rows).Select(row => string.Concat(Enumerable.Range(0, outline.Layout.Columns).Select(column => new Spot(row, column))
            .Select(cell => !outline.Has(cell) ? '#' : large.Contains(cell) && covered.Contains(cell) ? '.' : painting.SignOf(cell))))];
    }

    /// <summary>By the kind of the part. A frame is drawn once what it surrounds stands.</summary>
    private static double OrderOf(Part part, PartPlace place) => place.IsNear ? (int)PartKind.Prize + .5 : (int)part.Kind;

    /// <summary>Goals that two parts share are asked for once. A boss decides the level alone: nothing else is asked for beside him.</summary>
    private static List<SourceLine> Merged(IReadOnlyList<SourceLine> statements)
    {
        var merged = new List<SourceLine>();
        var goals = new HashSet<string>();
        bool hasBoss = statements.Any(Part.AsksForBoss);
        foreach (var line in statements)
        {
            if (line.Words[0] != "goal")
                merged.Add(line);
            else if ((!hasBoss || Part.AsksForBoss(line)) && line.Words[1..].Where(goal => goals.Add(goal.Split(':')[0])).ToList() is { Count: > 0 } fresh)
                merged.Add(line with { Text = $"goal {string.Join(' ', fresh)}" });
        }
        return merged;
    }
}
