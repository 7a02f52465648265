using System.Xml.Linq;
using Tundrelle.Levels.Layouts;

namespace Tundrelle.Levels.Composing;

/// <summary>The level that is being composed: its cells, and the elements of its file that are settled so far.</summary>
internal sealed class Sketch
{
    private const int ObjectiveFlags = 11;

    private readonly Cell[][] _rows;
    private readonly bool[] _objectives = new bool[ObjectiveFlags];
    private int _colorsDealt;

    public Sketch(Layout layout, Recipe recipe)
    {
        (Palette, IsMirrored) = (recipe.Colors, recipe.IsMirrored);
        _rows = [.. Enumerable.Range(0, layout.Rows).Select(row => Enumerable.Range(0, layout.Columns).Select(column => CellAt(row, column)).ToArray())];

        Cell CellAt(int row, int column)
            => new(row, column, string.Concat(layout.Grids.Select(grid => grid[row][IsMirrored ? layout.Columns - 1 - column : column])));
    }

    public XElement Root { get; } = new("Level");

    public IReadOnlyList<int> Palette { get; }

    public bool IsMirrored { get; }

    public IReadOnlyList<Cell[]> Rows => _rows;

    /// <summary>Row by row from the left, the order of all lists in a level file.</summary>
    public IEnumerable<Cell> Cells => _rows.SelectMany(static row => row);

    public IReadOnlyList<bool> Objectives => _objectives;

    /// <summary>The cells of a place in the order in which they were drawn, so that a mirrored level pairs and colours them alike.</summary>
    public List<Cell> Place(string sign, SourceLine source)
    {
        List<Cell> cells = [.. _rows.SelectMany(row => IsMirrored ? Enumerable.Reverse(row) : row).Where(cell => cell.Signs.Contains(sign))];
        return sign.Length == 1 && cells.Count > 0 ? cells : throw source.Fault($"the grid has no place '{sign}'");
    }

    /// <summary>Null beyond the board and on a gap.</summary>
    public Cell? At(int row, int column) => _rows.ElementAtOrDefault(row)?.ElementAtOrDefault(column) is { Cover: not "gap" } cell ? cell : null;

    public IEnumerable<Cell> Beside(Cell cell)
        => new[] { At(cell.Row - 1, cell.Column), At(cell.Row, cell.Column - 1), At(cell.Row, cell.Column + 1), At(cell.Row + 1, cell.Column) }.OfType<Cell>();

    /// <summary>The colours that the term names in turn, or else those of the level.</summary>
    public int NextColor(Term term) => term.Colors.Count > 0 ? term.NextColor() : Palette[_colorsDealt++ % Palette.Count];

    public void Ask(Objective objective) => _objectives[(int)objective] = true;

    /// <summary>The text of an element; a path such as Orders/No names one in a group.</summary>
    public string? Get(string path) => path.Split('/').Aggregate((XElement?)Root, static (group, name) => group?.Element(name))?.Value;

    public void Set(string path, object value)
    {
        var element = Root;
        foreach (string name in path.Split('/'))
        {
            if (element.Element(name) is null)
                element.Add(new XElement(name));
            element = element.Element(name)!;
        }
        element.Value = $"{value}";
    }

    /// <summary>Sets those of the settings, written as "path=value path=value", that have no value yet.</summary>
    public void SetUsual(string settings)
    {
        foreach (string[] setting in settings.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static setting => setting.Split('=')))
            Set(setting[0], Get(setting[0]) ?? setting[1]);
    }

    /// <summary>Adds an item to a list.</summary>
    public void Add(string path, object item, char separator = ',') => Set(path, Get(path) is { } list ? $"{list}{separator}{item}" : item);

    /// <summary>Sets a list of ids and the list of their chances, which are equal.</summary>
    public void SetEvenChances(string ids, string chances, IReadOnlyList<int> items)
    {
        Set(ids, string.Join(',', items));
        Set(chances, string.Join(',', items.Select((_, index) => (100 + index) / items.Count)));
    }
}
