using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Parts;

namespace Tundrelle.Play.Making;

/// <summary>What may be taken for a part of the body.</summary>
internal sealed partial class Looks
{
    private const int WidestBar = 3;
    private const int TowerRows = 3;
    private const int TowerWidth = 4;

    /// <summary>A waist or a stem is at most this wide.</summary>
    private const int WaistWidth = 5;

    /// <summary>A figure stands on legs when its lowest rows have two parts.</summary>
    private const int LegRows = 3;

    /// <summary>Two large pieces at most this many columns apart are seen as a pair.</summary>
    private const int WidestGap = 2;

    private static readonly (int Rows, int Columns) s_lump = (2, 2);

    /// <summary>Blocks that fill less of their rows and columns look like corners or steps.</summary>
    private static readonly (int Rows, int Columns)[] s_blocks = [(3, 2), (3, 3)];
    private const double LeastFull = .75;

    /// <summary>With this share of walls around them, two pieces stand in a frame.</summary>
    private const double LeastFramed = .5;

    private bool IsUnseemly(List<Place> pieces) => HasUnseemlyWalls()
        || HasBarBetweenBlocks(pieces.SelectMany(static place => place.Cells))
        || pieces.Exists(HasBarBetween)
        || pieces.Exists(HasTowerOver)
        || pieces.Exists(HasPairOnBody)
        || pieces.Exists(HasBarePair);

    private bool HasUnseemlyWalls()
    {
        if (!_walls.Shows || _walls.Cells.Count == 0)
            return false;
        if (!Outline.IsSeemlyFigure(_walls.Cells) || HasBarBetweenBlocks(_walls.Cells) || HasLoneBar(_walls.Cells) || IsBarOnFoot(_walls.Cells))
            return true;
        // Large prizes draw the eye away from these.
        return !HasLargePrizes && (IsTwoLumps(_walls.Cells) || IsTwoBlocks(_walls.Cells));
    }

    /// <summary>Two blocks with an upright bar between them that stands higher.</summary>
    private static bool HasBarBetweenBlocks(IEnumerable<Spot> cells)
    {
        if (Outline.Patches(cells.Distinct()) is not { Count: 3 } patches)
            return false;
        patches.Sort(static (one, other) => one.Min(static cell => cell.Column).CompareTo(other.Min(static cell => cell.Column)));
        var (left, bar) = (patches[0], patches[1]);
        var (rows, columns) = BoxOf(bar);
        bool isUpright = rows > columns && columns <= WidestBar;
        bool isBeside = left.Max(static cell => cell.Column) < bar.Min(static cell => cell.Column);
        return isUpright && isBeside && bar.Min(static cell => cell.Row) < left.Min(static cell => cell.Row);
    }

    /// <summary>An upright bar of wall between two large pieces that it overtops, and nothing beside them.</summary>
    private bool HasBarBetween(Place place)
    {
        if (!_walls.Shows || !place.Shows || Outline.Patches(place.Cells) is not [{ Count: >= SmallestPen } one, { Count: >= SmallestPen } other])
            return false;
        var (first, last) = (one.Min(static cell => cell.Row), one.Max(static cell => cell.Row));
        var beside = _walls.Cells.Where(cell => cell.Row >= first && cell.Row <= last).ToList();
        if (beside.Count <= last - first || BoxOf(beside).Columns > WidestBar)
            return false;
        int widthAbove = _walls.Cells.Count(cell => cell.Row == first - 1);
        return widthAbove is > 0 and <= TowerWidth && beside.TrueForAll(cell => IsLeftOf(one, cell) != IsLeftOf(other, cell));

        static bool IsLeftOf(List<Spot> pieces, Spot cell) => pieces.Exists(piece => piece.Column < cell.Column);
    }

    /// <summary>The figure rises as a narrow tower over two large pieces side by side.</summary>
    private bool HasTowerOver(Place place)
    {
        if (PairOf(place.Cells) is not var (one, _))
            return false;
        var top = _outline.Cells.GroupBy(static cell => cell.Row).Take(TowerRows);
        return top.All(row => row.Key < one[0].Row && row.Count() <= TowerWidth && Outline.Patches(row).Count == 1);
    }

    /// <summary>An upright bar with nothing beside it.</summary>
    private static bool HasLoneBar(IEnumerable<Spot> cells)
    {
        var wholeRows = cells.GroupBy(static cell => cell.Row).Where(static row => Outline.Patches(row).Count == 1);
        var widths = wholeRows.ToDictionary(static row => row.Key, static row => row.Count());
        return Enumerable.Range(1, WidestBar).Any(width => widths.Keys.Any(first => IsBar(first, width)));

        // The rows from the first one on are narrow, and more of them than they are wide.
        bool IsBar(int first, int width)
            => Enumerable.Range(first, width + 1).All(row => widths.GetValueOrDefault(row, int.MaxValue) <= width);
    }

