using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>Judges a board by its drawing alone, like somebody leafing through the levels.</summary>
internal sealed partial class Looks
{
    /// <summary>Fewer walls make no figure.</summary>
    private const int FewestWalls = 6;

    /// <summary>A smaller patch of wall looks left over, unless the whole figure is a pattern of them.</summary>
    private const int SmallestPatch = 3;
    private const int PatternPatches = 6;

    /// <summary>This many single cells beside patches that are hardly larger make no line.</summary>
    private const int RaggedEnds = 4;
    private const int RaggedPatch = 5;

    /// <summary>This many single cells are a pattern of their own.</summary>
    private const int PatternCells = 12;

    /// <summary>Wire hides behind its candies, so more patches of it than these look scattered.</summary>
    private const int MostWired = 2;

    /// <summary>This many rows of wall from one side to the other shut the board.</summary>
    private const int ShutRows = 2;

    private const int ShortestBelt = 5;
    private const int SmallestPen = 4;
    private const int LargestPen = 12;

    /// <summary>Kinds of single things besides the walls, and how many of them may stand apart.</summary>
    private const int MostPieces = 2;
    private const int MostScattered = 1;

    private const double MostUnrest = 56;

    /// <summary>How far the middle of the walls and pieces may lie from that of their rows, in half columns.</summary>
    private const double MostOffCentre = 1;

    /// <summary>This many of 100 cells must show more than a candy, and some of them be walls, unless the prizes are large.</summary>
    private const double LeastShown = 12;
    private const int LargeCells = 6;

    /// <summary>On a board without walls this many of 100 cells must hold more than a candy. There jelly counts too.</summary>
    private const double LeastDrawn = 8;

    /// <summary>A figure without a notch has nothing of its own to see, so it needs more things than these, or this many walls.</summary>
    private const int FewThings = 2;
    private const int FewestWallsAlone = 10;

    /// <summary>On fewer cells than these, the things in one of several rooms look forgotten there.</summary>
    private const int FewestInRoom = 3;

    private readonly Outline _outline;
    private readonly Filling _filling;

    private readonly List<Place> _places;
    private readonly Place _walls;

    public Looks(Outline outline, Filling filling)
    {
        (_outline, _filling) = (outline, filling);
        _places = [.. PlacesOf(outline, filling)];
        _walls = _places.Find(static place => place is { Sign: 'w', IsJelly: false }) ?? new('w', [], []);
    }

    /// <summary>Why the board looks careless; null when it does not.</summary>
    public string? Fault => Faults().FirstOrDefault();

    /// <summary>How many of 100 neighbouring cells look different: few for calm fields, many for a muddle.</summary>
    public double Unrest
    {
        get
        {
            var looks = _outline.Cells.ToDictionary(static cell => cell, LookOf);
            var pairs = _outline.Cells.SelectMany(cell => BelowAndBeside(cell).Select(other => (cell, other)));
            return 100 * pairs.Average(pair => looks[pair.cell] != looks[pair.other] ? 1.0 : 0);

            // Each pair of neighbours is seen once.
            IEnumerable<Spot> BelowAndBeside(Spot cell)
                => ((Spot[])[cell with { Row = cell.Row + 1 }, cell with { Column = cell.Column + 1 }]).Where(_outline.Has);
        }
    }

    private bool HasLargePrizes => _places.Exists(static place => place is { Sign: 'k', Shows: true, Cells.Count: >= LargeCells });

    /// <summary>The share of cells that show more than a candy.</summary>
    private double Shown => ShareOf(CellsOf(static place => place.Shows));

    /// <summary>The share of cells on which anything lies or stands.</summary>
    private double Drawn => ShareOf(CellsOf(static place => place.IsDrawn));

    /// <summary>
    /// How the pieces stand: the number and drawing of their groups, as in "2 of XX/XX". What touches only at a corner belongs together too,
    /// so a V is not the same as a row. Boards near each other should differ in it.
    /// </summary>
    public static string FormationOf(Filling filling)
    {
        List<Spot> pieces = [.. filling.Layout.Grids.Skip(1).SelectMany(PiecesOn).Distinct()];
        if (pieces.Count == 0)
            return "";
        int sum = pieces.Min(static cell => cell.Column) + pieces.Max(static cell => cell.Column);
        var groups = Outline.Patches(pieces, withCorners: true).Select(DrawingOf).Order(StringComparer.Ordinal).CountBy(static drawing => drawing);
        return string.Join(' ', groups.Select(static group => $"{group.Value} of {group.Key}"));

        static IEnumerable<Spot> PiecesOn(string[] grid)
        {
            return from row in grid.Index()
                   from cell in row.Item.Index()
                   where cell.Item != '.' && Place.HoldsPieces(cell.Item)
                   select new Spot(row.Index, cell.Index);
        }

        // The right one of a pair is drawn as the left one.
        string DrawingOf(List<Spot> group)
        {
            var (top, bottom) = (group.Min(static cell => cell.Row), group.Max(static cell => cell.Row));
            var (left, right) = (group.Min(static cell => cell.Column), group.Max(static cell => cell.Column));
            var columns = Enumerable.Range(left, right - left + 1);
            if (left + right > sum)
                columns = columns.Reverse();
            return string.Join('/', Enumerable.Range(top, bottom - top + 1)
                .Select(row => string.Concat(columns.Select(column => group.Contains(new(row, column)) ? 'X' : '.'))));
        }
    }

