namespace Tundrelle.Levels.Parts;

/// <summary>Colours the plain candies of a board in fields of two colours each.</summary>
internal sealed class Painting(Outline outline)
{
    /// <summary>A smaller field looks like a slip of the brush.</summary>
    private const int SmallestField = 3;

    /// <summary>Colours 1 and 3 stand on the odd cells of the board and 2 and 4 on the even ones, so that no two neighbours match.</summary>
    private static readonly string[] s_colors = ["24", "13"];

    /// <summary>The cells of the two kinds of fields: 0 or 1. The others are left to chance.</summary>
    private readonly Dictionary<Spot, int> _fields = [];

    /// <param name="number">An even one gives colours 1 and 2, an odd one 3 and 4, and one below zero leaves the cell to chance.</param>
    public void Paint(Spot cell, int number)
    {
        if (number >= 0)
            _fields[cell] = number % 2;
    }

    /// <summary>Gives the smallest fields the colours of those around them.</summary>
    /// <param name="covered">Cells whose candies do not show.</param>
    public void Smooth(IReadOnlySet<Spot> covered)
    {
        var open = _fields.Keys.Where(cell => !covered.Contains(cell)).ToHashSet();
        foreach (var field in Outline.Patches(open, (one, two) => _fields[one] == _fields[two]).Where(static field => field.Count < SmallestField))
        {
            if (field.SelectMany(Outline.Neighbours).Any(other => open.Contains(other) && !field.Contains(other)))
                field.ForEach(cell => _fields[cell] = 1 - _fields[cell]);
        }
    }

    /// <summary>The number of a cell's colour in the level's palette, or a dot.</summary>
    public char SignOf(Spot cell)
    {
        int odd = (cell.Row + (outline.Layout.Columns % 2 == 1 ? cell.Column : outline.Side(cell))) % 2;
        return _fields.TryGetValue(cell, out int field) ? s_colors[odd][field] : '.';
    }
}
