namespace Tundrelle.Engine.Sounds;

/// <summary>
/// The mixer that all of a world's sound goes through. It mutes while the window has no focus, starts an effect at most once in
/// 40 ms, and ducks the music under a result jingle.
/// </summary>
public sealed class SoundDesk
{
    private const double ShortestGap = 0.04;
    private const float LowMusic = 0.63f; // -4 dB

    /// <summary>Keeps the rare moments in which many blasts are loudest together a dB below the limit.</summary>
    private const float Headroom = 0.91f;

    /// <summary>More than this many effects share their loudness while they sound together, so their peaks don't add up beyond full scale.</summary>
    private const float FullEffects = 2;

    private const float FadeSeconds = 0.25f;

    /// <summary>Seconds in which music that was stopped fades away.</summary>
    private const float LeavingSeconds = 0.4f;

    private readonly World _world;
    private readonly ISoundOutput? _output;
    private readonly Dictionary<SoundClip, double> _lastStarts = [];
    private readonly Dictionary<SoundClip, int> _lastTakes = [];
    private readonly List<SoundSource> _music = [];
    private readonly List<(ISoundVoice Voice, float Volume, double EndsAt)> _leaving = [];
    private readonly List<(string File, float Volume, SoundClip Clip)> _effects = [];
    private readonly List<(double EndsAt, float Fading)> _sounding = [];
    private float _musicLevel = 1;
    private double _resultEnds;
    private bool _hasFocus = true;

    internal SoundDesk(World world, ISoundOutput? output)
    {
        _world = world;
        _output = output;
        SetVolume();
        world.FocusChanged += focused =>
        {
            _hasFocus = focused;
            SetVolume();
        };
        world.Ended += EndMusic;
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

    /// <summary>The player's volume for all music, from 0 to 1.</summary>
    public float MusicVolume
    {
        get;
        set
        {
            field = value;
            RefreshMusic();
        }
    } = 1;

    /// <summary>Seconds until the last result jingle that is heard has ended.</summary>
    public float ResultSeconds => Math.Max(0, (float)(_resultEnds - _world.RealTime));

    /// <summary>The factor applied to the music's volume.</summary>
    internal float MusicLevel => HasMusic ? MusicVolume * _musicLevel : 0;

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
            _effects.Add((file, clip.IsMusic ? volume * MusicVolume : volume, clip));
    }

    /// <returns>Null when the clip will not be heard.</returns>
    private string? FileFor(SoundClip clip, bool loops)
    {
        if (clip.IsResult)
            _resultEnds = Math.Max(_resultEnds, _world.RealTime + clip.Seconds);
        bool isHeard = _output is not null && clip.Files.Count > 0 && (loops || !IsTooSoon(clip));
        return isHeard ? clip.Files[NextTake(clip)] : null;
    }

    /// <summary>Any variant of the clip but the one that played last.</summary>
    private int NextTake(SoundClip clip)
    {
        int takes = clip.Files.Count;
        int next = _lastTakes.TryGetValue(clip, out int last) && takes > 1
            ? (last + _world.Looks.Range(1, takes)) % takes
            : _world.Looks.Range(0, takes);
        return _lastTakes[clip] = next;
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

    /// <summary>Lets stopped music fade away, while the next piece may begin already.</summary>
    internal void Dismiss(ISoundVoice voice, float volume) => _leaving.Add((voice, volume, _world.RealTime + LeavingSeconds));

    /// <summary>Starts the step's effects, fades stopped music, and ducks the rest while a result jingle plays.</summary>
    internal void Run()
    {
        // Not asked inside, where even a silent step would allocate the closure.
        if (_effects.Count > 0)
            StartEffects();

        FadeLeavingMusic();

        float wanted = _world.RealTime < _resultEnds ? LowMusic : 1;
        if (_musicLevel == wanted)
            return;
        float step = (1 - LowMusic) * World.StepSeconds / FadeSeconds;
        _musicLevel = wanted < _musicLevel ? Math.Max(wanted, _musicLevel - step) : Math.Min(wanted, _musicLevel + step);
        RefreshMusic();
    }

    private void StartEffects()
    {
        double now = _world.RealTime;
        _sounding.RemoveAll(effect => effect.EndsAt <= now);
        float others = _sounding.Sum(effect => Weight((float)(effect.EndsAt - now) / effect.Fading));
        float share = MathF.Min(1, MathF.Sqrt(FullEffects / (others + _effects.Count)));
        foreach (var (file, volume, clip) in _effects)
        {
            _output!.Start(file, volume * share, loops: false);
            _sounding.Add((now + clip.Seconds, clip.Seconds - clip.LoudSeconds));
        }
        _effects.Clear();
    }

    /// <summary>
    /// How much an earlier effect counts beside a new one: fully while it is near its peak and for the first sixth of its fade; halfway
    /// through the fade it is hardly heard.
    /// </summary>
    /// <param name="left">What is left of the effect, as a share of its fade; more than 1 before that.</param>
    private static float Weight(float left) => MathF.Min(1, 3 * MathF.Pow(left, 6));

    private void FadeLeavingMusic()
    {
        for (int i = _leaving.Count - 1; i >= 0; i--)
        {
            var (voice, volume, endsAt) = _leaving[i];
            float left = (float)(endsAt - _world.RealTime) / LeavingSeconds;
            if (left > 0)
            {
                voice.Volume = volume * MusicLevel * left;
                continue;
            }
            voice.Stop();
            _leaving.RemoveAt(i);
        }
    }

    /// <summary>No step follows in which music could fade.</summary>
    private void EndMusic()
    {
        _music.ToList().ForEach(static source => source.Stop());
        _leaving.ForEach(static music => music.Voice.Stop());
        _leaving.Clear();
    }

    private void RefreshMusic()
    {
        foreach (var source in _music)
            source.RefreshVolume();
    }

    private void SetVolume() => _output?.Volume = _hasFocus ? Volume * Headroom : 0;
}
