using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Tundrelle.Game.Level.Documents;

/// <summary>
/// Reads typed values from one group of elements. A malformed value throws a
/// <see cref="LevelDocumentException"/> that names the element. An optional list is empty when its element is absent or empty.
/// </summary>
/// <param name="rows">The rows of the board, once they are known: no position may lie beyond them.</param>
internal sealed class LevelSource(XElement group, string file, int rows = 0, int columns = 0)
{
    /// <summary>Far above 100, because some lists hold a count in place of a chance.</summary>
    private const int HighestWeight = 1000;

    public LevelSource OnBoard(int boardRows, int boardColumns) => new(group, file, boardRows, boardColumns);

    public bool Has(string name) => group.Element(name) is not null;

    public LevelSource? Group(string name)
        => group.Element(name) is { } child ? new(child, file, rows, columns) : null;

    /// <summary>The groups of this name at any depth.</summary>
    public IEnumerable<LevelSource> GroupsBelow(string name)
        => group.Descendants(name).Select(child => new LevelSource(child, file, rows, columns));

    public string? Text(string name) => group.Element(name) is { } element ? TextOf(element) : null;

    public string RequiredText(string name) => TextOf(Required(name));

    public int? Number(string name, int min = int.MinValue, int max = int.MaxValue)
        => group.Element(name) is { } element ? ToNumber(element, TextOf(element), min, max) : null;

    public int RequiredNumber(string name, int min = int.MinValue, int max = int.MaxValue)
        => Number(name, min, max) ?? throw Missing(name);

    public float? Fraction(string name)
        => group.Element(name) is { } element ? ToFraction(element, TextOf(element)) : null;

    public bool? Flag(string name) => group.Element(name) is { } element ? ToFlag(element, TextOf(element)) : null;

    public bool RequiredFlag(string name) => Flag(name) ?? throw Missing(name);

    public IReadOnlyList<int> Numbers(string name, int min = int.MinValue, int max = int.MaxValue)
        => List(name, ',', (element, item) => ToNumber(element, item, min, max));

    public IReadOnlyList<int> RequiredNumbers(string name, int min = int.MinValue, int max = int.MaxValue)
    {
        var numbers = Numbers(name, min, max);
        return numbers.Count > 0 ? numbers : throw (Has(name) ? Fault(name, "empty") : Missing(name));
    }

    public IReadOnlyList<bool> Flags(string name) => List(name, ',', ToFlag);

    /// <summary>The raw items, for lists whose items are lists themselves or may be empty.</summary>
    public IReadOnlyList<string> Items(string name, char separator = ',') => List(name, separator, (_, item) => item);

    /// <summary>Splits one item of <see cref="Items"/>.</summary>
    public IReadOnlyList<int> Numbers(string name, string item, char separator, int min = int.MinValue, int max = int.MaxValue)
        => Array.ConvertAll(item.Split(separator), part => ToNumber(Required(name), part, min, max));

    public IReadOnlyList<int> BoardColumns(string name) => Numbers(name, 0, columns - 1);

    /// <summary>The board's columns in a list. Other items, such as a column that was taken off the board, are passed over.</summary>
    public IReadOnlyList<int> KnownColumns(string name) =>
    [
        .. Items(name)
            .Select(static item => int.TryParse(item, CultureInfo.InvariantCulture, out int column) ? column : -1)
            .Where(column => IsOnBoard(0, column)),
    ];

    public bool IsOnBoard(int row, int column) => row >= 0 && row < rows && column >= 0 && column < columns;

    public CellPosition RequiredCell(string rowName, string columnName)
        => new(RequiredNumber(rowName, 0, rows - 1), RequiredNumber(columnName, 0, columns - 1));

    /// <summary>A list of ids and, in a second list, the chance of each.</summary>
    public IReadOnlyList<WeightedId> WeightedIds(string idName, string chanceName, int min = 0, int max = int.MaxValue)
    {
        var ids = Numbers(idName, min, max);
        if (ids.Count == 0)
            return [];
        var percents = Percents(idName, ids.Count, chanceName);
        return [.. ids.Zip(percents, (id, percent) => new WeightedId(id, percent))];
    }

    /// <summary>
    /// A list of colours and a list of chances that belong to the colours in ascending order, whatever the order of the first list.
    /// </summary>
    public IReadOnlyList<WeightedId> WeightedColors(string colorName, string chanceName)
    {
        var colors = RequiredNumbers(colorName, 1, Candy.Colors);
        var percents = Percents(colorName, colors.Count, chanceName);
        int[] ascending = [.. colors.Order()];
        return [.. colors.Select(color => new WeightedId(color, percents[Array.IndexOf(ascending, color)]))];
    }

    /// <summary>Checks that the list <paramref name="name"/> has an item for each item of the list it belongs to.</summary>
    public IReadOnlyList<T> Partner<T>(string ownerName, int count, string name, IReadOnlyList<T> items)
        => items.Count == count ? items
        : !Has(name) ? throw Missing(name, $"{ownerName} needs it")
        : throw Fault(name, $"{items.Count} items, but {ownerName} has {count}");

    public LevelDocumentException Missing(string name, string reason = "")
        => Fault(group, name, reason.Length > 0 ? $"missing, but {reason}" : "missing");

    public LevelDocumentException Fault(string name, string problem)
        => Fault(group.Element(name) ?? group, name, problem);

    /// <summary>An error that names this group itself.</summary>
    public LevelDocumentException Fault(string problem) => Fault(group, group.Name.LocalName, problem);

    /// <summary>The group's own text as a list of whole numbers.</summary>
    public int[] OwnNumbers(int min = int.MinValue, int max = int.MaxValue)
        => Array.ConvertAll(TextOf(group).Split(','), item => ToNumber(group, item, min, max));

    private IReadOnlyList<float> Percents(string ownerName, int count, string name)
    {
        var percents = Partner(ownerName, count, name, List(name, ',', ToFraction));
        return percents.All(percent => percent is >= WeightedId.Unset and <= HighestWeight)
            ? percents
            : throw Fault(name, $"a weight lies between {WeightedId.Unset} and {HighestWeight}");
    }

    private XElement Required(string name) => group.Element(name) ?? throw Missing(name);

    private IReadOnlyList<T> List<T>(string name, char separator, Func<XElement, string, T> parse)
    {
        if (group.Element(name) is not { } element || TextOf(element) is not { Length: > 0 } text)
            return [];
        return Array.ConvertAll(text.Split(separator), item => parse(element, item));
    }

    private string TextOf(XElement element)
        => element.HasElements ? throw Fault(element, element.Name.LocalName, "holds elements instead of text") : element.Value.Trim();

    private int ToNumber(XElement element, string item, int min, int max)
    {
        if (!int.TryParse(item, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
            throw Fault(element, element.Name.LocalName, $"\"{item}\" is not a whole number");
        if (number < min || number > max)
            throw Fault(element, element.Name.LocalName, max == int.MaxValue ? $"{number} is below {min}" : $"{number} is not in {min} to {max}");
        return number;
    }

    private float ToFraction(XElement element, string item)
        => float.TryParse(item, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw Fault(element, element.Name.LocalName, $"\"{item}\" is not a number");

    private bool ToFlag(XElement element, string item)
        => bool.TryParse(item, out bool flag) ? flag : throw Fault(element, element.Name.LocalName, $"\"{item}\" is neither True nor False");

    private LevelDocumentException Fault(XElement place, string name, string problem)
    {
        IXmlLineInfo position = place;
        return new(file, name, position.LineNumber, position.LinePosition, problem);
    }
}
