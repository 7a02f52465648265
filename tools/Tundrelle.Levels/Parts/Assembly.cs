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
        var board = new Board(outline);
        foreach (var (part, place) in parts.SelectMany(static part => part.Places.Select(place => (part, place))).OrderBy(static item => OrderOf(item.part, item.place)))
            board.Add(part, place);
        string name = string.Join(Joint, parts.Select(static part => part.Name));
        return new(board.Draw(parts), name, parts[0].Source, Merged([.. parts.SelectMany(static part => part.Statements)]));
    }

    /// <summary>By the kind of the part. A frame is drawn after what it surrounds.</summary>
    private static double OrderOf(Part part, PartPlace place) => place.IsNear ? (int)PartKind.Prize + .5 : (int)part.Kind;

    /// <summary>Goals that two parts share are asked for once. A boss decides the level alone: nothing else is asked for besides him.</summary>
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

    /// <summary>The places that are laid out so far.</summary>
    private sealed class Board(Outline outline)
    {
        private readonly Dictionary<string, HashSet<Spot>> _places = [];
        private readonly Painting _painting = new(outline);

        /// <summary>The cells of all things that were picked.</summary>
        private readonly HashSet<Spot> _picked = [];

        /// <summary>Those of them that a large thing covers.</summary>
        private readonly HashSet<Spot> _large = [];

        public void Add(Part part, PartPlace place)
        {
            if (place.Sign == Color)
            {
                foreach (var cell in outline.Cells)
                    _painting.Paint(cell, ValueAt(place, cell));
                return;
            }
            var cells = place.Count > 0 ? Pick(part, place) : CellsOf(place);
            // A picked cell is not a wall and has no other piece, and nothing covers a belt.
            if (place.Count > 0 || part.Moves(place))
            {
                foreach (var other in _places.Values)
                    other.ExceptWith(cells);
            }
            if (place.IsNear)
                cells.ExceptWith(_picked);
            _places[place.Sign] = cells;
            if (part.Kind == PartKind.Terrain && !place.IsNear && _places.TryGetValue(Wall, out var walls) && _places.TryGetValue(Heart, out var heart))
                walls.ExceptWith(heart);
        }

        /// <summary>The layout with a grid for each place, and the colours of the plain candies.</summary>
        public Layout Draw(IReadOnlyList<Part> parts)
        {
            var covered = _places.Where(place => parts.Any(part => part.Covers(place.Key))).SelectMany(static place => place.Value).ToHashSet();
            _painting.Smooth(covered);
            var places = _places.Where(static place => place.Value.Count > 0).Select(place => Grid(cell => place.Value.Contains(cell) ? place.Key[0] : '.'));
            return new(outline.Name, outline.Layout.Source, [Grid(SignOf), .. places]);

            // Large things have no candies under them.
            char SignOf(Spot cell) => !outline.Has(cell) ? '#' : _large.Contains(cell) && covered.Contains(cell) ? '.' : _painting.SignOf(cell);
        }

        private HashSet<Spot> CellsOf(PartPlace place) => [.. outline.Cells.Where(cell => !_large.Contains(cell) && ValueAt(place, cell) != 0)];

        private HashSet<Spot> Pick(Part part, PartPlace place)
        {
            var room = CellsOf(place);
            room.ExceptWith(_picked);
            var cells = Picking.Pick(outline, room, place.Count, place.Shape) ?? throw part.Source.Fault($"{outline.Name} has no room for {part.Name}");
            _picked.UnionWith(cells);
            if (place.IsLarge)
                _large.UnionWith(cells);
            return cells;
        }

        private int ValueAt(PartPlace place, Spot cell) => place.ValueAt(outline, _places, cell);

        private string[] Grid(Func<Spot, char> signOf) => [.. Enumerable.Range(0, outline.Layout.Rows)
            .Select(row => string.Concat(Enumerable.Range(0, outline.Layout.Columns).Select(column => signOf(new(row, column)))))];
    }
}
