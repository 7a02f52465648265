namespace Tundrelle.Engine.Sounds;

/// <summary>
/// Everything that a world lets be heard passes here. It is silent while the player looks elsewhere, gives an effect at
/// most one start in 40 ms, and lowers the music under a result.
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

    /// <summary>How loud everything is, from 0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            SetVolume();
        }
    } = 1;

    /// <summary>The player's switch for everything but music: what starts while it is off is not heard.</summary>
    public bool HasEffects { get; set; } = true;

    /// <summary>The player's switch for music. While it is off music goes on unheard, so that it is back at once.</summary>
    public bool HasMusic
    {
        get;
        set
        {
            field = value;
            RefreshMusic();
        }
    } = true;

    /// <summary>What the music's volume is multiplied with.</summary>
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

    /// <summary>Brings the music down when a result begins and up again when it is over.</summary>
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
