using System.Runtime.CompilerServices;
using Tundrelle.Engine.Routines;

namespace Tundrelle.Engine.Scenes;

public abstract partial class Component
{
    private List<Routine>? _routines;
    private List<DelayedCall>? _calls;

    /// <summary>Counts the calls of <see cref="StopAll"/>, for routines that are in no list yet.</summary>
    private int _stops;

    /// <summary>
    /// Starts a routine and runs it at once up to its first wait. It ends when the component is disabled. On an inactive object
    /// nothing starts, and the returned routine has already ended.
    /// </summary>
    public Routine Start(IEnumerator<Wait> steps)
    {
        if (!IsRunning)
            return Start("", steps);
        // Most routines of a board end without waiting for anything, and so never need an object of their own.
        int stops = _stops;
        do
        {
            bool more;
            try
            {
                more = steps.MoveNext();
            }
            catch (Exception error)
            {
                return Routine.Failed(this, steps, error, wasStopped: stops != _stops);
            }
            if (stops != _stops)
                return Routine.Stopped(this, steps);
            if (!more)
                return Routine.Ended(this, steps);
        }
        while (steps.Current.IsOver);
        var routine = new Routine(this, "", steps);
        (_routines ??= []).Add(routine);
        routine.Park();
        return routine;
    }

    /// <summary>Starts a routine under a name for <see cref="Stop(string)"/>.</summary>
    public Routine Start(string name, IEnumerator<Wait> steps)
    {
        var routine = new Routine(this, name, steps);
        if (!IsRunning)
        {
            routine.Stop();
            return routine;
        }
        (_routines ??= []).Add(routine);
        routine.Advance();
        return routine;
    }

    /// <summary>Stops every run of that name on this component, but not the routines that it waits for.</summary>
    public void Stop(string name)
    {
        if (_routines is null)
            return;
        for (int i = _routines.Count - 1; i >= 0; i--)
        {
            if (i < _routines.Count && _routines[i].Name == name)
                _routines[i].Stop();
        }
    }

    public void StopAll()
    {
        _stops++;
        if (_routines is null)
            return;
        for (int i = _routines.Count - 1; i >= 0; i--)
        {
            if (i < _routines.Count)
                _routines[i].Stop();
        }
    }

    public bool IsRunningRoutine(string name) => _routines?.Exists(r => r.Name == name) ?? false;

    /// <summary>
    /// Calls a method after a delay in game time, then every <paramref name="interval"/> seconds if that is given.
    /// Unlike a routine the call survives hiding the object and ends only with the component.
    /// </summary>
    public void Later(float delay, Action method, float interval = 0,
        [CallerArgumentExpression(nameof(method))] string name = "")
    {
        if (IsDestroyed)
            return;
        var call = new DelayedCall(this, name, method, interval);
        (_calls ??= []).Add(call);
        World.Schedule.At(World.Time + delay, call);
    }

    /// <summary>Is a delayed call of that method pending?</summary>
    public bool HasCall(string name) => _calls?.Exists(c => c.Name == name) ?? false;

    public void CancelCalls(string name)
    {
        if (_calls is null)
            return;
        for (int i = _calls.Count - 1; i >= 0; i--)
        {
            if (_calls[i].Name == name)
                _calls[i].Cancel();
        }
    }

    public void CancelCalls()
    {
        while (_calls is { Count: > 0 })
            _calls[^1].Cancel();
    }

    internal void Forget(Routine routine) => _routines?.RemoveReference(routine);

    internal void Forget(DelayedCall call) => _calls?.RemoveReference(call);
}
