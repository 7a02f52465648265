namespace Tundrelle.Engine.Scenes;

/// <summary>
/// A piece of behaviour or data on a scene object. It is created once, at the first activation of its object,
/// then enabled; its first-frame step follows in the next step of the world, so callers can set fields in between.
/// </summary>
public abstract partial class Component : IDestroyable
{
    private bool _enabled = true;

    public SceneObject Object { get; private set; } = null!;

    public World World => Object.World;

    public bool IsDestroyed { get; private set; }

    /// <summary>The component runs only while this is set and its object is active.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            Refresh();
        }
    }

    /// <summary>Created, switched on, and on an object that is active in the scene.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>True for purely visual components, which are never enabled in a headless world.</summary>
    protected virtual bool IsDecoration => false;

    internal bool IsCreated { get; private set; }

    internal bool HadFirstFrame { get; set; }

    /// <summary>Once, when the object is first active.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Each time the component starts running.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Once, before the first tick after it was enabled.</summary>
    protected internal virtual void OnFirstFrame() { }

    /// <summary>A routine of this component threw; the error is logged, and any routine that waited for it has resumed.</summary>
    protected internal virtual void OnRoutineFailed() { }

    /// <summary>Each time the component stops running, including before it is destroyed.</summary>
    protected virtual void OnDisable() { }

    /// <summary>Once, when the component is destroyed, if it was ever created.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>Removes this component alone at the end of the step, or later.</summary>
    public void Destroy(float delay = 0) => World.Removals.Add(this, delay);

    public T? Get<T>() where T : class => Object.Get<T>();

    internal void Attach(SceneObject owner)
    {
        if (Object is not null)
            throw new InvalidOperationException($"{this} cannot be added to {owner.Path} too.");
        Object = owner;
    }

    /// <summary>Updates <see cref="IsRunning"/> and runs the callbacks for the change.</summary>
    internal void Refresh()
    {
        if (Object.IsActiveInScene && !IsCreated && !IsDestroyed)
        {
            IsCreated = true;
            World.Guard(this, static c => c.OnCreate());
        }
        bool shouldRun = _enabled && Object.IsActiveInScene && !IsDestroyed && !(World.IsHeadless && IsDecoration);
        if (shouldRun == IsRunning)
            return;
        IsRunning = shouldRun;
        if (shouldRun)
        {
            World.Lifecycle.Began(this);
            World.Guard(this, static c => c.OnEnable());
        }
        else
        {
            World.Lifecycle.Ended(this);
            StopAll();
            World.Guard(this, static c => c.OnDisable());
        }
    }

    /// <summary>The first phase of destruction: disables the component while the rest of the tree still exists.</summary>
    internal void Retire()
    {
        _enabled = false;
        if (IsRunning)
            Refresh();
    }

    internal void Die()
    {
        if (IsDestroyed)
            return;
        Retire();
        IsDestroyed = true;
        CancelCalls();
        if (IsCreated)
            World.Guard(this, static c => c.OnDestroy());
    }

    public override string ToString() => $"{GetType().Name} on {Object?.Path ?? "nothing"}";
}
