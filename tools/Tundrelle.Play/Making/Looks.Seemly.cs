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

    private bool IsUnseemly(List<Place> pieces) => HasUnseemlyWalls()
        || HasBarBetweenBlocks(pieces.SelectMany(static place => place.Cells))
        || pieces.Exists(HasBarBetween)
        || pieces.Exists(HasTowerOver)
        || pieces.Exists(HasPairOnBody);

    private bool HasUnseemlyWalls()
    {
        if (!_walls.Shows || _walls.Cells.Count == 0)
            return false;
        if (!Outline.IsSeemlyFigure(_walls.Cells) || HasBarBetweenBlocks(_walls.Cells))
            return true;
        // Large prizes draw the eye away from these.
        return !HasLargePrizes && (HasLoneBar(_walls.Cells) || IsTwoLumps(_walls.Cells));
    }

    /// <summary>Two blocks with an upright bar between them that stands higher.</summary>
    private static bool HasBarBetweenBlocks(IEnumerable<Spot> cells)
    {
        if (Outline.Patches(cells.Distinct()) is not { Count: 3 } patches)
            return false;
        patches.Sort(static (one, other) => one.Min(static cell => cell.Column).CompareTo(other.Min(static cell => cell.Column)));
        var (rows, columns) = BoxOf(patches[1]);
        return rows > columns && columns <= WidestBar && patches[0].Max(static cell => cell.Column) < patches[1].Min(static cell => cell.Column)
            && patches[1].Min(static cell => cell.Row) < patches[0].Min(static cell => cell.Row);
    }

    /// <summary>An upright bar of wall between two large pieces that it overtops, and nothing beside them.</summary>
    private bool HasBarBetween(Place place)
    {
        if (!_walls.Shows || Outline.Patches(place.Cells) is not [{ Count: >= SmallestPen } one, { Count: >= SmallestPen } other])
            return false;
        var (first, last) = (one.Min(static cell => cell.Row), one.Max(static cell => cell.Row));
        var beside = _walls.Cells.Where(cell => cell.Row >= first && cell.Row <= last).ToList();
        return beside.Count > last - first && BoxOf(beside).Columns <= WidestBar && _walls.Cells.Count(cell => cell.Row == first - 1) is > 0 and <= WidestBar
            && beside.TrueForAll(cell => one.Exists(piece => piece.Column < cell.Column) != other.Exists(piece => piece.Column < cell.Column));
    }

    /// <summary>The figure rises as a narrow tower over two large pieces side by side.</summary>
    private bool HasTowerOver(Place place) => Outline.Patches(place.Cells) is [{ Count: >= SmallestPen } one, { Count: >= SmallestPen } other] && one[0].Row == other[0].Row
        && _outline.Cells.GroupBy(static cell => cell.Row).Take(TowerRows).All(row => row.Count() <= TowerWidth && Outline.Patches(row).Count == 1 && row.Key < one[0].Row);

    /// <summary>An upright bar with nothing beside it.</summary>
    private static bool HasLoneBar(IEnumerable<Spot> cells)
    {
        var rows = cells.GroupBy(static cell => cell.Row).Where(static row => Outline.Patches(row).Count == 1).ToDictionary(static row => row.Key, static row => row.Count());
        return Enumerable.Range(1, WidestBar).Any(width => rows.Keys.Any(first => Enumerable.Range(first, width + 1).All(row => rows.GetValueOrDefault(row, int.MaxValue) <= width)));
    }

    /// <summary>Nothing but two small lumps.</summary>
    private static bool IsTwoLumps(IEnumerable<Spot> cells) => Outline.Patches(cells) is [var one, var other] && BoxOf(one) == s_lump && BoxOf(other) == s_lump;

    /// <summary>Two large pieces stand side by side without walls around them, on a figure with legs, over a waist or a stem, or right under a neck.</summary>
    private bool HasPairOnBody(Place place)
    {
        if (!_outline.IsSymmetric || !place.Shows || !IsPair(place) || _walls.Shows && _walls.Cells.Any(wall => place.Cells.Any(cell => Touch(cell, wall))))
            return false;
        var (top, foot) = (place.Cells.Min(static cell => cell.Row), place.Cells.Max(static cell => cell.Row));
        bool hasLegs = _outline.Cells.GroupBy(static cell => cell.Row).TakeLast(LegRows).All(static row => Outline.Patches(row).Count == 2);
        bool hasWaist = Enumerable.Range(foot + 1, _outline.Layout.Rows).Any(row => IsNarrow(row, row + 1, WaistWidth));
        bool hasNeck = IsNarrow(top - 1, top - 2, WidestBar);
        return hasLegs || hasWaist || hasNeck;

        static bool Touch(Spot one, Spot other) => Math.Abs(one.Row - other.Row) <= 1 && Math.Abs(one.Column - other.Column) <= 1;
    }

    private static bool IsPair(Place place) => Outline.Patches(place.Cells) is [{ Count: >= SmallestPen } one, { Count: >= SmallestPen } other] && one[0].Row == other[0].Row
        && BoxOf(place.Cells).Columns - BoxOf(one).Columns - BoxOf(other).Columns <= WidestGap;

    /// <summary>The figure is narrow in a row, and no narrower in the next one: it does not just end there.</summary>
    private bool IsNarrow(int row, int next, int width)
    {
        var (cells, beyond) = (_outline.Cells.Where(cell => cell.Row == row).ToList(), _outline.Cells.Where(cell => cell.Row == next).ToList());
        return cells.Count > 0 && cells.Count <= width && beyond.Count >= cells.Count && Outline.Patches(cells).Count == 1 && Outline.Patches(beyond).Count == 1;
    }
}
