using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Templates;

/// <summary>A value made for each object, because it holds nodes of the same template or a list of its own.</summary>
internal abstract class NodeValue
{
    public abstract object? For(SceneObject[] nodes);
}

/// <summary>A node, or a component on it.</summary>
internal sealed class NodeReference(Type wanted) : NodeValue
{
    /// <summary>Set once the whole template has been read.</summary>
    public int Node { get; set; } = -1;

    public override object? For(SceneObject[] nodes)
    {
        if (Node < 0)
            return null;
        if (wanted == typeof(SceneObject))
            return nodes[Node];
        foreach (var component in nodes[Node].Components)
        {
            if (wanted.IsInstanceOfType(component))
                return component;
        }
        return null;
    }
}

/// <summary>An array or a list, new for each object so that one may change its own.</summary>
internal static class ListValue
{
    /// <summary>The element type of an array or list; null for any other type.</summary>
    public static Type? ElementOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        return type.IsGenericType && type.IsAssignableFrom(typeof(List<>).MakeGenericType(type.GenericTypeArguments[0]))
            ? type.GenericTypeArguments[0] : null;
    }

    public static NodeValue Make(Type element, object[] items, bool isArray)
        => (NodeValue)Activator.CreateInstance(typeof(Items<>).MakeGenericType(element), items, isArray)!;

    private sealed class Items<T>(object[] items, bool isArray) : NodeValue
    {
        public override object For(SceneObject[] nodes)
        {
            var made = new T[items.Length];
            for (int i = 0; i < made.Length; i++)
                made[i] = (T)(items[i] is NodeValue item ? item.For(nodes) : items[i])!;
            return isArray ? made : new List<T>(made);
        }
    }
}