    private IEnumerable<Spot> CellsOf(Func<Place, bool> fits) => _places.Where(fits).SelectMany(static place => place.Cells);

    /// <summary>How many of 100 cells of the board these are.</summary>
    private double ShareOf(IEnumerable<Spot> cells) => 100.0 * cells.Distinct().Count() / _outline.Cells.Count;

    /// <summary>The places on which something stands.</summary>
    private static IEnumerable<Place> PlacesOf(Outline outline, Filling filling)
    {
        var things = filling.Statements.Where(static line => line.Words.Contains("="))
            .ToLookup(static line => line.Words[0][0], static line => line.Words[2..]);
        foreach (string[] grid in filling.Layout.Grids.Skip(1)) // the first one is the outline
        {
            char sign = grid.SelectMany(static row => row).First(static sign => sign != '.');
            if (!things.Contains(sign))
                continue;
            HashSet<Spot> cells = [.. outline.Cells.Where(cell => grid[cell.Row][cell.Column] != '.')];
            string[] names = [.. things[sign].SelectMany(static words => words).Select(static word => word.Split(':', '@')[0])];
            yield return new(sign, cells, names);
        }
    }

    private IEnumerable<string> Faults()
    {
        var pieces = _places.FindAll(static place => place.IsPiece);
        if (!HasAxis())
            yield return "lopsided";
        if (_walls.Cells.Count is > 0 and < FewestWalls)
            yield return "few walls";
        if (HasCrumbs())
            yield return "crumbs";
        if (IsShut())
            yield return "shut";
        if (pieces.Count > MostPieces || pieces.Count(static place => place.IsScattered) > MostScattered)
            yield return "scattered pieces";
        if (_places.Exists(place => place.IsBelt && !Outline.Patches(place.Cells).TrueForAll(IsWholeLine)))
            yield return "broken belt";
        if (!_outline.HasOpenRooms && _places.Exists(static place => place.Things.Contains("fence") && !IsPen(place.Cells)))
            yield return "crooked fence";
        if (!HasLargePrizes && (_walls.Cells.Count == 0 ? Drawn < LeastDrawn : Shown < LeastShown))
            yield return "bare";
        if (IsSingleRow(pieces))
            yield return "single row";
        if (Unrest > MostUnrest)
            yield return "restless";
        if (HasLooseJelly())
            yield return "loose jelly";
        if (IsOffCentre())
            yield return "off centre";
        if (_places.Exists(HasFullToe))
            yield return "full toe";
        if (HasIdlePortal())
            yield return "idle portal";
        if (_outline.HasOpenRooms && !_places.Exists(static place => place.Things.Contains("fence")))
            yield return "open rooms";
        if (HasDryColumn())
            yield return "dry column";
        if (HasIdleRoom())
            yield return "idle room";
        if (IsDull())
            yield return "dull";
        if (IsUnseemly(pieces))
            yield return "unseemly";
    }

    /// <summary>
    /// All that stands on the board is alike on both sides of one column: the middle one if the outline's sides match. The colours
    /// of the plain candies may slope. Rooms that are not alike have an axis each.
    /// </summary>
    private bool HasAxis()
    {
        var drawn = _places.FindAll(static place => place.Shows || place.IsPiece || place.Sign == 'w');
        if (!_outline.IsSymmetric && _outline.HasEvenRooms)
            return drawn.TrueForAll(place => place.Cells.All(cell => place.Cells.Contains(_outline.MirrorInRoom(cell))));
        int sum = _outline.IsSymmetric || drawn.Count == 0 ? _outline.Layout.Columns - 1
            : drawn[0].Cells.Min(static cell => cell.Column) + drawn[0].Cells.Max(static cell => cell.Column);
        return drawn.TrueForAll(place => place.Cells.All(cell => place.Cells.Contains(cell with { Column = sum - cell.Column })));
    }

