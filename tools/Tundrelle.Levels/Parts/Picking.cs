namespace Tundrelle.Levels.Parts;

/// <summary>Picks cells, or blocks of them, that stand in formation: in pairs on both sides of the middle, as a row or a rectangle.</summary>
internal sealed class Picking
{
    private const int MostGap = 3;

    private readonly Outline _outline;
    private readonly (int Rows, int Columns) _size;
    private readonly double _middleRow;

    private Picking(Outline outline, IReadOnlySet<Spot> zone, (int Rows, int Columns) size)
        => (_outline, _size, _middleRow) = (outline, size, zone.Count == 0 ? 0 : zone.Average(static cell => cell.Row));

    /// <returns>The cells that the objects cover; null when the zone has no room for them.</returns>
    public static HashSet<Spot>? Pick(Outline outline, IReadOnlySet<Spot> zone, int count, (int Rows, int Columns) size)
    {
        var picking = new Picking(outline, zone, size);
        return picking.Choose([.. zone.Where(corner => picking.Block(corner).All(zone.Contains))], count) is { } corners ? [.. corners.SelectMany(picking.Block)] : null;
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

    private IEnumerable<Spot> Block(Spot corner)
    {
        for (int row = 0; row < _size.Rows; row++)
        {
            for (int column = 0; column < _size.Columns; column++)
                yield return new(corner.Row + row, corner.Column + column);
        }
    }

    /// <summary>The corner of the block on the other side of the middle.</summary>
    private Spot Opposite(Spot corner)
    {
        var (first, last) = _outline.Span(corner.Row);
        return corner with { Column = first + last - corner.Column - (_size.Columns - 1) };
    }

    /// <summary>No two of the objects touch.</summary>
    private bool IsApart(Spot[] corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            for (int j = i + 1; j < corners.Length; j++)
            {
                var (rows, columns) = (Math.Abs(corners[i].Row - corners[j].Row), Math.Abs(corners[i].Column - corners[j].Column));
                if (rows <= _size.Rows && columns < _size.Columns || rows < _size.Rows && columns <= _size.Columns)
                    return false;
            }
        }
        return true;
    }

    /// <summary>Rectangles first, then those near the middle of the zone, with a gap but not at its far ends.</summary>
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
        return (isRegular ? 2 : 0) + Math.Min(gap, MostGap) - Math.Max(0, gap - MostGap) / 3 - Math.Abs(row - _middleRow) / 4;
    }
}
