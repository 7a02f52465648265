/*
 * Loads text styles and named colours from XML and hands out styles by name. Read sends colors
 * elements to ReadColors and turns other elements into a TextStyle, whose attributes Set writes
 * through reflection and ValueText. Mistakes in the file are collected in Faults and reading goes
 * on, whereas Find throws a FormatException for an unknown name.
 */
using System.Reflection;
using System.Xml.Linq;
using Tundrelle.Engine.Text;

namespace Tundrelle.Engine.Templates;

/// <summary>The named text styles and colours of styles.xml.</summary>
internal sealed class TextStyles
{
    private readonly Dictionary<string, TextStyle> _byName = new(StringComparer.Ordinal);

    public Palette Colors { get; } = new();

    public List<ContentFault> Faults { get; } = [];

    public void Read(string file)
    {
        // If nothing could be loaded the loop does not run, and the styles read so far remain.
        foreach (var element in ContentXml.Load(file, Faults)?.Elements() ?? [])
        {
            if (element.Name.LocalName == "colors")
            {
                ReadColors(element, file);
                continue;
            }
            var style = new TextStyle();
            string name = "";
            foreach (var attribute in element.Attributes())
            {
                if (attribute.Name.LocalName == "name")
                    name = attribute.Value;
                else
                    Set(style, attribute, file);
            }
            // Added only after the loop, since the name may stand anywhere among the attributes.
            // On a duplicate the first style stays; names differ by case.
            if (name.Length == 0 || !_byName.TryAdd(name, style))
                Faults.Add(new ContentFault(file, element.LineOf(), "each style needs a name of its own"));
        }
    }

    private void ReadColors(XElement element, string file)
    {
        // The element's name is passed along with each colour, so it is left out of the loop.
        foreach (var attribute in element.Attributes().Where(static a => a.Name.LocalName != "name"))
        {
            try
            {
                Colors.Add((string?)element.Attribute("name") ?? "", attribute);
            }
            catch (FormatException error)
            {
                Faults.Add(new ContentFault(file, attribute.LineOf(), error.Message));
            }
        }
    }

    public TextStyle Find(string name) => _byName.GetValueOrDefault(name)
        ?? throw new FormatException($"there is no text style '{name}'; the styles are {string.Join(", ", _byName.Keys)}");

    private void Set(TextStyle style, XAttribute attribute, string file)
    {
        try
        {
            const BindingFlags any = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
            // Case is ignored, so outlineWidth finds OutlineWidth. Static properties such as Plain
            // are not found.
            var property = typeof(TextStyle).GetProperty(attribute.Name.LocalName, any)
                ?? throw new FormatException("text styles have no such part");
            // Reflection can write init-only properties after construction. The style is not yet
            // in the dictionary here, so Find cannot return it half filled.
            property.SetValue(style, ValueText.Read(property.PropertyType, attribute.Value));
        }
        catch (FormatException error)
        {
            Faults.Add(new ContentFault(file, attribute.LineOf(), $"{attribute.Name}: {error.Message}"));
        }
    }
}
