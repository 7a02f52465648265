using System.Runtime.InteropServices;

namespace Tundrelle.Engine.Scenes;

/// <summary>
/// A world's components of one class and its subclasses, oldest first. Destroyed ones are swept out together, since a level
/// that ends destroys hundreds in one step.
/// </summary>
/// <param name="ofBaseClass">The list that holds these components too; null for a class directly below <see cref="Component"/>.</param>
internal sealed class ComponentsOfType(ComponentsOfType? ofBaseClass)
{
    private readonly List<Component> _components = [];
    private int _destroyed;

    /// <summary>Valid until a component is added or destroyed.</summary>
    public ReadOnlySpan<Component> Live
    {
        get
        {
            Sweep();
            return CollectionsMarshal.AsSpan(_components);
        }
    }

    public void Add(Component component)
    {
        _components.Add(component);
        ofBaseClass?.Add(component);
    }

    /// <summary>One of the components was destroyed.</summary>
    public void CountDestroyed()
    {
        if (++_destroyed > _components.Count / 2)
            Sweep();
        ofBaseClass?.CountDestroyed();
    }

    /// <summary>Lets go of the destroyed ones, each of which keeps the whole window or board that it belonged to in memory.</summary>
    public void Sweep()
    {
        if (_destroyed == 0)
            return;
        _components.RemoveAll(static component => component.IsDestroyed);
        _destroyed = 0;
    }
}
