using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Sounds;

/// <summary>
/// Plays its object's sounds: one clip that can be looped and stopped, and any number of one-shots over it. Playing
/// time follows the clip's length, even without an audio device. Disabling the source stops the clip; one-shots play to their
/// end. Music that is stopped fades away, even when the next piece begins at once.
/// </summary>
public sealed class SoundSource : Component
{
    /// <summary>Absorbs the rounding error of summed steps.</summary>
    private const double Tolerance = 1e-5;

    private ISoundVoice? _voice;
    private double _endsAt;

    /// <summary>The clip that <see cref="_voice"/> plays; <see cref="Clip"/> may be the next one already.</summary>
    private SoundClip? _playing;
    private float _from;
    private double _startedAt;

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

    /// <summary>Takes effect at the next start.</summary>
    public bool Loops { get; set; }

    /// <summary>Where in a looping clip playing starts, in seconds; it takes effect at the next start.</summary>
    public float From { get; set; }

    /// <summary>Plays the clip whenever the source is enabled.</summary>
    public bool PlaysAtOnce { get; set; }

    /// <summary>Where a loop is now, in seconds. Assigned to <see cref="From"/>, it resumes the piece there.</summary>
    public float Place => _playing is { Seconds: > 0 } clip ? (float)((_from + (_voice?.Heard ?? World.RealTime - _startedAt)) % clip.Seconds) : 0;

    /// <summary>For how long the clip has been playing, in seconds.</summary>
    public float Played => _playing is null ? 0 : (float)(World.RealTime - _startedAt);

    /// <summary>Seconds until the next beat of the music that plays.</summary>
    public float UntilBeat => _playing is { BeatSeconds: > 0 } clip ? clip.BeatSeconds - Place % clip.BeatSeconds : 0;

    /// <summary>True while the clip plays, including its delay.</summary>
    public bool IsPlaying => World.RealTime < _endsAt - Tolerance;

    /// <summary>Plays the clip anew.</summary>
    public void Play()
    {
        if (!IsRunning || Clip is null)
            return;
        Stop();
        Begin();
    }

    public void PlayDelayed(float seconds)
    {
        if (!IsRunning || Clip is null)
            return;
        if (seconds <= 0)
        {
            Play();
            return;
        }
        Stop();
        _endsAt = double.PositiveInfinity;
        Start(nameof(BeginLater), BeginLater(seconds));
    }

    /// <summary>Plays a clip once over whatever else plays.</summary>
    public void PlayOnce(SoundClip? clip, float volume = 1)
    {
        if (IsRunning && clip is not null)
            World.Sounds.StartEffect(clip, volume * Volume);
    }

    public void Stop()
    {
        Stop(nameof(BeginLater));
        _endsAt = 0;
        if (_voice is { } voice && _playing is { IsMusic: true })
            World.Sounds.Dismiss(voice, Volume);
        else
            _voice?.Stop();
        (_voice, _playing) = (null, null);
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
        (_playing, _startedAt, _from) = (clip, World.RealTime, From);
        _voice = World.Sounds.Start(clip, ShownVolume, Loops, From);
        if (clip.IsMusic)
            World.Sounds.AddMusic(this);
    }
}
