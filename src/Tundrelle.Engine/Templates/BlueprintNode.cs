namespace Tundrelle.Engine.Templates;

/// <summary>An object to be made: what it is called, where it stands, what is on it.</summary>
public sealed class BlueprintNode
{
    private const string WidePrefix = "wide-";

    private readonly List<BlueprintPart> _parts = [];

    public string Name { get; internal set; } = "";

    public string Tag { get; internal set; } = "Untagged";

    public int Layer { get; internal set; }

    public bool IsActive { get; internal set; } = true;

    /// <summary>The parent's number in <see cref="Blueprint.Nodes"/>; -1 for the whole.</summary>
    public int Parent { get; internal init; } = -1;

    public bool HasRectangle { get; internal init; }

    /// <summary>The components, without the rectangle.</summary>
    public IReadOnlyList<BlueprintPart> Parts => _parts;

    internal NodePlace Place { get; } = new();

    /// <summary>The place in wide windows, if it is another one.</summary>
    internal NodePlace? WidePlace { get; private set; }

    internal int? OwnLayer { get; private set; }

    internal int? OwnOrder { get; private set; }

    /// <summary>The sorting order of its visuals that name none.</summary>
    internal int Order { get; set; }

    /// <summary>How many of the components belong to the kind of node.</summary>
    internal int KindParts { get; set; }

    /// <summary>Takes an attribute that says where the node stands, always or in wide windows; false when it is another one.</summary>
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

    /// <summary>Takes an attribute of the object itself; false when it is another one.</summary>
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
