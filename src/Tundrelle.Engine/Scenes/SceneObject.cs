using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Scenes;

/// <summary>
/// A node of the scene: it has a name, a transform, a parent, ordered children and components. A new object is active;
/// components added to an active object start at once.
/// </summary>
public sealed partial class SceneObject : IDestroyable
{
    private readonly List<SceneObject> _children = [];
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;

    public SceneObject(World world, string name = "", SceneObject? parent = null)
        : this(world, name, parent, active: true) { }

    /// <summary>An object can be created inactive, so that it can be set up before its components start.</summary>
    public SceneObject(World world, string name, SceneObject? parent, bool active)
    {
        World = world;
        Name = name;
        _activeSelf = active;
        Attach(parent ?? world.RootOrNull);
        IsActiveInScene = active && (Parent?.IsActiveInScene ?? true);
    }

    public World World { get; }

    public string Name { get; set; }

    /// <summary>Any text.</summary>
    public string Tag { get; set; } = "Untagged";

    /// <summary>The render and picking layer: a number from 0 to 31.</summary>
    public int Layer { get; set; }

    public bool IsDestroyed { get; private set; }

    public bool IsActiveInScene { get; private set; }

    /// <summary>The object's own flag; it is active in the scene only if all its ancestors are active too.</summary>
    public bool Active
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf == value || IsDestroyed)
                return;
            _activeSelf = value;
            RefreshActive();
            Parent?.Rect?.ReportContentChange();
        }
    }

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The concrete lists, for per-frame code: enumerating them does not allocate.</summary>
    internal List<Component> ComponentList => _components;

    internal List<SceneObject> ChildList => _children;

    /// <summary>The names from the top of the scene down to this object.</summary>
    public string Path => Parent is null || Parent == World.RootOrNull ? Name : $"{Parent.Path}/{Name}";

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        if (component is Rectangle rectangle)
            rectangle.Attached();
        World.Lifecycle.Added(component);
        component.Refresh();
        return component;
    }

    /// <summary>The first component of that type, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T wanted)
                return wanted;
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>() where T : class => _components.OfType<T>();

    /// <summary>The first component of that type on this object or below it, in tree order.</summary>
    public T? GetBelow<T>(bool alsoInactive = false) where T : class
    {
        if (!alsoInactive && !IsActiveInScene)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
        {
            if (child.GetBelow<T>(alsoInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All components of that type on this object and below it, in tree order.</summary>
    public List<T> GetAllBelow<T>(bool alsoInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(this);
        return found;

        void Collect(SceneObject from)
        {
            if (!alsoInactive && !from.IsActiveInScene)
                return;
            foreach (var component in from._components)
            {
                if (component is T wanted)
                    found.Add(wanted);
            }
            foreach (var child in from._children)
                Collect(child);
        }
    }

    /// <summary>The nearest component of that type on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Destroys the object and its descendants at the end of the step, or after a delay; it keeps running until then.</summary>
    public void Destroy(float delay = 0) => World.Removals.Add(this, delay);

    /// <summary>Destroys the object and its descendants immediately.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        Retire();
        Die();
        Detach();
    }

    private void Retire()
    {
        // By index, here and in Die: a callback may add a component, but none can remove one.
        for (int i = 0, count = _components.Count; i < count; i++)
            _components[i].Retire();
        foreach (var child in _children.ToArray())
            child.Retire();
    }

    private void Die()
    {
        foreach (var child in _children.ToArray())
            child.Die();
        for (int i = 0, count = _components.Count; i < count; i++)
        {
            _components[i].Die();
            World.Lifecycle.Destroyed(_components[i]);
        }
        World.Tweens.Forget(this);
        IsDestroyed = true;
        IsActiveInScene = false;
    }

    internal void Remove(Component component)
    {
        component.Die();
        World.Lifecycle.Destroyed(component);
        _components.Remove(component);
    }

    private void RefreshActive()
    {
        bool active = _activeSelf && (Parent?.IsActiveInScene ?? true) && !IsDestroyed;
        if (active == IsActiveInScene)
            return;
        IsActiveInScene = active;
        // By index: a starting component may add components or children, which have then started already.
        for (int i = 0; i < _components.Count; i++)
            _components[i].Refresh();
        // A child may reparent itself when it starts; the next child then has its index.
        for (int i = 0; i < _children.Count && IsActiveInScene == active;)
        {
            var child = _children[i];
            child.RefreshActive();
            if (i < _children.Count && _children[i] == child)
                i++;
        }
    }

    public override string ToString() => Path;
}
