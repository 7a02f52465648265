using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Slots;

/// <summary>The countdown to the end of a run. Each tournament has its own.</summary>
public sealed class TournamentTimerController : Component
{
    /// <summary>Raised each second while it runs, last with zero.</summary>
    public event Action<string>? OnTournamentTimerUpdateEvent;

    public Countdown Countdown { get; private set; }

    /// <summary>In seconds; 0 while no countdown runs.</summary>
    public double TournamentRemainingTime => Countdown.Left.TotalSeconds;

    internal static TournamentTimerController Create() => new SceneObject(World.Current, nameof(TournamentTimerController)).Add<TournamentTimerController>();

    /// <param name="onEnd">Called before the last tick's event.</param>
    internal void StartTimer(DateTime end, Action? onEnd = null)
    {
        StopTimer();
        Countdown = new(end);
        Start(nameof(StartTimer), Countdown.Run(left =>
        {
            if (left == TimeSpan.Zero)
                onEnd?.Invoke();
            OnTournamentTimerUpdateEvent?.Invoke(ClockText.Of(left));
        }));
    }

    internal void StopTimer()
    {
        Stop(nameof(StartTimer));
        Countdown = default;
    }

    protected override void OnCreate() => Object.KeepAcrossScenes();
}
