using System.Xml.Linq;
using Tundrelle.Levels.Layouts;

namespace Tundrelle.Levels.Parts;

/// <summary>A cell of an outline, with row and column from 0 at the top left.</summary>
public readonly record struct Spot(int Row, int Column);

/// <summary>What the figure of a board stands on.</summary>
public enum Foot
{
    /// <summary>Two or more legs, or a base with a notch.</summary>
    Legs,

    /// <summary>A tip, a stem or a small foot.</summary>
    Tip,

    Base,
}

/// <summary>The shape of a layout without what stands on it, and the measures by which parts describe their places.</summary>
public sealed class Outline
{
    private static readonly (int Row, int Column)[] s_sides = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    private static readonly (int Row, int Column)[] s_corners = [(-1, -1), (-1, 1), (1, -1), (1, 1)];

    private static readonly (int Row, int Column)[] s_around = [.. s_sides, .. s_corners];

    private const double PlainShare = .88;

    /// <summary>With fewer cells that lack their mirror image, a lopsided figure looks like a symmetric one with a mistake.</summary>
    private const double LeastLopsided = .11;

    /// <summary>The share of their cells that two similar silhouettes have in common.</summary>
    private const double LeastAlike = .85;

    /// <summary>A tower is narrow, a shaft hardly wider, and knobs are narrow too.</summary>
    private const int TowerWidth = 3;
    private const int ShaftWidth = 5;
    private const int KnobWidth = 2;

    /// <summary>A lowest row that is no wider makes a tip.</summary>
    private const int TipWidth = 5;

    /// <summary>The highest rows, in which one sees battlements, ears or a tower.</summary>
    private const int HeadRows = 3;

    /// <summary>In a cleft figure this many of the highest rows fall into two pieces.</summary>
    private const int CleftRows = 3;

    /// <summary>A stem is this narrow, under a crown or bowl at least this wide. With its foot it has this many rows.</summary>
    private const int StemWidth = 3;
    private const int CrownWidth = 7;
    private const int StemRows = 2;

    /// <summary>A match takes this many cells in a line.</summary>
    private const int Match = 3;
    private const int MostIdleCells = 2;

    private readonly HashSet<Spot> _cells;
    private readonly Dictionary<Spot, int> _depths = [];
    private readonly Dictionary<Spot, int> _above;
    private readonly Dictionary<Spot, int> _below;

    /// <summary>The room of each cell, counted from 1.</summary>
    private readonly Dictionary<Spot, int> _rooms;

    /// <summary>The first and the last column of each room, added up.</summary>
    private readonly int[] _middles;
    private readonly Dictionary<char, int> _marks;

    private readonly bool _isDoubled;

    /// <param name="isDoubled">It is one half of a figure and its mirror image.</param>
    private Outline(Layout layout, bool isDoubled = false)
    {
        (Layout, _isDoubled) = (layout, isDoubled);
        Cells = [.. from row in Enumerable.Range(0, layout.Rows)
                    from column in Enumerable.Range(0, layout.Columns)
                    where layout.Grids.All(grid => grid[row][column] != '#')
                    select new Spot(row, column)];
        _cells = [.. Cells];
        Rooms = layout.HasRooms ? [.. Patches(Cells, (one, other) => Sign(one) == Sign(other)).Select(static room => room.OrderBy(static cell => cell.Row).ThenBy(static cell => cell.Column).ToList())] : [Cells];
        _rooms = Rooms.SelectMany(static (room, index) => room.Select(cell => (cell, index + 1))).ToDictionary();
        _middles = [.. Rooms.Select(static room => room.Min(static cell => cell.Column) + room.Max(static cell => cell.Column))];
        var columns = Cells.GroupBy(cell => (_rooms[cell], cell.Column)).Select(static column => column.ToList()).ToList();
        _above = columns.SelectMany(static column => column.Index()).ToDictionary(static cell => cell.Item, static cell => cell.Index);
        _below = columns.SelectMany(static column => column.Select((cell, index) => (cell, column.Count - 1 - index))).ToDictionary();
        _marks = layout.HasRooms ? [] : Cells.Select(Sign).Where(char.IsAsciiLetter).CountBy(static sign => sign)
            .OrderByDescending(static place => place.Value).ThenBy(static place => place.Key)
            .Index().ToDictionary(static place => place.Item.Key, static place => place.Index + 1);
        IsSymmetric = Cells.All(cell => Has(Mirror(cell)));
        HasEvenRooms = layout.HasRooms && Cells.All(cell => AreInOneRoom(cell, MirrorInRoom(cell)));
        HasOpenRooms = layout.HasRooms && Cells.Any(cell => Neighbours(cell).Any(other => Has(other) && !AreInOneRoom(cell, other)));
        HashSet<Spot> left = [.. Cells];
        for (int depth = 1; left.Count > 0; depth++)
        {
            List<Spot> rim = [.. left.Where(cell => Neighbours(cell).Any(other => !left.Contains(other) || _rooms[other] != _rooms[cell]))];
            rim.ForEach(cell => _depths[cell] = depth);
            left.ExceptWith(rim);
        }
    }

