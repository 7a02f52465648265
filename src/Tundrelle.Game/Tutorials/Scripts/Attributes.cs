using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tutorials.Scripts;

/// <summary>A script or the table of lessons cannot be read.</summary>
public sealed class LessonException(string file, int line, string message) : Exception(message)
{
    public ContentFault Fault => new(file, line, Message);
}

/// <summary>Reads the attributes of one element of a lesson file. A missing one is null or empty; a malformed one throws.</summary>
internal sealed class Attributes(XElement element, string file)
{
    private readonly HashSet<string> _asked = [];

    public int Line => ((IXmlLineInfo)element).LineNumber;

    public static XElement Parse(string text, string file)
    {
        try
        {
            return XElement.Parse(text, LoadOptions.SetLineInfo);
        }
        catch (XmlException error)
        {
            throw new LessonException(file, error.LineNumber, error.Message);
        }
    }

    public LessonException Fault(string message) => new(file, Line, message);

    public string? Text(string name)
    {
        _asked.Add(name);
        return element.Attribute(name)?.Value is { Length: > 0 } text ? text : null;
    }

    public string[] Words(string name) => Text(name)?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    public float? Number(string name) => Text(name) is { } text ? ToNumber(text) : null;

    public int[] Integers(string name) => Array.ConvertAll(Words(name), word => (int)ToNumber(word));

    public bool? Flag(string name) => Text(name) is not { } text ? null : bool.TryParse(text, out bool flag) ? flag : throw Fault($"'{text}' is not true or false");

    public T? Word<T>(string name) where T : struct, Enum
        => Text(name) is not { } text ? null : Enum.TryParse(text, out T word) ? word : throw Fault($"'{text}' is none of {string.Join(", ", Enum.GetNames<T>())}");

    public Vector2? Point(string name) => Words(name) switch
    {
        [] => null,
        [var x, var y] => new Vector2(ToNumber(x), ToNumber(y)),
        _ => throw Fault($"'{name}' takes two numbers"),
    };

    /// <summary>Cells as "row_column"; "3_2..4_5" is every cell of that rectangle.</summary>
    public CellPosition[] Cells(string name) =>
    [
        .. from word in Words(name)
           let corners = Array.ConvertAll(word.Split(".."), ToCell)
           from row in Between(corners[0].Row, corners[^1].Row)
           from column in Between(corners[0].Column, corners[^1].Column)
           select new CellPosition(row, column),
    ];

    /// <summary>Sets the properties that the attributes name.</summary>
    public T Into<T>(T target) where T : class
    {
        foreach (var property in typeof(T).GetProperties().Where(static property => property.CanWrite))
        {
            string name = char.ToLowerInvariant(property.Name[0]) + property.Name[1..];
            if (Text(name) is not null)
                property.SetValue(target, ValueOf(name, Nullable.GetUnderlyingType(property.PropertyType) ?? property.PropertyType));
        }
        RefuseOthers();
        return target;
    }

    /// <summary>Throws for an attribute that nothing has asked for, which is a misspelling.</summary>
    public void RefuseOthers()
    {
        if (element.Attributes().FirstOrDefault(attribute => !_asked.Contains(attribute.Name.LocalName)) is { } other)
            throw Fault($"'{element.Name}' has no attribute '{other.Name}'");
    }

    private static IEnumerable<int> Between(int one, int other) => Enumerable.Range(Math.Min(one, other), Math.Abs(one - other) + 1);

    private object ValueOf(string name, Type type)
    {
        if (type == typeof(bool))
            return Flag(name)!;
        if (type == typeof(int))
            return (int)Number(name)!;
        if (type == typeof(CellPosition))
            return ToCell(Text(name)!);
        return type == typeof(IReadOnlyList<int>) ? Integers(name) : Cells(name);
    }

    private float ToNumber(string text)
        => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw Fault($"'{text}' is no number");

    private CellPosition ToCell(string text)
        => text.Split('_') is [var row, var column] && int.TryParse(row, out int rowIndex) && int.TryParse(column, out int columnIndex)
            ? new CellPosition(rowIndex, columnIndex) : throw Fault($"'{text}' is no cell");
}
