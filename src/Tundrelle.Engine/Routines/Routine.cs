using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Routines;

/// <summary>A running coroutine, hosted by the component that started it.</summary>
public sealed class Routine : IScheduled
{
    /// <summary>Stands for every routine that ended without a wait.</summary>
    private static readonly Routine s_ended = new(null!, "", null!) { IsDone = true };

    private readonly IEnumerator<Wait> _steps;
    private readonly Component _host;
    private List<Routine>? _waiters;
    private Func<bool>? _condition;
    private bool _advancing;

    internal Routine(Component host, string name, IEnumerator<Wait> steps)
    {
        _host = host;
        Name = name;
        _steps = steps;
    }

    public string Name { get; }

    /// <summary>Ran to its end, or failed.</summary>
    public bool IsDone { get; private set; }

    public bool IsStopped { get; private set; }

    public bool IsAlive => !IsDone && !IsStopped;

    bool IScheduled.IsPending => IsAlive;

    internal static Routine Ended(Component host, IEnumerator<Wait> steps)
    {
        Clean(host, "", steps);
        return s_ended;
    }

    internal static Routine Stopped(Component host, IEnumerator<Wait> steps)
    {
        var routine = new Routine(host, "", steps);
        routine.Stop();
        return routine;
    }

    internal static Routine Failed(Component host, IEnumerator<Wait> steps, Exception error, bool wasStopped)
    {
        var routine = new Routine(host, "", steps) { IsStopped = wasStopped };
        routine.Fail(error);
        return routine;
    }

    /// <summary>Ends the routine and runs its finally blocks. A routine that waits for it keeps waiting.</summary>
    public void Stop()
    {
        if (!IsAlive)
            return;
        IsStopped = true;
        _host.Forget(this);
        if (!_advancing)
            Clean();
    }

    void IScheduled.Run()
    {
        if (_condition is { } condition)
        {
            bool met;
            try
            {
                met = condition();
            }
            catch (Exception error)
            {
                Fail(error);
                return;
            }
            if (!met)
            {
                _host.World.Schedule.NextFrame(this);
                return;
            }
            _condition = null;
        }
        Advance();
    }

    /// <summary>Runs to the next wait that is not already over.</summary>
    internal void Advance()
    {
        var schedule = _host.World.Schedule;
        while (true)
        {
            bool more;
            _advancing = true;
            try
            {
                more = _steps.MoveNext();
            }
            catch (Exception error)
            {
                _advancing = false;
                Fail(error);
                return;
            }
            _advancing = false;
            if (IsStopped)
            {
                Clean();
                return;
            }
            if (!more)
            {
                End();
                return;
            }
            if (!Park(schedule, _steps.Current))
                return;
        }
    }

    /// <summary>Begins the wait at which the routine has arrived.</summary>
    internal void Park()
    {
        if (Park(_host.World.Schedule, _steps.Current))
            Advance();
    }

    /// <summary>Schedules the routine for its wait; true if there is nothing to wait for.</summary>
    private bool Park(Schedule schedule, in Wait wait)
    {
        switch (wait.Of)
        {
            case Wait.Kind.Seconds:
                schedule.At(schedule.Time + wait.Time, this);
                return false;
            case Wait.Kind.RealSeconds:
                schedule.AtReal(schedule.RealTime + wait.Time, this);
                return false;
            case Wait.Kind.EndOfFrame:
                schedule.EndOfFrame(this);
                return false;
            case Wait.Kind.Condition:
                _condition = (Func<bool>)wait.Subject!;
                ((IScheduled)this).Run();
                return false;
            case Wait.Kind.Routine:
                var other = (Routine)wait.Subject!;
                if (other.IsDone)
                    return true;
                (other._waiters ??= []).Add(this);
                return false;
            default:
                schedule.NextFrame(this);
                return false;
        }
    }

    private void Fail(Exception error)
    {
        _host.World.Log.Error($"{_host}, routine {(Name.Length > 0 ? Name : _steps.GetType().Name)}", error);
        if (IsStopped)
            Clean();
        else
            End();
        _host.OnRoutineFailed();
    }

    private void End()
    {
        IsDone = true;
        _host.Forget(this);
        Clean();
        if (_waiters is null)
            return;
        foreach (var waiter in _waiters)
        {
            if (waiter.IsAlive)
                waiter.Advance();
        }
        _waiters = null;
    }

    private void Clean() => Clean(_host, Name, _steps);

    private static void Clean(Component host, string name, IEnumerator<Wait> steps)
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception error)
        {
            host.World.Log.Error($"{host}, end of routine {name}", error);
        }
    }
}
