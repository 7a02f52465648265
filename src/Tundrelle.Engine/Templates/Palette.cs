using System.Xml.Linq;

namespace Tundrelle.Engine.Templates;

/// <summary>Colours by name: "candy3.glow" is the attribute glow of the group candy3.</summary>
internal sealed class Palette
{
    private readonly Dictionary<string, Tint> _byName = new(StringComparer.Ordinal);

    /// <summary>Takes a colour of a group.</summary>
    public void Add(string group, XAttribute color)
    {
        if (!_byName.TryAdd($"{group}.{color.Name}", Tint.Parse(color.Value)))
            throw new FormatException($"there are two colours '{group}.{color.Name}'");
    }

    /// <summary>The colour of that name, or else the text parsed as a colour.</summary>
    public Tint Find(string text) => _byName.TryGetValue(text, out var color) ? color : Tint.Parse(text);
}