    /// <summary>Patches of wall look left over.</summary>
    private bool HasCrumbs()
    {
        var joined = Outline.Patches(_walls.Cells);
        if (!_walls.Shows)
            return joined.Count > MostWired || joined.Exists(static patch => patch.Count < SmallestPatch);
        var patches = Outline.Patches(_walls.Cells, withCorners: true);
        int small = patches.Count(static patch => patch.Count < SmallestPatch);
        if (small > 0 && small < Math.Max(PatternPatches, patches.Count))
            return true;
        int singles = joined.Count(static patch => patch.Count == 1);
        return singles is >= RaggedEnds and < PatternCells && joined.Max(static patch => patch.Count) <= RaggedPatch;
    }

    /// <summary>The walls are one row, and hardly anything stands beside them.</summary>
    private bool IsSingleRow(List<Place> pieces) => _walls.Shows
        && _walls.Cells.DistinctBy(static cell => cell.Row).Count() == 1
        && pieces.Sum(static place => place.Cells.Count) < LargeCells;

    /// <summary>Unbroken rows of wall lie one above the other.</summary>
    private bool IsShut()
    {
        int run = 0;
        foreach (var row in _outline.Cells.GroupBy(static cell => cell.Row))
        {
            run = row.All(_walls.Cells.Contains) ? run + 1 : 0;
            if (run == ShutRows)
                return true;
        }
        return false;
    }

    /// <summary>A single cell of jelly is left over.</summary>
    private bool HasLooseJelly()
    {
        var patches = Outline.Patches(CellsOf(static place => place.IsJelly), withCorners: true);
        return patches.Count < PatternPatches && patches.Exists(static patch => patch.Count == 1);
    }

    /// <summary>On a figure whose sides differ, what is drawn is not in the middle of its rows.</summary>
    private bool IsOffCentre()
    {
        List<Spot> drawn = [.. CellsOf(static place => place.IsDrawn && !place.IsJelly)];
        if (_outline.IsSymmetric || _outline.HasEvenRooms || drawn.Count == 0)
            return false;
        int sum = drawn.Min(static cell => cell.Column) + drawn.Max(static cell => cell.Column);
        return Math.Abs(sum - drawn.Average(cell => _outline.Span(cell).First + _outline.Span(cell).Last)) > MostOffCentre;
    }

    /// <summary>A piece or a lone wall stands in the single cell in which a foot ends.</summary>
    private bool HasFullToe(Place place)
    {
        if (place.IsJelly || !place.IsPiece && !place.Shows)
            return false;
        return place.Cells.Any(cell => IsToe(cell) && (place.IsPiece || !place.Cells.Contains(cell with { Row = cell.Row - 1 })));
    }

    /// <summary>The outline has no cell below it or beside it.</summary>
    private bool IsToe(Spot cell) => !_outline.Has(cell with { Row = cell.Row + 1 })
        && !_outline.Has(cell with { Column = cell.Column - 1 })
        && !_outline.Has(cell with { Column = cell.Column + 1 });

    /// <summary>A portal leads past nothing but open cells, or to the next room below, where candies fall anyway.</summary>
    private bool HasIdlePortal()
    {
        return Portals().Any(pair => pair.Entry.Column == pair.Exit.Column && Between(pair.Entry, pair.Exit).All(IsOpen));

        static IEnumerable<Spot> Between(Spot one, Spot other)
            => Enumerable.Range(Math.Min(one.Row, other.Row), Math.Abs(one.Row - other.Row)).Skip(1).Select(row => one with { Row = row });

        bool IsOpen(Spot cell) => _outline.Has(cell) ? !_walls.Cells.Contains(cell) : _outline.Rooms.Count > 1;
    }

    /// <summary>Nothing falls into a column of a room: the room above it leads elsewhere, or its candies would come from itself.</summary>
    private bool HasDryColumn()
    {
        if (_outline.Rooms.Count == 1)
            return false;
        var entries = Portals().ToDictionary(static portal => portal.Exit, static portal => portal.Entry);
        return entries.Count > 0 && _outline.Cells.Any(cell => !IsFed(cell));

        bool IsFed(Spot cell)
        {
            for (int rooms = 0; rooms <= _outline.Cells.Count; rooms++)
            {
                var top = cell with { Row = cell.Row - _outline.Measure("above", cell)!.Value };
                if (entries.TryGetValue(top, out cell))
                    continue;
                int row = Enumerable.Range(0, top.Row).LastOrDefault(row => _outline.Has(top with { Row = row }), -1);
                if (row < 0)
                    return true;
                cell = top with { Row = row };
                if (entries.ContainsValue(cell))
                    return false;
            }
            return false;
        }
    }

    /// <summary>One of several rooms holds hardly anything but candies.</summary>
    private bool HasIdleRoom()
    {
        if (_outline.Rooms.Count == 1)
            return false;
        HashSet<Spot> drawn = [.. CellsOf(static place => place.IsDrawn)];
        return _outline.Rooms.Any(room => room.Count(drawn.Contains) < FewestInRoom);
    }