    /// <summary>An upright bar on a wide foot, whatever the bar is filled with.</summary>
    private static bool IsBarOnFoot(IEnumerable<Spot> cells)
    {
        var rows = cells.GroupBy(static cell => cell.Row).OrderBy(static row => row.Key).Select(static row => row.ToList()).ToList();
        int height = rows.TakeWhile(static row => BoxOf(row).Columns <= WidestBar).Count();
        return height > WidestBar && height < rows.Count && Outline.Patches(rows[height]).Count == 1;
    }

    /// <summary>Nothing but two small lumps.</summary>
    private static bool IsTwoLumps(IEnumerable<Spot> cells)
        => Outline.Patches(cells) is [var one, var other] && BoxOf(one) == s_lump && BoxOf(other) == s_lump;

    /// <summary>Nothing but two blocks close to each other.</summary>
    private static bool IsTwoBlocks(IReadOnlyCollection<Spot> cells)
    {
        return HasClosePair(cells) && Outline.Patches(cells).TrueForAll(IsBlock);

        static bool IsBlock(List<Spot> patch)
            => BoxOf(patch) is var (rows, columns) && s_blocks.Contains((rows, columns)) && patch.Count >= LeastFull * rows * columns;
    }

    /// <summary>
    /// Two large pieces stand side by side without walls around them, on a figure with legs, over a waist or a stem, or right under a neck.
    /// </summary>
    private bool HasPairOnBody(Place place)
    {
        if (!_outline.IsSymmetric || !place.Shows || !HasClosePair(place.Cells))
            return false;
        if (_walls.Shows && _walls.Cells.Any(wall => place.Cells.Any(cell => Touch(cell, wall))))
            return false;
        var (top, foot) = (place.Cells.Min(static cell => cell.Row), place.Cells.Max(static cell => cell.Row));
        bool hasLegs = _outline.Cells.GroupBy(static cell => cell.Row).TakeLast(LegRows).All(static row => Outline.Patches(row).Count == 2);
        bool hasWaist = Enumerable.Range(foot + 1, _outline.Layout.Rows).Any(row => IsNarrow(row, row + 1, WaistWidth));
        bool hasNeck = IsNarrow(top - 1, top - 2, WidestBar);
        return hasLegs || hasWaist || hasNeck;
    }

    /// <summary>
    /// Two large pieces without a face lie side by side on a figure with arms, legs, a waist or a neckline, and no frame of walls is around them.
    /// </summary>
    private bool HasBarePair(Place place)
    {
        if (!_outline.IsSymmetric || _outline.Rooms.Count > 1 || !_outline.HasNotch || place.Things.Contains("bird"))
            return false;
        if (!place.Shows || !HasClosePair(place.Cells) || !place.Cells.All(cell => _outline.Has(Inwards(cell))))
            return false;
        var around = _outline.Cells.Where(cell => !place.Cells.Contains(cell) && place.Cells.Any(piece => Touch(cell, piece))).ToList();
        return !_walls.Shows || around.Count(_walls.Cells.Contains) <= LeastFramed * around.Count;

        // A gap between the two parts them, as it does shoes.
        Spot Inwards(Spot cell) => cell with { Column = cell.Column + Math.Sign(_outline.Mirror(cell).Column - cell.Column) };
    }

    private static bool Touch(Spot one, Spot other) => Math.Abs(one.Row - other.Row) <= 1 && Math.Abs(one.Column - other.Column) <= 1;

    private static bool HasClosePair(IReadOnlyCollection<Spot> cells)
        => PairOf(cells) is var (one, other) && BoxOf(cells).Columns - BoxOf(one).Columns - BoxOf(other).Columns <= WidestGap;

    /// <summary>The two parts of cells that are nothing but two large ones side by side; null for any others.</summary>
    private static (List<Spot> One, List<Spot> Other)? PairOf(IEnumerable<Spot> cells)
        => Outline.Patches(cells) is [{ Count: >= SmallestPen } one, { Count: >= SmallestPen } other] && one[0].Row == other[0].Row
            ? (one, other) : null;

    /// <summary>The figure is narrow in a row, and no narrower in the next one: it does not just end there.</summary>
    private bool IsNarrow(int row, int next, int width)
    {
        var (cells, beyond) = (CellsIn(row), CellsIn(next));
        bool isNarrow = cells.Count > 0 && cells.Count <= width && Outline.Patches(cells).Count == 1;
        return isNarrow && beyond.Count >= cells.Count && Outline.Patches(beyond).Count == 1;

        List<Spot> CellsIn(int line) => [.. _outline.Cells.Where(cell => cell.Row == line)];
    }
}
