namespace Tundrelle.Engine.Scenes;

/// <summary>Tracks a world's components: by type, those awaiting their first frame, and those that tick.</summary>
internal sealed class Lifecycle
{
    private const int StepsBetweenSweeps = 600;

    private readonly Dictionary<Type, ComponentsOfType> _byType = [];
    private readonly List<Component?> _ticking = [];
    private List<Component> _fresh = [];
    private List<Component> _starting = [];
    private bool _hasGaps;
    private int _steps;

    /// <summary>No component awaits its first frame.</summary>
    public bool IsQuiet => _fresh.Count == 0;

    public void Added(Component component) => ListOf(component.GetType()).Add(component);

    public void Destroyed(Component component) => ListOf(component.GetType()).CountDestroyed();

    /// <summary>Valid until a component is added or destroyed.</summary>
    public ReadOnlySpan<Component> OfType(Type type) => _byType.TryGetValue(type, out var list) ? list.Live : [];

    /// <summary>The first active component whose class has that name.</summary>
    public Component? FindNamed(string className)
    {
        foreach (var (type, components) in _byType)
        {
            if (type.Name != className)
                continue;
            foreach (var component in components.Live)
            {
                if (component.Object.IsActiveInScene)
                    return component;
            }
        }
        return null;
    }

    public void Began(Component component)
    {
        if (!component.HadFirstFrame)
            _fresh.Add(component);
        if (component is IEveryTick)
            _ticking.Add(component);
    }

    public void Ended(Component component)
    {
        if (component is not IEveryTick)
            return;
        int at = _ticking.IndexOf(component);
        if (at >= 0)
        {
            _ticking[at] = null;
            _hasGaps = true;
        }
    }

    /// <summary>
    /// Runs first frames, then ticks. A component enabled meanwhile gets its first frame, and then its first tick, in the next
    /// step.
    /// </summary>
    public void Run(World world)
    {
        if (_fresh.Count > 0)
            RunFirstFrames(world);
        int count = _ticking.Count;
        for (int i = 0; i < count; i++)
        {
            if (_ticking[i] is { HadFirstFrame: true } component)
                world.Guard(component, static c => ((IEveryTick)c).Tick());
        }
        if (_hasGaps)
        {
            _ticking.RemoveAll(static t => t is null);
            _hasGaps = false;
        }
        if (++_steps % StepsBetweenSweeps == 0)
        {
            foreach (var components in _byType.Values)
                components.Sweep();
        }
    }

    private ComponentsOfType ListOf(Type type)
    {
        if (!_byType.TryGetValue(type, out var list))
            _byType.Add(type, list = new(type.BaseType == typeof(Component) ? null : ListOf(type.BaseType!)));
        return list;
    }

    private void RunFirstFrames(World world)
    {
        (_starting, _fresh) = (_fresh, _starting);
        foreach (var component in _starting)
        {
            if (!component.IsRunning || component.HadFirstFrame)
                continue;
            component.HadFirstFrame = true;
            world.Guard(component, static c => c.OnFirstFrame());
        }
        _starting.Clear();
    }
}
