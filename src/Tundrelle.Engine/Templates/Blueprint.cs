using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Templates;

/// <summary>A parsed template. Immutable, so all worlds share it.</summary>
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

    /// <summary>All nodes in pre-order; the first is the root.</summary>
    public IReadOnlyList<BlueprintNode> Nodes => _nodes;

    /// <summary>Errors in the template's files. The valid parts still work.</summary>
    public IReadOnlyList<ContentFault> Faults { get; }

    /// <summary>Builds all objects, then activates them.</summary>
    /// <param name="place">The world position; defaults to the template's local position.</param>
    internal SceneObject Make(World world, SceneObject? parent, Vector3? place)
    {
        var made = new SceneObject[_nodes.Length];
        for (int i = 0; i < made.Length; i++)
        {
            var node = _nodes[i];
            bool isRoot = i == 0;
            var thing = new SceneObject(world, isRoot ? Name + "(Clone)" : node.Name, isRoot ? parent : made[node.Parent],
                active: !isRoot && node.IsActive)
            {
                Tag = node.Tag,
                Layer = node.Layer,
            };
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
