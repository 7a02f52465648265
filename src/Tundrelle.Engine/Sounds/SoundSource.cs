using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Sounds;

/// <summary>
/// Plays the sounds of its object: one clip that can be paused, repeated and stopped, and any number of short ones over it.
/// How long it plays follows from the clip's length, also when nobody listens. The clip ends when the source stops
/// working; short ones ring out.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>Steps add up to a clip's length, whatever the rounding says.</summary>
    private const double Tolerance = 1e-5;

    private ISoundVoice? _voice;
    private double _endsAt;
    private double _left;

    public SoundClip? Clip { get; set; }

    public float Volume
    {
        get;
        set
        {
            field = value;
            RefreshVolume();
        }
    } = 1;

    /// <summary>Counts for the next start.</summary>
    public bool Loops { get; set; }

    /// <summary>Plays the clip each time the source begins to work.</summary>
    public bool PlaysAtOnce { get; set; }

    public bool IsPaused { get; private set; }

    /// <summary>Is the clip under way? A delayed one is, from the call on.</summary>
    public bool IsPlaying => !IsPaused && World.RealTime < _endsAt - Tolerance;

    /// <summary>Plays the clip from its start, or on from where it was paused.</summary>
    public void Play()
    {
        if (!IsRunning || Clip is null)
            return;
        if (IsPaused)
        {
            IsPaused = false;
            _endsAt = World.RealTime + _left;
            _voice?.Resume();
            return;
        }
        Stop();
        Begin();
    }

    public void PlayDelayed(float seconds)
    {
        if (!IsRunning || Clip is null)
            return;
        Stop();
        _endsAt = double.PositiveInfinity;
        Start(nameof(BeginLater), BeginLater(seconds));
    }

    /// <summary>Plays a clip once over whatever else plays.</summary>
    public void PlayOnce(SoundClip? clip, float volume = 1)
    {
        if (IsRunning && clip is not null)
            World.Sounds.Start(clip, volume * Volume, loops: false);
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPaused = true;
        _left = _endsAt - World.RealTime;
        _voice?.Pause();
    }

    public void Stop()
    {
        Stop(nameof(BeginLater));
        IsPaused = false;
        _endsAt = 0;
        _voice?.Stop();
        _voice = null;
        World.Sounds.RemoveMusic(this);
    }

    protected override void OnEnable()
    {
        if (PlaysAtOnce)
            Play();
    }

    protected override void OnDisable() => Stop();

    internal void RefreshVolume() => _voice?.Volume = ShownVolume;

    private float ShownVolume => Clip is { IsMusic: true } ? Volume * World.Sounds.MusicLevel : Volume;

    private IEnumerator<Wait> BeginLater(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        Begin();
    }

    private void Begin()
    {
        if (Clip is not { } clip)
            return;
        _endsAt = Loops ? double.PositiveInfinity : World.RealTime + clip.Seconds;
        _voice = World.Sounds.Start(clip, ShownVolume, Loops);
        if (clip.IsMusic)
            World.Sounds.AddMusic(this);
    }
}
