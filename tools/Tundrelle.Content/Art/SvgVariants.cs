using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tundrelle.Content.Art;

/// <summary>
/// Expands an SVG file into its pictures. "mixer_{1-7}.svg" makes seven; in each, {n} is its number and {base}, {glow} and
/// so on are the colours of the group "candy" + n in styles.xml. Any file may name a colour in full: {candy3.glow}.
/// </summary>
internal sealed partial class SvgVariants
{
    private readonly Dictionary<string, string> _colors = [];

    /// <param name="content">The content folder, whose templates/styles.xml holds the palette.</param>
    public SvgVariants(string content)
    {
        string styles = Path.Combine(content, "templates", "styles.xml");
        foreach (var group in File.Exists(styles) ? XDocument.Load(styles).Descendants("colors") : [])
        {
            foreach (var color in group.Attributes().Where(attribute => attribute.Name != "name"))
                _colors[$"{(string?)group.Attribute("name")}.{color.Name}"] = color.Value;
        }
    }

    /// <summary>The pictures of a file. A placeholder that is unknown stays in place, and <see cref="SvgCheck"/> reports it.</summary>
    /// <param name="name">The picture's name, with its range if it has one.</param>
    public IEnumerable<(string Name, byte[] Svg)> Expand(string name, string file)
    {
        string text = File.ReadAllText(file);
        if (NumberRange().Match(name) is not { Success: true } range)
            return [(name, Fill(text, null))];
        int first = int.Parse(range.Groups[1].ValueSpan, CultureInfo.InvariantCulture);
        int last = int.Parse(range.Groups[2].ValueSpan, CultureInfo.InvariantCulture);
        return Enumerable.Range(Math.Min(first, last), Math.Abs(last - first) + 1)
            .Select(number => number.ToString(CultureInfo.InvariantCulture))
            .Select(number => (name.Replace(range.Value, number), Fill(text, number)));
    }

    private byte[] Fill(string text, string? number) => Encoding.UTF8.GetBytes(Placeholder().Replace(text, found =>
    {
        string word = found.Groups[1].Value;
        return (word == "n" ? number : _colors.GetValueOrDefault(word) ?? _colors.GetValueOrDefault($"candy{number}.{word}")) ?? found.Value;
    }));

    [GeneratedRegex(@"\{([\w.]+)\}")]
    public static partial Regex Placeholder();

    [GeneratedRegex(@"\{(\d{1,3})-(\d{1,3})\}")]
    private static partial Regex NumberRange();
}