    public Layout Layout { get; }

    public string Name => Layout.Name;

    /// <summary>Row by row from the left.</summary>
    public IReadOnlyList<Spot> Cells { get; }

    public bool IsSymmetric { get; }

    /// <summary>
    /// The rooms of a layout that is drawn in rooms: in each of them the cells are connected and have the same sign. Any other figure is one room.
    /// They are in the order of their first cells.
    /// </summary>
    public IReadOnlyList<IReadOnlyList<Spot>> Rooms { get; }

    /// <summary>It has several rooms, each with matching sides, wherever it stands.</summary>
    public bool HasEvenRooms { get; }

    /// <summary>Some rooms have no gap between them, so something must part them.</summary>
    public bool HasOpenRooms { get; }

    /// <summary>It is symmetric, or clearly not, whatever column one takes for its middle.</summary>
    public bool IsDecided => IsSymmetric || Enumerable.Range(Layout.Columns / 2, Layout.Columns).Min(CellsWithoutMirror) >= LeastLopsided * Cells.Count;

    /// <summary>All its cells are connected.</summary>
    public bool IsWhole => Patches(Cells).Count == 1;

    /// <summary>
    /// No hole touches the outside at a corner, where the frame around the board would tie a knot. A doubled half has no hole at all:
    /// what was an eye or a handle means nothing there.
    /// </summary>
    public bool IsTidy
    {
        get
        {
            var outside = Outside();
            bool hasHole = Enumerable.Range(0, Layout.Rows).Any(row => Enumerable.Range(0, Layout.Columns).Any(column => IsHole(new(row, column))));
            return !(_isDoubled && hasHole)
                && !outside.Any(cell => s_corners.Any(corner => IsHole(new(cell.Row + corner.Row, cell.Column + corner.Column))));

            bool IsHole(Spot cell) => IsInFrame(cell) && !Has(cell) && !outside.Contains(cell);
        }
    }

    public bool IsSeemly => IsSeemlyFigure(Cells);

    /// <summary>Hardly a cell lies where no match can ever reach it.</summary>
    public bool IsReachable => Cells.Count(cell => RunThrough(cell, 0, 1) < Match && RunThrough(cell, 1, 0) < Match) <= MostIdleCells;

    /// <summary>Hardly more than a box: it has no figure of its own.</summary>
    public bool IsPlain => Cells.Count >= PlainShare * Layout.Rows * Layout.Columns;

    public Foot Foot
    {
        get
        {
            var lowest = RunsOf([.. Cells.Where(cell => cell.Row == Cells[^1].Row).Select(static cell => cell.Column)]);
            return lowest.Count > 1 ? Foot.Legs : lowest[0].Width <= TipWidth ? Foot.Tip : Foot.Base;
        }
    }

    /// <summary>Two towers, horns or halves stand above the rest, with a gap between them.</summary>
    private bool IsCleft => Cells.GroupBy(static cell => cell.Row, static cell => cell.Column).Take(CleftRows).All(static row => RunsOf([.. row]).Count == 2);

    /// <summary>A wide crown or bowl on a narrow stem, like a goblet or a tree. It may have a wider foot.</summary>
    private bool IsStemmed => Cells.CountBy(static cell => cell.Row).Select(static row => row.Value)
        .SkipWhile(static width => width < CrownWidth).SkipWhile(static width => width > StemWidth).Count() >= StemRows;

    /// <summary>A row or column has a gap between its cells.</summary>
    public bool HasNotch => HasGap(Cells.GroupBy(static cell => cell.Row, static cell => cell.Column)) || HasGap(Cells.GroupBy(static cell => cell.Column, static cell => cell.Row));

    /// <summary>
    /// The outline of a layout. One that is not symmetric gives two more, each half with its mirror image: "hedgehog-left" and "hedgehog-right".
    /// The layout may choose among the three.
    /// </summary>
    public static IEnumerable<Outline> Of(Layout layout)
    {
        var outline = new Outline(layout);
        if (outline.IsSymmetric || layout.HasRooms)
            return [outline];
        (string Side, Outline Outline)[] all = [("figure", outline), ("left", new(Mirrored(layout, isLeft: true), isDoubled: true)), ("right", new(Mirrored(layout, isLeft: false), isDoubled: true))];
        return all.Where(item => layout.Chosen.Count == 0 || layout.Chosen.Contains(item.Side)).Select(static item => item.Outline);
    }

