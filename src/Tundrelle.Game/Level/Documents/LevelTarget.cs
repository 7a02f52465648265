using System.Globalization;
using System.Xml.Linq;

namespace Tundrelle.Game.Level.Documents;

/// <summary>Writes typed values into one group of elements. Null and empty values write no element.</summary>
internal sealed class LevelTarget(XElement group)
{
    public LevelTarget Group(string name)
    {
        var child = new XElement(name);
        group.Add(child);
        return new(child);
    }

    public void Text(string name, string text) => group.Add(new XElement(name, text));

    public void Number(string name, int? number)
    {
        if (number is { } value)
            Text(name, Format(value));
    }

    public void Fraction(string name, float? number)
    {
        if (number is { } value)
            Text(name, Format(value));
    }

    public void Flag(string name, bool flag) => Text(name, Format(flag));

    public void List<T>(string name, IEnumerable<T> items, char separator = ',')
    {
        string text = Join(items, separator);
        if (text.Length > 0)
            Text(name, text);
    }

    /// <summary>A list whose items may be empty; those at its end are left out.</summary>
    public void SparseList<T>(string name, IEnumerable<T> items)
    {
        string text = Join(items).TrimEnd(',');
        if (text.Length > 0)
            Text(name, text);
    }

    public void WeightedIds(string idName, string chanceName, IReadOnlyList<WeightedId> chances)
    {
        List(idName, chances.Select(chance => chance.Id));
        List(chanceName, chances.Select(chance => chance.Percent));
    }

    /// <summary>The counterpart of <see cref="LevelSource.WeightedColors"/>.</summary>
    public void WeightedColors(string colorName, string chanceName, IReadOnlyList<WeightedId> chances)
    {
        List(colorName, chances.Select(chance => chance.Id));
        List(chanceName, chances.OrderBy(chance => chance.Id).Select(chance => chance.Percent));
    }

    public static string Join<T>(IEnumerable<T> items, char separator = ',')
        => string.Join(separator, items.Select(item => Format(item)));

    /// <summary>Culture-independent: numbers with a decimal point, flags as True and False.</summary>
    private static string Format<T>(T item) => Convert.ToString(item, CultureInfo.InvariantCulture) ?? "";
}
