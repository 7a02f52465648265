using System.Reflection;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Templates;

/// <summary>A public property of a component class, read and written without reflection.</summary>
internal abstract class ComponentProperty(PropertyInfo info)
{
    public string Name { get; } = info.Name;

    public Type ValueType { get; } = info.PropertyType;

    public bool IsCopied { get; } = !info.IsDefined(typeof(NotCopiedAttribute)) && !typeof(Delegate).IsAssignableFrom(info.PropertyType);

    public static ComponentProperty For(PropertyInfo info)
        => (ComponentProperty)Activator.CreateInstance(
            typeof(ComponentProperty<,>).MakeGenericType(info.DeclaringType!, info.PropertyType), info)!;

    /// <summary>A setting that gives this property the same value on every object.</summary>
    public abstract Setting With(object value, string file, int line);

    /// <summary>A setting whose value is made for each object, from the nodes around it.</summary>
    public abstract Setting With(NodeValue value, string file, int line);

    /// <summary>Copies the value to a clone, mapping references into the original to the clone.</summary>
    public abstract void Copy(Component original, Component clone, CloneMap map);
}

internal sealed class ComponentProperty<T, TValue>(PropertyInfo info) : ComponentProperty(info) where T : Component
{
    private readonly Func<T, TValue> _get = info.GetMethod!.CreateDelegate<Func<T, TValue>>();
    private readonly Action<T, TValue> _set = info.SetMethod!.CreateDelegate<Action<T, TValue>>();

    public override Setting With(object value, string file, int line)
        => new Fixed(this, (TValue)value, file, line);

    public override Setting With(NodeValue value, string file, int line)
        => new PerObject(this, value, file, line);

    public override void Copy(Component original, Component clone, CloneMap map)
        => _set((T)clone, CloneMap.MayHold<TValue>() ? (TValue)map.Translate(_get((T)original))! : _get((T)original));

    private sealed class Fixed(ComponentProperty<T, TValue> property, TValue value, string file, int line)
        : Setting(property.Name, value, file, line)
    {
        internal override void Apply(Component target, SceneObject[] nodes) => property._set((T)target, value);
    }

    private sealed class PerObject(ComponentProperty<T, TValue> property, NodeValue value, string file, int line)
        : Setting(property.Name, null, file, line)
    {
        internal override bool NeedsNodes => true;

        internal override void Apply(Component target, SceneObject[] nodes) => property._set((T)target, (TValue)value.For(nodes)!);
    }
}
