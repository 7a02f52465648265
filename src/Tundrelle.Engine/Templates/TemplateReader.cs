/*
 * Turns a template's XML into a flat list of blueprint nodes, in which a parent is stored before
 * its children and is referred to by index. Read makes three passes: ReadPiece walks the elements,
 * recursing through includes and repeats; then the collected # references are resolved, which has
 * to wait because they may name nodes further on; then Finish fills in layers, orders and picture
 * sizes. The lists and the stack are not cleared, so a reader serves one Read call. A
 * FormatException raised inside Try becomes a fault, while other exceptions end the read.
 */
using System.Xml.Linq;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Templates;

/// <summary>
/// Parses a template file into a blueprint. Errors are recorded with file and line and parsing continues, so that an unfinished
/// screen can still be shown.
/// </summary>
internal sealed class TemplateReader(TemplateLibrary library)
{
    /// <summary>The components of each kind of element; attributes are offered to the last one first.</summary>
    private static readonly Dictionary<string, Type[]> s_kinds = new()
    {
        ["node"] = [],
        ["sprite"] = [typeof(Sprite)],
        ["box"] = [typeof(Rectangle)],
        ["image"] = [typeof(Rectangle), typeof(Image)],
        ["text"] = [typeof(Rectangle), typeof(Label)],
        ["button"] = [typeof(Rectangle), typeof(Image), typeof(Button)],
        ["row"] = [typeof(Rectangle), typeof(HorizontalGroup)],
        ["column"] = [typeof(Rectangle), typeof(VerticalGroup)],
        ["grid"] = [typeof(Rectangle), typeof(GridGroup)],
    };

    /// <summary>
    /// A node's position here is its identity, since Parent and Piece.Root are indexes into this
    /// list. Nodes may be appended during a read, but not removed or moved.
    /// </summary>
    private readonly List<BlueprintNode> _nodes = [];
    private readonly List<ContentFault> _faults = [];
    /// <summary>
    /// Each entry keeps its piece, because the path is searched from that piece's root and a
    /// failure is reported against that piece's file.
    /// </summary>
    private readonly List<(NodeReference Reference, Type Wanted, string Path, Piece Piece, int Line)> _references = [];
    /// <summary>
    /// Paths of the files being read at this moment. Include refuses a file found here, which stops
    /// a template from including itself, directly or through others.
    /// </summary>
    private readonly Stack<string> _open = [];

    /// <summary>The file being read, its placeholder values, and the node that its references are relative to.</summary>
    private sealed record Piece(string File, Arguments Arguments, int Root);

    public Blueprint Read(TemplateFile file)
    {
        // On null nothing has been added to the list, so this empty node becomes the root at index
        // 0 and the blueprint still has a node.
        if (ReadPiece(file, new Arguments(), parent: -1) is null)
            _nodes.Add(new BlueprintNode { Name = file.Name });
        foreach (var (reference, wanted, path, piece, line) in _references)
            Try(piece, line, path, () => reference.Node = NodeSearch.Find(_nodes, piece.Root, path, wanted));
        // Must run from front to back: Finish copies from the parent, which stands earlier in the
        // list and is therefore already finished.
        foreach (var node in _nodes)
            Finish(node);
        return new Blueprint(file.Path, _nodes, _faults);
    }

    private void Finish(BlueprintNode node)
    {
        // Only a missing own value falls back to the parent's. Below a parent of order 5, a node
        // without an order gets 5, while one that sets 0 keeps 0.
        node.Layer = node.OwnLayer ?? (node.Parent < 0 ? 0 : _nodes[node.Parent].Layer);
        node.Order = node.OwnOrder ?? (node.Parent < 0 ? 0 : _nodes[node.Parent].Order);
        if (node.Order != 0)
            OrderVisuals(node);
        // The first picture set on an Image part gives the natural size; without one the size is
        // left as it was.
        var picture = node.Parts.Where(static p => p.Type == typeof(Image))
            .SelectMany(static p => p.Settings).Select(static s => s.Value as Picture).FirstOrDefault(static p => p is not null);
        if (picture is not null)
            node.Place.NaturalSize = picture.Size;
    }

    private static void OrderVisuals(BlueprintNode node)
    {
        const string order = nameof(Visual.SortingOrder);
        foreach (var part in node.Parts)
        {
            // A sorting order written on the component itself wins over the node's. The added
            // setting comes from no attribute, so it carries no file or line.
            if (part.Type.IsSubclassOf(typeof(Visual)) && part.Settings.All(static s => s.Property != order))
                part.Set(part.Find(order)!.With(node.Order, "", 0));
        }
    }

