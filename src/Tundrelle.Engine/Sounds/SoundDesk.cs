namespace Tundrelle.Engine.Sounds;

/// <summary>
/// The mixer that all of a world's sound goes through. It mutes while the window has no focus, starts an effect at most once in
/// 40 ms, and ducks the music under a result jingle.
/// </summary>
public sealed class SoundDesk
{
    private const double ShortestGap = 0.04;
    private const float LowMusic = 0.63f; // -4 dB
    private const float FadeSeconds = 0.25f;

    private readonly World _world;
    private readonly ISoundOutput? _output;
    private readonly Dictionary<SoundClip, double> _lastStarts = [];
    private readonly List<SoundSource> _music = [];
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

    internal ISoundVoice? Start(SoundClip clip, float volume, bool loops)
    {
        if (!HasEffects && !clip.IsMusic)
            return null;
        if (clip.IsResult)
            _resultEnds = Math.Max(_resultEnds, _world.RealTime + clip.Seconds);
        if (_output is null || clip.Files.Count == 0)
            return null;
        if (!loops && IsTooSoon(clip))
            return null;
        return _output.Start(clip.Files[_world.Looks.Range(0, clip.Files.Count)], volume, loops);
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

    /// <summary>Ducks the music while a result jingle plays.</summary>
    internal void Run()
    {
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