    /// <summary>The figure of a level file, where code 0 is a gap.</summary>
    public static Outline Of(string name, XElement level)
        => new(new Layout(name, new SourceLine(name, 1, ""), [[.. level.Descendants("BlockTag").Select(static row => string.Concat(row.Value.Split(',').Select(SignOf)))]]));

    /// <summary>Nearly the same silhouette, wherever it stands on the board. One of the two may have one more row on top.</summary>
    public bool IsLike(Outline other)
    {
        int shift = other.Cells[0].Row - Cells[0].Row;
        int shared = Enumerable.Range(shift - 1, 3).Max(down => Cells.Count(cell => other.Has(cell with { Row = cell.Row + down })));
        return shared >= LeastAlike * (Cells.Count + other.Cells.Count - shared);
    }

    /// <summary>
    /// Both begin with the same battlements, ears or tower, are cleft from above, or stand on a stem. A flat top is none of these.
    /// </summary>
    public bool IsBuiltLike(Outline other)
    {
        var head = Head();
        bool isFlat = head.TrueForAll(cell => head.Contains(cell with { Row = 0 }));
        return IsCleft && other.IsCleft || IsStemmed && other.IsStemmed || !isFlat && head.SequenceEqual(other.Head());
    }

    public bool Has(Spot cell) => _cells.Contains(cell);

    public Spot Mirror(Spot cell) => cell with { Column = Layout.Columns - 1 - cell.Column };

    /// <summary>The room of a cell, counted from 1; 0 beside the figure.</summary>
    public int RoomOf(Spot cell) => _rooms.GetValueOrDefault(cell);

    public bool AreInOneRoom(Spot cell, Spot other) => RoomOf(cell) == RoomOf(other);

    /// <summary>The cell on the other side of the middle of its room.</summary>
    public Spot MirrorInRoom(Spot cell) => cell with { Column = _middles[_rooms[cell] - 1] - cell.Column };

    /// <summary>
    /// The columns within which a formation is symmetric: those of the board, or of the row in its room when the outline's sides differ.
    /// </summary>
    public (int First, int Last) Span(Spot place)
    {
        if (IsSymmetric)
            return (0, Layout.Columns - 1);
        var columns = Cells.Where(cell => cell.Row == place.Row && (RoomOf(place) == 0 || AreInOneRoom(cell, place))).Select(static cell => cell.Column).ToList();
        return (columns[0], columns[^1]);
    }

    public static IEnumerable<Spot> Neighbours(Spot cell) => s_sides.Select(side => new Spot(cell.Row + side.Row, cell.Column + side.Column));

    /// <summary>Splits cells into connected patches.</summary>
    /// <param name="areAlike">Neighbours for which this is false belong to different patches.</param>
    /// <param name="withCorners">Cells that touch at a corner are connected too.</param>
    public static List<List<Spot>> Patches(IEnumerable<Spot> cells, Func<Spot, Spot, bool>? areAlike = null, bool withCorners = false)
    {
        var (left, patches) = (new HashSet<Spot>(cells), new List<List<Spot>>());
        while (left.Count > 0)
        {
            List<Spot> patch = [left.First()];
            left.Remove(patch[0]);
            for (int i = 0; i < patch.Count; i++)
            {
                foreach (var (row, column) in withCorners ? s_around : s_sides)
                {
                    var other = new Spot(patch[i].Row + row, patch[i].Column + column);
                    if (left.Contains(other) && areAlike?.Invoke(patch[i], other) != false && left.Remove(other))
                        patch.Add(other);
                }
            }
            patches.Add(patch);
        }
        return patches;
    }

    /// <summary>
    /// The columns between a cell and the middle of the board, or of its room when only the rooms have matching sides; 0 in the middle column, or
    /// in both middle columns of an even board.
    /// </summary>
    public int Side(Spot cell) => Math.Abs(cell.Column - (!IsSymmetric && HasEvenRooms ? MirrorInRoom(cell) : Mirror(cell)).Column) / 2;

    /// <summary>The value of a measure on a cell; null for an unknown name.</summary>
    public int? Measure(string name, Spot cell) => name switch
    {
        "row" => cell.Row,
        "up" => Layout.Rows - 1 - cell.Row,
        "side" => Side(cell),
        "column" => cell.Column,
        "mid" => Math.Abs(2 * cell.Row - (Layout.Rows - 1)) / 2,
        "depth" => _depths[cell],
        "above" => _above[cell],
        "below" => _below[cell],
        "room" => _rooms[cell],
        "roof" => cell.Row - Rooms[_rooms[cell] - 1][0].Row,
        "floor" => Rooms[_rooms[cell] - 1][^1].Row - cell.Row,
        "mark" => _marks.GetValueOrDefault(Sign(cell)),
        "chance" => -1,
        _ => null,
    };