    private BlueprintNode? ReadPiece(TemplateFile file, Arguments arguments, int parent)
    {
        if (ContentXml.Load(file.File, _faults) is not { } top)
            return null;
        // Makes the file's choice available to its placeholders as {n}.
        if (file.Choice is { } choice)
            arguments.Give("n", choice);
        // The path stays on the stack only while this file's elements are read, so a file may be
        // included twice side by side, but not inside itself.
        _open.Push(file.Path);
        // The count before reading is the index that the piece's top node is about to get, which
        // makes it the root for # paths.
        var node = ReadNode(top, new Piece(file.File, arguments, _nodes.Count), parent, file.Name);
        _open.Pop();
        return node;
    }

    /// <summary>
    /// Appends the node, its components and then its content. Returns null for an unknown kind,
    /// whose children are then skipped too.
    /// </summary>
    private BlueprintNode? ReadNode(XElement element, Piece piece, int parent, string name = "")
    {
        string kind = element.Name.LocalName;
        if (kind == "include")
            return Include(element, piece, parent);
        if (!s_kinds.TryGetValue(kind, out var types))
        {
            Fault(piece, element, $"there is no <{kind}>; nodes are {string.Join(", ", s_kinds.Keys)}, include and each");
            return null;
        }
        // A rectangle is kept as a flag on the node and not as a part, so a box has no parts of
        // its own.
        bool hasRectangle = types.Length > 0 && types[0] == typeof(Rectangle);
        var node = new BlueprintNode { Name = name, Parent = parent, HasRectangle = hasRectangle };
        _nodes.Add(node);
        foreach (var type in types.Skip(hasRectangle ? 1 : 0))
            node.Add(new BlueprintPart(ComponentType.Of(type)));
        // Has to be recorded before attributes are set and before child elements add components,
        // because SetOn splits the parts at this point.
        node.KindParts = node.Parts.Count;
        // Each attribute has its own Try, so one bad value does not lose the others.
        foreach (var attribute in element.Attributes())
            Try(piece, attribute, () => SetOn(node, attribute, piece));
        // Joins the text written directly in this element, not in its children, and treats it like
        // a text attribute. Blanks between child elements trim to nothing and are ignored.
        if (string.Concat(element.Nodes().OfType<XText>().Select(static t => t.Value)).Trim() is { Length: > 0 } text)
            Try(piece, element, () => SetOn(node, "text", piece.Arguments.Fill(text), piece, element.LineOf()));
        // Setting attributes adds no nodes, so the last index is still this node's.
        ReadContent(element, piece, node, _nodes.Count - 1);
        return node;
    }

    private void ReadContent(XElement element, Piece piece, BlueprintNode node, int index)
    {
        // Component names are tested before each and the node kinds, so a library component of the
        // same name would take precedence over them.
        foreach (var child in element.Elements())
        {
            // Some components have established names that begin with a small letter.
            if (char.IsUpper(child.Name.LocalName[0]) || library.ComponentCalled(child.Name.LocalName) is not null)
                AddComponent(child, piece, node);
            else if (child.Name.LocalName == "each")
                Repeat(child, piece, node, index);
            else
                ReadNode(child, piece, index);
        }
    }

    /// <summary>Reads the content of &lt;each star="1-3"&gt; three times, with 1, 2 and 3 for {star}.</summary>
    private void Repeat(XElement each, Piece piece, BlueprintNode node, int index)
    {
        if (each.Attributes().ToList() is not [var attribute])
        {
            Fault(piece, each, "<each> takes one attribute, such as n=\"1-3\"");
            return;
        }
        Try(piece, attribute, () =>
        {
            foreach (string choice in TemplateFile.Choices(piece.Arguments.Fill(attribute.Value)))
            {
                // Each round gets its own arguments, but keeps the file and root of the piece, so
                // # paths inside the repeat still start at the piece's top node.
                var arguments = new Arguments(piece.Arguments, attribute.Name.LocalName, choice);
                ReadContent(each, piece with { Arguments = arguments }, node, index);
            }
        });
    }

