using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Templates;

/// <summary>
/// Resolves "#path": relative to the file's top node, or else to the only descendant from which that path exists. "#" alone is
/// the top node.
/// </summary>
internal static class NodeSearch
{
    public static int Find(IReadOnlyList<BlueprintNode> nodes, int root, string path, Type wanted)
    {
        var matches = new List<int>();
        for (int i = root; i < nodes.Count; i++)
        {
            int above = path.Length == 0 ? i : Above(nodes, i, path);
            if (above == root)
                return Checked(nodes, i, wanted);
            if (above > root && IsBelow(nodes, above, root))
                matches.Add(i);
        }
        return matches switch
        {
            [var one] => Checked(nodes, one, wanted),
            [] => throw new FormatException("there is no such node in this file"),
            _ => throw new FormatException("several nodes are called that; write more of the path"),
        };
    }

    /// <summary>The node from which the path leads to this one, or -1.</summary>
    private static int Above(IReadOnlyList<BlueprintNode> nodes, int node, string path)
    {
        foreach (string name in path.Split('/').Reverse())
        {
            if (node < 0 || nodes[node].Name != name)
                return -1;
            node = nodes[node].Parent;
        }
        return node;
    }

    private static bool IsBelow(IReadOnlyList<BlueprintNode> nodes, int node, int root)
    {
        while (node > root)
            node = nodes[node].Parent;
        return node == root;
    }

    private static int Checked(IReadOnlyList<BlueprintNode> nodes, int node, Type wanted)
    {
        bool fits = wanted == typeof(SceneObject) || wanted == typeof(Rectangle) && nodes[node].HasRectangle
            || nodes[node].Parts.Any(p => wanted.IsAssignableFrom(p.Type));
        return fits ? node : throw new FormatException($"that node has no {wanted.Name}");
    }
}
