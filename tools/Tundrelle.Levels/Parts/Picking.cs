namespace Tundrelle.Levels.Parts;

/// <summary>Picks cells, or shapes of several, that stand in formation: in pairs on both sides of the middle, as a row or a rectangle.</summary>
internal sealed class Picking
{
    private const int MostGap = 3;

    /// <summary>Things stand in as many rooms as they can.</summary>
    private const int PointsPerRoom = 4;

    private readonly Outline _outline;
    private readonly IReadOnlyList<string> _shape;
    private readonly double _middleRow;

    private Picking(Outline outline, IReadOnlySet<Spot> zone, IReadOnlyList<string> shape)
        => (_outline, _shape, _middleRow) = (outline, shape, zone.Count == 0 ? 0 : zone.Average(static cell => cell.Row));

    private int Rows => _shape.Count;

    private int Columns => _shape[0].Length;

    /// <returns>The cells that the objects cover; null when the zone has no room for them.</returns>
    public static HashSet<Spot>? Pick(Outline outline, IReadOnlySet<Spot> zone, int count, IReadOnlyList<string> shape)
    {
        var picking = new Picking(outline, zone, shape);
        var corners = zone.SelectMany(picking.CornersOver).Distinct().Where(corner => picking.CellsOf(corner).All(zone.Contains));
        return picking.Choose([.. corners], count) is { } chosen ? [.. chosen.SelectMany(picking.CellsOf)] : null;
    }

    /// <returns>The upper left corners of the best formation.</returns>
    private Spot[]? Choose(List<Spot> corners, int count)
    {
        var known = corners.ToHashSet();
        var middles = corners.Where(corner => Opposite(corner) == corner).Select(static corner => (Spot[])[corner]).ToList();
        var pairs = corners.Where(corner => corner.Column < Opposite(corner).Column && known.Contains(Opposite(corner)))
            .Select(corner => (Spot[])[corner, Opposite(corner)]).Where(IsApart).ToList();
        return count switch
        {
            1 => Best(middles),
            2 => Best(pairs),
            3 => Best(from pair in pairs from middle in middles select (Spot[])[.. pair, .. middle]),
            4 => Best(Fours()),
            // The fifth stands in the midst of the others.
            _ => Best(Fours()) is { } four ? Best(middles.Select(middle => (Spot[])[.. four, .. middle])) : null,
        };

        IEnumerable<Spot[]> Fours() => pairs.Index().SelectMany(one => pairs.Skip(one.Index + 1).Select(two => (Spot[])[.. one.Item, .. two]));
    }

    private Spot[]? Best(IEnumerable<Spot[]> choices) => choices.OrderByDescending(Appeal).FirstOrDefault(IsApart);

    /// <summary>The upper left corners of all shapes that have this cell in their first row. The corner itself may be free.</summary>
    private IEnumerable<Spot> CornersOver(Spot cell) => Enumerable.Range(0, Columns).Select(left => cell with { Column = cell.Column - left });

    /// <summary>The cells of the shape in that place. Right of the middle it is mirrored.</summary>
    private IEnumerable<Spot> CellsOf(Spot corner)
    {
        bool isMirrored = corner.Column > Opposite(corner).Column;
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                if (_shape[row][isMirrored ? Columns - 1 - column : column] == 'X')
                    yield return new(corner.Row + row, corner.Column + column);
            }
        }
    }

    /// <summary>The corner of the shape on the other side of the middle.</summary>
    private Spot Opposite(Spot corner)
    {
        var (first, last) = _outline.Span(corner);
        return corner with { Column = first + last - corner.Column - (Columns - 1) };
    }

    private int RoomsWith(Spot[] corners)
        => _outline.Rooms.Count == 1 ? 0 : corners.Select(corner => _outline.RoomOf(CellsOf(corner).First())).Distinct().Count();

    /// <summary>No two of the objects touch.</summary>
    private bool IsApart(Spot[] corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            for (int j = i + 1; j < corners.Length; j++)
            {
                var (rows, columns) = (Math.Abs(corners[i].Row - corners[j].Row), Math.Abs(corners[i].Column - corners[j].Column));
                if (rows <= Rows && columns < Columns || rows < Rows && columns <= Columns)
                    return false;
            }
        }
        return true;
    }

    /// <summary>Those in most rooms first, then rectangles, then those near the middle of the zone, with a gap but not at its far ends.</summary>
    private double Appeal(Spot[] corners)
    {
        double gap = corners.Length == 1 ? 0 : double.MaxValue;
        double row = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            row += (double)corners[i].Row / corners.Length;
            for (int j = i + 1; j < corners.Length; j++)
                gap = Math.Min(gap, Math.Abs(corners[i].Row - corners[j].Row) + Math.Abs(corners[i].Column - corners[j].Column));
        }
        bool isRegular = corners.Length >= 4 && (corners[0].Row == corners[2].Row || corners[0].Column == corners[2].Column);
        return (isRegular ? 2 : 0) + PointsPerRoom * RoomsWith(corners) + Math.Min(gap, MostGap) - Math.Max(0, gap - MostGap) / 3 - Math.Abs(row - _middleRow) / 4;
    }
}
