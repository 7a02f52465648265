namespace Tundrelle.Engine.Sounds;

/// <summary>
/// The mixer that all of a world's sound goes through. It mutes while the window has no focus, starts an effect at most once in
/// 40 ms, and ducks the music under a result jingle.
/// </summary>
public sealed class SoundDesk
{
    private const double ShortestGap = 0.04;
    private const float LowMusic = 0.63f; // -4 dB

    /// <summary>More effects than these share their loudness when they start in one step, so that their peaks don't add up beyond full scale.</summary>
    private const float FullEffects = 3;

    private const float FadeSeconds = 0.25f;

    private readonly World _world;
    private readonly ISoundOutput? _output;
    private readonly Dictionary<SoundClip, double> _lastStarts = [];
    private readonly List<SoundSource> _music = [];
    private readonly List<(string File, float Volume)> _effects = [];
    private float _musicLevel = 1;
    private double _resultEnds;
    private bool _hasFocus = true;

    internal SoundDesk(World world, ISoundOutput? output)
    {
        _world = world;
        _output = output;
        world.FocusChanged += focused =>
        {
            _hasFocus = focused;
            SetVolume();
        };
    }

    /// <summary>The master volume, from 0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            SetVolume();
        }
    } = 1;

    /// <summary>The player's setting for sound effects; those started while it is off are silent.</summary>
    public bool HasEffects { get; set; } = true;

    /// <summary>The player's setting for music. While it is off, music keeps playing muted.</summary>
    public bool HasMusic
    {
        get;
        set
        {
            field = value;
            RefreshMusic();
        }
    } = true;

    /// <summary>The factor applied to the music's volume.</summary>
    internal float MusicLevel => HasMusic ? _musicLevel : 0;

    internal ISoundVoice? Start(SoundClip clip, float volume, bool loops, float from = 0)
    {
        if (!HasEffects && !clip.IsMusic || FileFor(clip, loops) is not { } file)
            return null;
        return loops && from > 0 ? _output!.StartLoop(file, volume, from) : _output!.Start(file, volume, loops);
    }

    /// <summary>Plays a clip once, from the end of this step on.</summary>
    internal void StartEffect(SoundClip clip, float volume)
    {
        if ((clip.IsMusic ? HasMusic : HasEffects) && FileFor(clip, loops: false) is { } file)
            _effects.Add((file, volume));
    }

    /// <returns>Null when the clip will not be heard.</returns>
    private string? FileFor(SoundClip clip, bool loops)
    {
        if (clip.IsResult)
            _resultEnds = Math.Max(_resultEnds, _world.RealTime + clip.Seconds);
        bool isHeard = _output is not null && clip.Files.Count > 0 && (loops || !IsTooSoon(clip));
        return isHeard ? clip.Files[_world.Looks.Range(0, clip.Files.Count)] : null;
    }

    private bool IsTooSoon(SoundClip clip)
    {
        double now = _world.RealTime;
        if (_lastStarts.TryGetValue(clip, out double last) && now - last < ShortestGap)
            return true;
        _lastStarts[clip] = now;
        return false;
    }

    internal void AddMusic(SoundSource source)
    {
        if (!_music.Contains(source))
            _music.Add(source);
    }

    internal void RemoveMusic(SoundSource source) => _music.Remove(source);

    /// <summary>Starts the step's effects, and ducks the music while a result jingle plays.</summary>
    internal void Run()
    {
        float share = MathF.Min(1, MathF.Sqrt(FullEffects / _effects.Count));
        foreach (var (file, volume) in _effects)
            _output!.Start(file, volume * share, loops: false);
        _effects.Clear();

        float wanted = _world.RealTime < _resultEnds ? LowMusic : 1;
        if (_musicLevel == wanted)
            return;
        float step = (1 - LowMusic) * World.StepSeconds / FadeSeconds;
        _musicLevel = wanted < _musicLevel ? Math.Max(wanted, _musicLevel - step) : Math.Min(wanted, _musicLevel + step);
        RefreshMusic();
    }

    private void RefreshMusic()
    {
        foreach (var source in _music)
            source.RefreshVolume();
    }

    private void SetVolume() => _output?.Volume = _hasFocus ? Volume : 0;
}
