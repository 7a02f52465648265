using System.Xml.Linq;

namespace Tundrelle.Game.Level.Documents;

/// <summary>
/// Writes a changed level into the file it came from. Only elements that differ are touched, so comments, unknown elements, indentation and
/// unchanged values keep their form.
/// </summary>
internal sealed class LevelRewrite
{
    /// <summary>The indentation of <see cref="XNode.ToString()"/>.</summary>
    private const string UsualIndent = "  ";

    private readonly XDocument _file;
    private readonly string _indent;

    private LevelRewrite(string source)
    {
        _file = XDocument.Parse(source, LoadOptions.PreserveWhitespace);
        _indent = _file.Root!.Elements().Select(LineStart).OfType<string>().FirstOrDefault(static start => start.Length > 1)?[1..] ?? UsualIndent;
    }

    /// <inheritdoc cref="LevelDocument.WriteOver"/>
    public static string Of(LevelDocument level, string source)
    {
        string wanted = level.Write();
        string loaded = LevelDocument.Read(source, "loaded level").WriteUnchecked();
        if (wanted == loaded)
            return source;
        var (before, after) = (XElement.Parse(loaded), XElement.Parse(wanted));
        // Lists that belong together may have had empty slots; then a changed one no longer fits an unchanged one.
        return new Action<LevelRewrite>[] { Update, DropSlotsAndUpdate, file => file.ReplaceAll(before, after) }
            .Select(change =>
            {
                var file = new LevelRewrite(source);
                change(file);
                string text = $"{file._file.Declaration}{file._file.ToString(SaveOptions.DisableFormatting)}".TrimStart();
                return text.ReplaceLineEndings(source.Contains("\r\n") ? "\r\n" : "\n");
            })
            .FirstOrDefault(text => ReadsAs(text, wanted)) ?? wanted;

        void Update(LevelRewrite file) => file.Update(file._file.Root!, before, after);

        void DropSlotsAndUpdate(LevelRewrite file)
        {
            file.DropEmptySlots(before);
            Update(file);
        }
    }

    private static IEnumerable<XName> NamesIn(XElement before, XElement after) => after.Elements().Concat(before.Elements()).Select(static element => element.Name).Distinct();

    /// <summary>Applies the difference between two forms of an element to the one in the file.</summary>
    private void Update(XElement own, XElement before, XElement after)
    {
        if (before.HasElements != after.HasElements)
        {
            own.ReplaceWith(Formatted(after, LineStart(own) ?? StartAt(own)));
        }
        else if (after.HasElements)
        {
            foreach (var name in NamesIn(before, after))
                UpdateList(own, name, [.. before.Elements(name)], [.. after.Elements(name)]);
        }
        else if (before.Value != after.Value)
        {
            SetText(own, after);
        }
    }

    /// <summary>Comments stay.</summary>
    private static void SetText(XElement own, XElement source)
    {
        own.Nodes().OfType<XText>().Remove();
        own.AddFirst(new XText(source.Value));
    }

    /// <summary>Shortens the lists that have more items than the game reads from them.</summary>
    private void DropEmptySlots(XElement before)
    {
        foreach (var list in before.Elements().Where(static element => !element.HasElements))
        {
            if (_file.Root!.Element(list.Name) is { } own && ItemsIn(own) > ItemsIn(list))
                SetText(own, list);
        }

        static int ItemsIn(XElement list) => list.Value.Split(',', ';').Length;
    }

    /// <summary>Elements of one name. What stays at the start and the end keeps its place, and its comments.</summary>
    private void UpdateList(XElement parent, XName name, List<XElement> before, List<XElement> after)
    {
        if (before.SequenceEqual<XNode>(after, XNode.EqualityComparer))
            return;
        List<XElement> own = [.. parent.Elements(name)];
        // The file may leave out what the game writes, or have it twice. Then all are replaced.
        int most = own.Count == before.Count ? Math.Min(before.Count, after.Count) : 0;
        int start = 0, end = 0;
        while (start < most && XNode.DeepEquals(before[start], after[start]))
            start++;
        while (end < most - start && XNode.DeepEquals(before[^(end + 1)], after[^(end + 1)]))
            end++;
        int changed = most - start - end;
        for (int i = start; i < start + changed; i++)
            Update(own[i], before[i], after[i]);
        // Replacing an element detaches it, so the places are read anew.
        own = [.. parent.Elements(name)];
        var previous = own.ElementAtOrDefault(start + changed - 1) ?? own.FirstOrDefault()?.ElementsBeforeSelf().LastOrDefault();
        Insert(parent, previous, after[(start + changed)..(after.Count - end)]);
        Remove(own[(start + changed)..(own.Count - end)]);
    }

    private void ReplaceAll(XElement before, XElement after)
    {
        var root = _file.Root!;
        foreach (var name in NamesIn(before, after))
        {
            List<XElement> own = [.. root.Elements(name)];
            Insert(root, own.LastOrDefault(), [.. after.Elements(name)]);
            Remove(own);
        }
    }

    /// <param name="previous">The element to put them after; null for the parent's last one.</param>
    private void Insert(XElement parent, XElement? previous, List<XElement> elements)
    {
        if (elements.Count == 0)
            return;
        previous ??= parent.Elements().Last();
        string start = LineStart(previous) ?? StartAt(previous);
        previous.AddAfterSelf(elements.SelectMany(element => new XNode[] { new XText(start), Formatted(element, start) }));
    }

    private static void Remove(List<XElement> elements)
        => elements.Select(static element => element.PreviousNode).OfType<XText>().Concat<XNode>(elements).Remove();

    /// <summary>The line end and the blanks before an element; null when something else stands before it on its line.</summary>
    private static string? LineStart(XElement element)
        => element.PreviousNode is XText { Value: var text } && string.IsNullOrWhiteSpace(text) && text.LastIndexOf('\n') is >= 0 and var end ? text[end..] : null;

    private string StartAt(XElement element) => $"\n{string.Concat(Enumerable.Repeat(_indent, element.Ancestors().Count()))}";

    private XElement Formatted(XElement element, string start)
    {
        var lines = element.ToString().ReplaceLineEndings("\n").Split('\n').Select(line =>
        {
            string text = line.TrimStart(' ');
            return string.Concat(Enumerable.Repeat(_indent, (line.Length - text.Length) / UsualIndent.Length)) + text;
        });
        return XElement.Parse(string.Join(start, lines), LoadOptions.PreserveWhitespace);
    }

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
