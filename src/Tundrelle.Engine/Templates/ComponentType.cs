using System.Collections.Concurrent;
using System.Reflection;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Templates;

/// <summary>The factory and the settable properties of a component class, cached for each class.</summary>
internal sealed class ComponentType
{
    private static readonly ConcurrentDictionary<Type, ComponentType> s_known = new();

    private readonly Dictionary<string, ComponentProperty> _properties = new(StringComparer.OrdinalIgnoreCase);

    private ComponentType(Type type)
    {
        Type = type;
        Make = typeof(ComponentType).GetMethod(nameof(MakeNew), BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(type).CreateDelegate<Func<Component>>();
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            if (property.SetMethod is { IsPublic: true } && property.GetMethod is { IsPublic: true }
                && property.GetIndexParameters().Length == 0)
            {
                _properties.TryAdd(property.Name, ComponentProperty.For(property));
            }
        }
    }

    public Type Type { get; }

    public Func<Component> Make { get; }

    /// <summary>The properties that are copied to clones.</summary>
    public ComponentProperty[] Copied => field ??= [.. _properties.Values.Where(static property => property.IsCopied)];

    public static ComponentType Of(Type type) => s_known.GetOrAdd(type, static t => new ComponentType(t));

    public ComponentProperty? Find(string name) => _properties.GetValueOrDefault(name);

    private static Component MakeNew<T>() where T : Component, new() => new T();
}
