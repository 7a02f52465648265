using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Templates;

/// <summary>A template, read and understood. It never changes, so all worlds make their objects from the same one.</summary>
public sealed class Blueprint
{
    private readonly BlueprintNode[] _nodes;
    private readonly bool _needsNodes;

    internal Blueprint(string path, IReadOnlyList<BlueprintNode> nodes, IReadOnlyList<ContentFault> faults)
    {
        Path = path;
        Name = path[(path.LastIndexOf('/') + 1)..];
        _nodes = [.. nodes];
        _needsNodes = _nodes.Any(static n => n.Parts.Any(static p => p.Settings.Any(static s => s.NeedsNodes)));
        Faults = faults;
    }

    /// <summary>The path without extension by which the template is found.</summary>
    public string Path { get; }

    /// <summary>The last part of the path.</summary>
    public string Name { get; }

    /// <summary>All nodes, each before its children; the first is the whole.</summary>
    public IReadOnlyList<BlueprintNode> Nodes => _nodes;

    /// <summary>What is wrong in the template's files; what could be understood works all the same.</summary>
    public IReadOnlyList<ContentFault> Faults { get; }

    /// <summary>Builds the objects and activates them when all of them stand.</summary>
    /// <param name="place">The place in the world; without one the template's own place in the parent.</param>
    internal SceneObject Make(World world, SceneObject? parent, Vector3? place)
    {
        var made = new SceneObject[_nodes.Length];
        for (int i = 0; i < made.Length; i++)
        {
            var node = _nodes[i];
            bool isRoot = i == 0;
            var thing = new SceneObject(world, isRoot ? Name + "(Clone)" : node.Name, isRoot ? parent : made[node.Parent],
                active: !isRoot && node.IsActive) { Tag = node.Tag, Layer = node.Layer };
            made[i] = thing;
            node.Place.Apply(thing, node.HasRectangle);
            foreach (var part in node.Parts)
                part.AddTo(thing);
            if (node.WidePlace is { } wide)
                thing.Add(new WidePlace { Upright = node.Place, Wide = wide });
        }
        if (_needsNodes)
            SetReferences(made);
        if (place is { } wanted)
            made[0].Position = wanted;
        made[0].Active = _nodes[0].IsActive;
        return made[0];
    }

    private void SetReferences(SceneObject[] made)
    {
        for (int i = 0; i < made.Length; i++)
        {
            int first = _nodes[i].HasRectangle ? 1 : 0;
            for (int p = 0; p < _nodes[i].Parts.Count; p++)
                _nodes[i].Parts[p].SetReferences(made[i].Components[first + p], made);
        }
    }
}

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

/// <summary>A component to be made, with its settings.</summary>
public sealed class BlueprintPart
{
    private readonly ComponentType _type;
    private readonly List<Setting> _settings = [];

    internal BlueprintPart(ComponentType type) => _type = type;

    public Type Type => _type.Type;

    public IReadOnlyList<Setting> Settings => _settings;

    internal ComponentProperty? Find(string property) => _type.Find(property);

    /// <summary>A later setting of a property takes the place of an earlier one.</summary>
    internal void Set(Setting setting)
    {
        _settings.RemoveAll(s => s.Property == setting.Property);
        _settings.Add(setting);
    }

    internal void AddTo(SceneObject thing)
    {
        var component = thing.Add(_type.Make());
        foreach (var setting in _settings)
        {
            if (!setting.NeedsNodes)
                setting.Apply(component, []);
        }
    }

    internal void SetReferences(Component component, SceneObject[] made)
    {
        foreach (var setting in _settings)
        {
            if (setting.NeedsNodes)
                setting.Apply(component, made);
        }
    }
}