    /// <summary>Puts the node of another file here. What the piece does not use as {name} is set on its top node.</summary>
    private BlueprintNode? Include(XElement element, Piece piece, int parent)
    {
        string from = element.Attribute("from")?.Value ?? "";
        string path = from;
        Try(piece, element, () => path = piece.Arguments.Fill(from));
        // A from that is written but fills to an empty text includes nothing and records no fault,
        // so a placeholder can switch an include off.
        if (path.Length == 0 && from.Length > 0)
            return null;
        if (library.FileOf(path) is not { } file || _open.Contains(file.Path, StringComparer.OrdinalIgnoreCase))
        {
            Fault(piece, element, $"there is no template '{path}' to include here");
            return null;
        }
        // The included file starts with fresh arguments and gets only the attributes given here,
        // whose own placeholders are filled from the including piece first.
        var arguments = new Arguments();
        var given = element.Attributes().Where(static a => a.Name.LocalName != "from").ToList();
        foreach (var attribute in given)
            Try(piece, attribute, () => arguments.Give(attribute.Name.LocalName, piece.Arguments.Fill(attribute.Value)));
        // Taken before reading, because the included top node will land at this index and the
        // include's children need it as their parent.
        int index = _nodes.Count;
        if (ReadPiece(file, arguments, parent) is not { } node)
            return null;
        // Which arguments were used is known only after the piece has been read. With text="Hi", a
        // piece that contains {text} fills it in; otherwise text is set on its top node.
        foreach (var attribute in given.Where(a => !arguments.IsUsed(a.Name.LocalName)))
            Try(piece, attribute, () => SetOn(node, attribute, piece));
        // Elements inside the include belong to the including file, so they are read with its
        // placeholders and root.
        ReadContent(element, piece, node, index);
        return node;
    }

    private void AddComponent(XElement element, Piece piece, BlueprintNode node)
    {
        string name = element.Name.LocalName;
        if (library.ComponentCalled(name) is not { } type)
        {
            Fault(piece, element, $"there is no component {name}");
            return;
        }
        // The part is added before its attributes are read, so a component with a faulty attribute
        // still exists.
        var part = new BlueprintPart(ComponentType.Of(type));
        node.Add(part);
        foreach (var attribute in element.Attributes())
        {
            Try(piece, attribute, () =>
            {
                var property = part.Find(attribute.Name.LocalName) ?? throw new FormatException($"{name} has no such property");
                part.Set(ReadSetting(property, piece.Arguments.Fill(attribute.Value), piece, attribute.LineOf()));
            });
        }
    }

    private void SetOn(BlueprintNode node, XAttribute attribute, Piece piece)
        => SetOn(node, attribute.Name.LocalName, piece.Arguments.Fill(attribute.Value), piece, attribute.LineOf());

    private void SetOn(BlueprintNode node, string name, string text, Piece piece, int line)
    {
        // The node's own attributes and its placement come first; a component property of the same
        // name is reached only if both decline.
        if (node.TrySet(name, text) || node.TryPlace(name, text))
            return;
        // The element's own components first, last to first, then the added ones.
        foreach (var part in node.Parts.Take(node.KindParts).Reverse().Concat(node.Parts.Skip(node.KindParts)))
        {
            if (part.Find(name) is { } property)
            {
                // The first part with the property takes it and the search ends. On a button, a
                // property that Button and Image share goes to Button.
                part.Set(ReadSetting(property, text, piece, line));
                return;
            }
        }
        throw new FormatException("this node has no such attribute");
    }

    private Setting ReadSetting(ComponentProperty property, string text, Piece piece, int line)
    {
        var type = property.ValueType;
        // List items are separated by commas and empty ones dropped, so "a, b," gives two items
        // and an empty text gives an empty list.
        if (ListValue.ElementOf(type) is { } element)
        {
            object[] items = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                .Select(item => ReadValue(element, item, piece, line)).ToArray();
            return property.With(ListValue.Make(element, items, type.IsArray), piece.File, line);
        }
        object value = ReadValue(type, text, piece, line);
        // The static type selects the overload of With, so a value that stands for a node must be
        // passed as NodeValue and not as object.
        return value is NodeValue made ? property.With(made, piece.File, line) : property.With(value, piece.File, line);
    }

    private object ReadValue(Type type, string text, Piece piece, int line)
    {
        if (!typeof(IDestroyable).IsAssignableFrom(type))
            return library.Values.Read(type, text);
        if (!text.StartsWith('#'))
            throw new FormatException($"'{text}' should be #path of a node in this file");
        // Returned with its node still unset. Read fills in this same object later; "#title" is
        // queued with the path "title".
        var reference = new NodeReference(type);
        _references.Add((reference, type, text[1..], piece, line));
        return reference;
    }

    private void Try(Piece piece, XAttribute attribute, Action read)
        => Try(piece, attribute.LineOf(), attribute.Name.LocalName, read);

    private void Try(Piece piece, XElement element, Action read)
        => Try(piece, element.LineOf(), $"<{element.Name.LocalName}>", read);

    /// <summary>
    /// Returns normally after a fault, so a caller must give a default to anything that the action
    /// assigns, as Include does with its path.
    /// </summary>
    private void Try(Piece piece, int line, string what, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException error)
        {
            _faults.Add(new ContentFault(piece.File, line, $"{what}: {error.Message}"));
        }
    }

    private void Fault(Piece piece, XElement element, string text)
        => _faults.Add(new ContentFault(piece.File, element.LineOf(), text));
}
