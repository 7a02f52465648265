using System.Xml.Linq;

namespace Tundrelle.Game.Level.Documents;

/// <summary>Writes a changed level into the file it came from, so that comments, unknown elements and unchanged values keep their form.</summary>
internal static class LevelRewrite
{
    private const string NewLine = "\n  ";

    /// <inheritdoc cref="LevelDocument.WriteOver"/>
    public static string Of(LevelDocument level, string source)
    {
        string wanted = level.Write();
        string loaded = LevelDocument.Read(source, "loaded level").WriteUnchecked();
        if (wanted == loaded)
            return source;
        var (before, after) = (XElement.Parse(loaded), XElement.Parse(wanted));
        XName[] known = [.. after.Elements().Concat(before.Elements()).Select(static element => element.Name).Distinct()];
        var changed = known.Where(name => !before.Elements(name).SequenceEqual<XNode>(after.Elements(name), XNode.EqualityComparer));
        // Lists that belong together may have had empty slots; then a changed one no longer fits an unchanged one.
        return new[] { changed, known }.Select(names => Replace(source, after, names)).FirstOrDefault(text => ReadsAs(text, wanted)) ?? wanted;
    }

    private static string Replace(string source, XElement level, IEnumerable<XName> names)
    {
        var file = XDocument.Parse(source, LoadOptions.PreserveWhitespace);
        foreach (var name in names)
        {
            var old = file.Root!.Elements(name).ToList();
            (old.Count > 0 ? old[^1] : file.Root.Elements().Last()).AddAfterSelf(level.Elements(name).SelectMany(OnOwnLine));
            old.Select(static element => element.PreviousNode).OfType<XText>().Concat<XNode>(old).Remove();
        }
        string text = $"{file.Declaration}{file.ToString(SaveOptions.DisableFormatting)}".TrimStart();
        return text.ReplaceLineEndings(source.Contains("\r\n") ? "\r\n" : "\n");
    }

    private static XNode[] OnOwnLine(XElement element)
        => [new XText(NewLine), XElement.Parse(element.ToString().ReplaceLineEndings(NewLine), LoadOptions.PreserveWhitespace)];

    private static bool ReadsAs(string text, string wanted)
    {
        try
        {
            return LevelDocument.Read(text, "").WriteUnchecked() == LevelDocument.Read(wanted, "").WriteUnchecked();
        }
        catch (LevelDocumentException)
        {
            return false;
        }
    }
}