    private IEnumerable<(Spot Entry, Spot Exit)> Portals()
    {
        var passages = _filling.Statements.Select(static line => line.Words).Where(static words => words[0] == "teleport");
        return passages.SelectMany(words => Marked(words[1][0]).Zip(Marked(words[2][0])));

        IEnumerable<Spot> Marked(char sign)
            => _outline.Cells.Where(cell => _filling.Layout.Grids.Skip(1).Any(grid => grid[cell.Row][cell.Column] == sign));
    }

    /// <summary>There is nothing to remember the board by.</summary>
    private bool IsDull() => IsEmptyBlock() || IsPlainBox();

    /// <summary>A figure without a notch that shows one or two things and hardly a wall.</summary>
    private bool IsEmptyBlock()
    {
        if (_outline.HasNotch || _walls.Shows && _walls.Cells.Count >= FewestWallsAlone)
            return false;
        var things = Outline.Patches(CellsOf(static place => place.Shows && !place.IsJelly).Distinct());
        return things.Count <= FewThings;
    }

    /// <summary>A box with mere bands from side to side, or with one or two posts.</summary>
    private bool IsPlainBox()
        => _outline.IsPlain && !HasLargePrizes && Outline.Patches(_walls.Cells) is { Count: <= 2 } patches && patches.TrueForAll(IsBox);

    private static (int Rows, int Columns) BoxOf(IReadOnlyCollection<Spot> cells)
    {
        int rows = cells.Max(static cell => cell.Row) - cells.Min(static cell => cell.Row) + 1;
        int columns = cells.Max(static cell => cell.Column) - cells.Min(static cell => cell.Column) + 1;
        return (rows, columns);
    }

    /// <summary>The cells fill a rectangle.</summary>
    private static bool IsBox(IReadOnlyCollection<Spot> cells) => BoxOf(cells) is var (rows, columns) && rows * columns == cells.Count;

    /// <summary>A belt fills a row or column from end to end, with no hole and nothing large on it.</summary>
    private bool IsWholeLine(List<Spot> belt)
    {
        return belt.Count >= ShortestBelt && (Fills(static cell => cell.Row) || Fills(static cell => cell.Column));

        bool Fills(Func<Spot, int> line) => belt.TrueForAll(cell => line(cell) == line(belt[0]))
            && belt.Count == _outline.Cells.Count(cell => line(cell) == line(belt[0]));
    }

    /// <summary>One box of a fair size.</summary>
    private static bool IsPen(HashSet<Spot> cells) => cells.Count is >= SmallestPen and <= LargestPen && IsBox(cells);

    /// <summary>What the eye sees on a cell.</summary>
    private string LookOf(Spot cell)
    {
        var here = _places.Where(place => !place.IsJelly && place.Cells.Contains(cell));
        string signs = string.Concat(here.Select(static place => place.Sign));
        bool showsCandyOnly = signs == "" || signs == "w" && !_walls.Shows;
        return showsCandyOnly ? FieldOf(cell) : signs;
    }

    /// <summary>Which pair of colours its candy has.</summary>
    private string FieldOf(Spot cell) => _filling.Layout.Grids[0][cell.Row][cell.Column] switch
    {
        '1' or '2' => "12",
        '3' or '4' => "34",
        _ => "",
    };

    private sealed record Place(char Sign, HashSet<Spot> Cells, IReadOnlyList<string> Things)
    {
        private static readonly string[] s_faint = ["jelly", "wire", "positive-area"];
        private static readonly string[] s_specials = ["stripe-h", "stripe-v", "wrapped", "plus", "color-bomb"];
        private static readonly string[] s_belts = ["conveyor-left", "conveyor-right", "blower-up", "blower-down"];

        public bool IsJelly => Things.All(static thing => thing == "jelly");

        public bool IsBelt => Things.Any(s_belts.Contains);

        /// <summary>Specials are candies too.</summary>
        public bool IsPiece => HoldsPieces(Sign) && !Things.All(s_specials.Contains);

        /// <summary>It does more than tint its cells or hide behind their candies.</summary>
        public bool Shows => Sign != 'x' && !IsBelt && !Things.All(s_faint.Contains);

        /// <summary>Anything but a candy lies or stands on its cells.</summary>
        public bool IsDrawn => Shows || IsPiece || IsJelly;

        /// <summary>It has more than one group of cells.</summary>
        public bool IsScattered => Outline.Patches(Cells, withCorners: true).Count > 1;

        /// <summary>Single things stand there, and no terrain, belt, jelly or exit.</summary>
        public static bool HoldsPieces(char sign) => !"whgrludx".Contains(sign);
    }
}
