using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Tundrelle.Content.Art;

/// <summary>Finds what the renderer would silently draw wrong or leave out.</summary>
internal static partial class SvgCheck
{
    private static readonly string[] s_undrawable = ["text", "image", "style", "script"];

    /// <summary>The faults of a file with their lines. The document must have been loaded with line numbers.</summary>
    public static IEnumerable<(int Line, string Text)> Faults(XDocument document)
    {
        var elements = document.Descendants().ToList();
        var ids = elements.Select(element => (string?)element.Attribute("id")).OfType<string>().ToHashSet();
        var usedFilters = new HashSet<string>();
        foreach (var element in elements)
        {
            foreach (string text in Faults(element, ids, usedFilters))
                yield return (((IXmlLineInfo)element).LineNumber, text);
        }
    }

    private static IEnumerable<string> Faults(XElement element, HashSet<string> ids, HashSet<string> usedFilters)
    {
        if (s_undrawable.Contains(element.Name.LocalName))
            yield return $"<{element.Name.LocalName}> is not drawn right: use shapes and attributes";
        if (element.Attribute("filter") is { } filter)
        {
            if (element.Attribute("clip-path") is not null)
                yield return "filter and clip-path on one element: clip on a <g> around it";
            if (!usedFilters.Add(filter.Value))
                yield return $"filter {filter.Value} is used twice: give each use its own";
        }
        if (element.Attribute("opacity") is not null && element.Ancestors().Any(outer => outer.Attribute("filter") is not null))
            yield return "opacity inside a filtered group is ignored: use fill-opacity";
        foreach (var unfilled in element.Attributes().SelectMany(attribute => SvgVariants.Placeholder().Matches(attribute.Value)))
            yield return $"{unfilled.Value} is no colour of styles.xml, or needs a range such as {{1-7}} in the file's name";
        foreach (string? id in References(element).Where(id => !ids.Contains(id)))
            yield return $"nothing here has the id \"{id}\"";
    }

    private static IEnumerable<string> References(XElement element) =>
        from attribute in element.Attributes()
        let link = attribute.Name.LocalName == "href" ? attribute.Value.TrimStart('#') : LocalLink().Match(attribute.Value).Groups[1].Value
        where link != ""
        select link;

    [GeneratedRegex(@"^url\(#(.+)\)$")]
    private static partial Regex LocalLink();
}
