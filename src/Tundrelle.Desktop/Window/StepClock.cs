using Tundrelle.Engine;

namespace Tundrelle.Desktop.Window;

/// <summary>Converts elapsed real time into whole steps of the world.</summary>
internal sealed class StepClock(double speed)
{
    // Limits catching up after a long pause.
    private const double LongestFrame = .1;
    private double _owed;

    /// <summary>Real seconds until the next step is due.</summary>
    public double UntilNext => Math.Max(0, (1 - _owed) * World.StepSeconds / speed);

    /// <summary>The number of steps that are due after that many seconds.</summary>
    public int Advance(double seconds)
    {
        double steps = Math.Min(seconds, LongestFrame) * speed / World.StepSeconds;
        // A display of about 60 Hz gets exactly one step per frame, to avoid stutter.
        if (Math.Abs(steps - 1) < .1)
            steps = 1;
        _owed += steps;
        int due = (int)(_owed + 1e-6);
        _owed -= due;
        return due;
    }
}
