using System.Collections.Immutable;
using System.Globalization;

namespace Tundrelle.Game.Profile.Documents;

/// <summary>One element of a player document: a name and attributes. Immutable, so the background writer can read it at any time.</summary>
public sealed class DocumentEntry(string name, ImmutableArray<(string Name, string Value)> attributes)
{
    public string Name { get; } = name;

    public ImmutableArray<(string Name, string Value)> Attributes { get; } = attributes;

    /// <summary>The value of an attribute; null when it is missing.</summary>
    public string? this[string attribute] => IndexOf(attribute) is >= 0 and int index ? Attributes[index].Value : null;

    public static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>0 for a text that is missing or not an integer.</summary>
    public static int ToNumber(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;

    /// <inheritdoc cref="ToNumber"/>
    public int Number(string attribute) => ToNumber(this[attribute]);

    public DocumentEntry With(string attribute, int value) => With(attribute, Text(value));

    /// <summary>A copy with the attribute set; a new attribute goes to the end.</summary>
    public DocumentEntry With(string attribute, string value) => IndexOf(attribute) switch
    {
        < 0 => new(Name, Attributes.Add((attribute, value))),
        int index => Attributes[index].Value == value ? this : new(Name, Attributes.SetItem(index, (attribute, value))),
    };

    /// <summary>A copy with the missing ones of these attributes appended.</summary>
    public DocumentEntry WithMissing(IEnumerable<(string Name, string Value)> defaults)
        => defaults.Aggregate(this, static (entry, item) => entry[item.Name] is null ? entry.With(item.Name, item.Value) : entry);

    private int IndexOf(string attribute)
    {
        for (int i = 0; i < Attributes.Length; i++)
        {
            if (Attributes[i].Name == attribute)
                return i;
        }
        return -1;
    }
}
