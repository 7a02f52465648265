using Tundrelle.Levels.Layouts;

namespace Tundrelle.Levels.Parts;

/// <summary>Lays parts out on an outline.</summary>
public static class Assembly
{
    /// <summary>Joins the names of the parts in the name of such a filling.</summary>
    public const char Joint = '+';

    /// <summary>The place of a picture: its number chooses between two pairs of colours.</summary>
    public const string Color = "colour";

    /// <summary>Colours 1 and 3 stand on the odd cells of the board and 2 and 4 on the even ones, so that no two neighbours match.</summary>
    private static readonly string[] s_colors = ["24", "13"];

    /// <exception cref="SourceException">The outline has no room for a part.</exception>
    public static Filling Of(Outline outline, IReadOnlyList<Part> parts)
    {
        var places = new Dictionary<string, HashSet<Spot>>();
        var (picked, large) = (new HashSet<Spot>(), new HashSet<Spot>());
        char[][] picture = [.. outline.Layout.Grids[0].Select(static row => row.Select(static _ => '.').ToArray())];
        foreach (var part in parts.OrderBy(static part => part.Kind))
        {
            foreach (var place in part.Places)
            {
                if (place.Sign == Color)
                {
                    foreach (var cell in outline.Cells)
                        picture[cell.Row][cell.Column] = ColorAt(cell, place.ValueAt(outline, places, cell));
                    continue;
                }
                HashSet<Spot> cells = [.. outline.Cells.Where(cell => !large.Contains(cell) && place.ValueAt(outline, places, cell) != 0)];
                if (place.Count > 0)
                {
                    cells.ExceptWith(picked);
                    cells = Picking.Pick(outline, cells, place.Count, place.Size) ?? throw part.Source.Fault($"{outline.Name} has no room for {part.Name}");
                    picked.UnionWith(cells);
                    if (place.IsLarge)
                        large.UnionWith(cells);
                    // What was picked is no wall and has no other piece.
                    foreach (var other in places.Values)
                        other.ExceptWith(cells);
                }
                places[place.Sign] = cells;
            }
            if (part.Kind == PartKind.Terrain && places.TryGetValue("w", out var walls) && places.TryGetValue("h", out var heart))
                walls.ExceptWith(heart);
        }
        string name = string.Join(Joint, parts.Select(static part => part.Name));
        var layout = new Layout(outline.Name, outline.Layout.Source, [Outlined(picture), .. places.Where(static place => place.Value.Count > 0).Select(place => GridOf(place.Key, place.Value))]);
        return new(layout, name, parts[0].Source, Merged(parts.SelectMany(static part => part.Statements)));

        char ColorAt(Spot cell, int number)
        {
            int odd = (cell.Row + (outline.Layout.Columns % 2 == 1 ? cell.Column : outline.Side(cell))) % 2;
            return number < 0 ? '.' : s_colors[odd][number % 2];
        }

        string[] GridOf(string sign, HashSet<Spot> cells) => [.. Enumerable.Range(0, outline.Layout.Rows).Select(row => string.Concat(
            Enumerable.Range(0, outline.Layout.Columns).Select(column => cells.Contains(new(row, column)) ? sign[0] : '.')))];

        string[] Outlined(char[][] grid) => [.. grid.Select((row, index) => string.Concat(
            row.Select((sign, column) => !outline.Has(new(index, column)) ? '#' : large.Contains(new(index, column)) ? '.' : sign)))];
    }

    /// <summary>Goals that two parts share are asked for once.</summary>
    private static List<SourceLine> Merged(IEnumerable<SourceLine> statements)
    {
        var merged = new List<SourceLine>();
        var goals = new HashSet<string>();
        foreach (var line in statements)
        {
            if (line.Words[0] != "goal")
                merged.Add(line);
            else if (line.Words[1..].Where(goal => goals.Add(goal.Split(':')[0])).ToList() is { Count: > 0 } fresh)
                merged.Add(line with { Text = $"goal {string.Join(' ', fresh)}" });
        }
        return merged;
    }
}