    /// <summary>
    /// Cells that can't be taken for a rude gesture: no narrow tower with steep sides stands over lower blunt neighbours, and no shaft between two knobs.
    /// </summary>
    public static bool IsSeemlyFigure(IEnumerable<Spot> cells)
    {
        var rows = cells.GroupBy(static cell => cell.Row).OrderBy(static row => row.Key).Select(static row => RunsOf([.. row.Select(static cell => cell.Column).Order()])).ToList();
        if (rows[0] is not [var top])
            return true;
        int height = rows.TakeWhile(row => row is [var only] && only == top).Count();
        if (top.Width <= TowerWidth && height > 1 && height < rows.Count && HasShoulders(top, rows[height]))
            return false;
        int knobs = rows.FindIndex(static row => row.Count > 1 || row[0].Width > ShaftWidth);
        return knobs < 3 || rows[knobs] is not [{ Width: <= KnobWidth }, var shaft, { Width: <= KnobWidth }] || rows[knobs - 1][0] != shaft || rows[knobs - 2][0] != shaft;
    }

    /// <summary>The cells of the highest rows, counted from the first one.</summary>
    private List<Spot> Head() => [.. Cells.Select(cell => cell with { Row = cell.Row - Cells[0].Row }).TakeWhile(static cell => cell.Row < HeadRows)];

    /// <summary>How many connected cells are in the line through this one.</summary>
    private int RunThrough(Spot cell, int down, int right)
    {
        return 1 + Reach(1) + Reach(-1);

        int Reach(int way) => Enumerable.Range(1, Match).TakeWhile(step => AreInOneRoom(cell, new(cell.Row + way * step * down, cell.Column + way * step * right))).Count();
    }

    /// <summary>How many cells lack their mirror image when columns with this sum mirror each other.</summary>
    private int CellsWithoutMirror(int sum) => Cells.Count(cell => !Has(cell with { Column = sum - cell.Column }));

    /// <summary>The gaps that are connected to the row around the board.</summary>
    private HashSet<Spot> Outside()
    {
        List<Spot> outside = [new(-1, -1)];
        HashSet<Spot> seen = [.. outside];
        for (int i = 0; i < outside.Count; i++)
            outside.AddRange(Neighbours(outside[i]).Where(cell => IsInFrame(cell) && !Has(cell) && seen.Add(cell)));
        return seen;
    }

    private static Layout Mirrored(Layout layout, bool isLeft)
    {
        int last = layout.Columns - 1;
        return new(layout.Name + (isLeft ? "-left" : "-right"), layout.Source, [.. layout.Grids.Select(grid => grid.Select(MirroredRow).ToArray())]);

        string MirroredRow(string row) => string.Concat(row.Select((_, column) => row[isLeft ? Math.Min(column, last - column) : Math.Max(column, last - column)]));
    }

    /// <summary>Each side of the tower has a gap with something beyond it, or a wide flat roof.</summary>
    private static bool HasShoulders((int First, int Width) tower, List<(int First, int Width)> row)
    {
        int last = tower.First + tower.Width;
        int left = row.Sum(run => Math.Clamp(tower.First - run.First, 0, run.Width));
        int right = row.Sum(run => Math.Clamp(run.First + run.Width - last, 0, run.Width));
        bool isApart = row.Contains(tower) || row.TrueForAll(run => run.First + run.Width <= tower.First || run.First >= last);
        return left > 1 && right > 1 && (isApart || left >= TowerWidth && right >= TowerWidth);
    }

    /// <summary>The runs of connected cells in a row.</summary>
    private static List<(int First, int Width)> RunsOf(List<int> columns)
        => [.. columns.Where(column => !columns.Contains(column - 1)).Select(first => (first, Enumerable.Range(first, columns[^1] - first + 1).TakeWhile(columns.Contains).Count()))];

    private static bool HasGap(IEnumerable<IGrouping<int, int>> lines) => lines.Any(static line => line.Max() - line.Min() >= line.Count());

    /// <summary>On the board or in the row around it.</summary>
    private bool IsInFrame(Spot cell) => cell.Row >= -1 && cell.Row <= Layout.Rows && cell.Column >= -1 && cell.Column <= Layout.Columns;

    private static char SignOf(string code) => code.Trim() == "0" ? '#' : '.';

    private char Sign(Spot cell) => Layout.Grids[0][cell.Row][cell.Column];
}
