using System.Collections;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Templates;

/// <summary>Maps the objects of an original to those of its clone.</summary>
internal sealed class CloneMap
{
    private readonly Dictionary<SceneObject, SceneObject> _clones = [];

    public void Add(SceneObject original, SceneObject clone) => _clones.Add(original, clone);

    /// <summary>Can a value of that type refer to scene objects, or is it a mutable collection?</summary>
    public static bool MayHold<T>()
        => typeof(IDestroyable).IsAssignableFrom(typeof(T)) || typeof(T) != typeof(string) && typeof(IEnumerable).IsAssignableFrom(typeof(T));

    public object? Translate(object? value) => value switch
    {
        SceneObject other => _clones.GetValueOrDefault(other, other),
        Component other when _clones.TryGetValue(other.Object, out var clone) => clone.Components[IndexOf(other)],
        Array or IList { IsFixedSize: false, IsReadOnly: false } => TranslateList((IList)value),
        _ => value,
    };

    private IList TranslateList(IList list)
    {
        var copy = list is Array array
            ? (IList)array.Clone()
            : (IList)Activator.CreateInstance(list.GetType(), list)!;
        for (int i = 0; i < copy.Count; i++)
        {
            if (copy[i] is IDestroyable)
                copy[i] = Translate(copy[i]);
        }
        return copy;
    }

    private static int IndexOf(Component component)
    {
        var all = component.Object.Components;
        int at = 0;
        while (all[at] != component)
            at++;
        return at;
    }
}
