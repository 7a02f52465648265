using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Routines;

/// <summary>A call made after a delay, once or repeatedly.</summary>
internal sealed class DelayedCall(Component host, string name, Action method, float interval) : IScheduled
{
    private bool _cancelled;

    public string Name => name;

    public bool IsPending => !_cancelled;

    public void Cancel()
    {
        _cancelled = true;
        host.Forget(this);
    }

    public void Run()
    {
        if (interval > 0)
            host.World.Schedule.At(host.World.Time + interval, this);
        else
            Cancel();
        try
        {
            method();
        }
        catch (Exception error)
        {
            host.World.Log.Error($"{host}, call of {name}", error);
        }
    }
}
