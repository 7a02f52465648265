using Tundrelle.Engine.Routines;

namespace Tundrelle.Engine.Scenes;

/// <summary>Objects and components queued for destruction at the end of a step.</summary>
internal sealed class Removals(World world)
{
    private List<IDestroyable> _due = [];
    private List<IDestroyable> _removing = [];

    public bool IsQuiet => _due.Count == 0;

    public void Add(IDestroyable target, float delay)
    {
        if (delay > 0)
            world.Schedule.At(world.Time + delay, new Later(this, target));
        else
            _due.Add(target);
    }

    public void Run()
    {
        while (_due.Count > 0)
        {
            (_removing, _due) = (_due, _removing);
            foreach (var target in _removing)
            {
                if (target.IsDestroyed)
                    continue;
                if (target is SceneObject whole)
                    whole.DestroyNow();
                else if (target is Component part)
                    part.Object.Remove(part);
            }
            _removing.Clear();
        }
    }

    private sealed class Later(Removals removals, IDestroyable target) : IScheduled
    {
        public bool IsPending => !target.IsDestroyed;

        public void Run() => removals.Add(target, 0);
    }
}
