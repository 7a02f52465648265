namespace Tundrelle.Engine.Templates;

/// <summary>The description of one object: its name, placement and components.</summary>
public sealed class BlueprintNode
{
    private const string WidePrefix = "wide-";

    private readonly List<BlueprintPart> _parts = [];

    public string Name { get; internal set; } = "";

    public string Tag { get; internal set; } = "Untagged";

    public int Layer { get; internal set; }

    public bool IsActive { get; internal set; } = true;

    /// <summary>The parent's index in <see cref="Blueprint.Nodes"/>; -1 for the root.</summary>
    public int Parent { get; internal init; } = -1;

    public bool HasRectangle { get; internal init; }

    /// <summary>The components, without the rectangle.</summary>
    public IReadOnlyList<BlueprintPart> Parts => _parts;

    internal NodePlace Place { get; } = new();

    /// <summary>The placement in wide windows, if it differs.</summary>
    internal NodePlace? WidePlace { get; private set; }

    internal int? OwnLayer { get; private set; }

    internal int? OwnOrder { get; private set; }

    /// <summary>The default sorting order of its visuals.</summary>
    internal int Order { get; set; }

    /// <summary>How many of the components come from the element's kind, such as the image of a button.</summary>
    internal int KindParts { get; set; }

    /// <summary>Applies a placement attribute, plain or "wide-"; false for any other attribute.</summary>
    internal bool TryPlace(string name, string text)
    {
        var place = Place;
        if (name.StartsWith(WidePrefix, StringComparison.Ordinal))
        {
            place = WidePlace ??= new NodePlace(Place);
            name = name[WidePrefix.Length..];
        }
        return place.TrySet(name, text) || HasRectangle && place.TrySetBox(name, text);
    }

    /// <summary>Applies an attribute of the object itself; false for any other attribute.</summary>
    internal bool TrySet(string name, string text)
    {
        switch (name)
        {
            case "name":
                Name = text;
                return true;
            case "tag":
                Tag = text;
                return true;
            case "layer":
                OwnLayer = (int)ValueText.Read(typeof(int), text);
                return true;
            case "order":
                OwnOrder = (int)ValueText.Read(typeof(int), text);
                return true;
            case "active":
                IsActive = (bool)ValueText.Read(typeof(bool), text);
                return true;
            default:
                return false;
        }
    }

    internal void Add(BlueprintPart part) => _parts.Add(part);
}
