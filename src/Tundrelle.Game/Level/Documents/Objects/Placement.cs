namespace Tundrelle.Game.Level.Documents;

/// <summary>Where an object of several cells stands: its first cell and its size in rows and columns.</summary>
public readonly record struct Placement(CellPosition Anchor, ObjectSize Rows, ObjectSize Columns)
{
    private const int EmptySlot = -1;

    /// <summary>
    /// The placements of one family of objects, none for a slot that is empty: lists that belong to the family count the slots.
    /// </summary>
    internal static IReadOnlyList<Placement?> ReadAll(LevelSource source, in PlacementNames names)
    {
        var rows = source.Numbers(names.Row, EmptySlot);
        var columns = source.Partner(names.Row, rows.Count, names.Column, source.Numbers(names.Column, EmptySlot));
        var heights = source.Partner(names.Row, rows.Count, names.Height, source.Numbers(names.Height, EmptySlot));
        var widths = source.Partner(names.Row, rows.Count, names.Width, source.Numbers(names.Width, EmptySlot));

        var placements = new Placement?[rows.Count];
        for (int slot = 0; slot < placements.Length; slot++)
        {
            if (rows[slot] == EmptySlot || columns[slot] == EmptySlot)
                continue;
            if (!source.IsOnBoard(rows[slot], columns[slot]))
                throw source.Fault(names.Row, $"item {slot + 1}: the cell ({rows[slot]}, {columns[slot]}) is not on the board");
            if (heights[slot] < 1 || widths[slot] < 1)
                throw source.Fault(names.Height, $"item {slot + 1}: an object covers at least one cell");
            placements[slot] = new(new(rows[slot], columns[slot]), ObjectSize.FromFile(heights[slot]), ObjectSize.FromFile(widths[slot]));
        }
        return placements;
    }

    internal static void WriteAll(LevelTarget target, in PlacementNames names, IEnumerable<Placement> placements)
    {
        target.List(names.Row, placements.Select(placement => placement.Anchor.Row));
        target.List(names.Column, placements.Select(placement => placement.Anchor.Column));
        target.List(names.Height, placements.Select(placement => placement.Rows));
        target.List(names.Width, placements.Select(placement => placement.Columns));
    }
}

/// <summary>The four elements that hold the placements of one family.</summary>
internal readonly record struct PlacementNames(string Row, string Column, string Height, string Width)
{
    public static PlacementNames Of(string family)
        => new(family + "BlockX", family + "BlockY", family + "SizeRow", family + "SizeCol");
}
