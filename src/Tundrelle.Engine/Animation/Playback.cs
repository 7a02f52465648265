using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Animation;

/// <summary>The target of a playback: applies the clip's values and is told when it ends.</summary>
internal interface IClipStage
{
    /// <param name="isLast">This is the clip's final frame.</param>
    void Show(Clip clip, float time, bool isLast);

    /// <summary>Also called after each loop of a looping clip.</summary>
    void Ended(Clip clip)
    {
    }
}

/// <summary>
/// A playing clip. Its calls and its end fall on the same steps in a headless world: a clip of half a second ends thirty steps
/// after the one that started it.
/// </summary>
internal sealed class Playback(Component host, IClipStage stage) : IAnimated
{
    /// <summary>Absorbs the rounding error of summed steps.</summary>
    private const float Tolerance = 1e-4f;

    private long _startedIn;
    private int _nextCall;
    private int _starts;
    private bool _loops;

    public Clip? Clip { get; private set; }

    public float Time { get; private set; }

    /// <summary>The time of the pose to draw.</summary>
    public float ShownTime { get; private set; }

    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    bool IAnimated.IsAwake => IsPlaying;

    bool IAnimated.IsListed { get; set; }

    public void Start(Clip clip, bool loops, float from = 0)
    {
        Clip = clip;
        _loops = loops;
        Time = ShownTime = from;
        IsPlaying = true;
        _starts++;
        _startedIn = host.World.Frame;
        _nextCall = 0;
        while (_nextCall < clip.Calls.Count && clip.Calls[_nextCall].Time < from)
            _nextCall++;
        host.World.Clips.Wake(this);
    }

    public void Stop()
    {
        IsPlaying = false;
        _starts++;
    }

    public void Advance(float step)
    {
        int start = _starts;
        if (_startedIn != host.World.Frame)
            Move(Clip!, step * Speed, start);
        if (IsPlaying && MakeCalls(Clip!, _starts) && (!Clip!.IsCalm || host.World.IsCalmStep || _startedIn == host.World.Frame))
            Show(Clip!, isLast: false);
    }

    private void Move(Clip clip, float step, int start)
    {
        Time += step;
        while (start == _starts && IsPlaying && Time >= clip.Seconds - Tolerance)
        {
            if (!MakeCalls(clip, start))
                return;
            if (_loops)
            {
                Time = clip.Seconds > Tolerance ? Math.Max(0, Time - clip.Seconds) : -Tolerance;
                _nextCall = 0;
            }
            else
            {
                Time = clip.Seconds;
                IsPlaying = false;
                Show(clip, isLast: true);
            }
            stage.Ended(clip);
        }
    }

    private void Show(Clip clip, bool isLast)
    {
        ShownTime = Time;
        stage.Show(clip, Time, isLast);
    }

    /// <summary>Makes the calls that are due; false when one of them has stopped the clip or started another.</summary>
    private bool MakeCalls(Clip clip, int start)
    {
        while (_nextCall < clip.Calls.Count && clip.Calls[_nextCall].Time <= Time + Tolerance)
        {
            clip.Calls[_nextCall++].Call.Run(host);
            if (start != _starts)
                return false;
        }
        return true;
    }

    public override string ToString() => $"{host}, clip {Clip}";
}
