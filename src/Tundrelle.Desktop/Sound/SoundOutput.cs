using Microsoft.Xna.Framework.Audio;
using Tundrelle.Engine.Sounds;

namespace Tundrelle.Desktop.Sound;

/// <summary>Plays sounds on the machine's sound card; without one it is silent.</summary>
internal sealed class SoundOutput : ISoundOutput
{
    private const int MostVoices = 8;

    /// <summary>In bytes. Loops of larger files are unpacked while they play.</summary>
    private const int LargestEffect = 100_000;

    /// <summary>A sound server that accepts calls and never answers them would hold the game up for a minute.</summary>
    private static readonly TimeSpan s_longestWait = TimeSpan.FromSeconds(2);

    private readonly Dictionary<string, Task<SoundEffect>> _sounds = [];
    private readonly List<Voice> _voices = [];

    /// <summary>Loops that were started before the card was open.</summary>
    private readonly List<(Voice Voice, string File, float From)> _waiting = [];
    private readonly Lazy<Task<SoundCard?>> _card;

    /// <param name="openCard">Called with the first sound, so that the start of the game need not wait for the sound card.</param>
    public SoundOutput(Func<SoundCard?> openCard) => _card = new(() =>
    {
        // The pool's threads may all be busy preparing a screen.
        var card = Task.Factory.StartNew(openCard, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
        card.Wait(s_longestWait);
        return card;
    });

    /// <summary>It may be set before there is a card.</summary>
    public float Volume
    {
        set => SoundEffect.MasterVolume = Math.Clamp(value, 0, 1);
    }

    public ISoundVoice? Start(string file, float volume, bool loops) => Start(file, volume, loops, from: 0);

    public ISoundVoice? StartLoop(string file, float volume, float from) => Start(file, volume, loops: true, from);

    /// <summary>Begins the music that was started while the card was still being opened. Call it now and then.</summary>
    public void BeginWaiting()
    {
        if (_waiting.Count == 0 || !_card.Value.IsCompleted)
            return;
        if (_card.Value.Result is not null)
            _waiting.ForEach(loop => Begin(loop.Voice, loop.File, loop.From));
        _waiting.Clear();
    }

    /// <summary>Waits for a card that is still being opened: the sound library crashes when the program ends meanwhile.</summary>
    public void Finish()
    {
        if (_card.IsValueCreated)
            _card.Value.Wait();
    }

    private Voice? Start(string file, float volume, bool loops, float from)
    {
        var voice = new Voice(volume, loops);
        if (!_card.Value.IsCompleted)
        {
            if (!loops)
                return null;
            _waiting.Add((voice, file, from));
            return voice;
        }
        if (_card.Value.Result is not { } card || card.IsLost && !loops)
            return null;
        _voices.RemoveAll(static voice => voice.ReleaseIfOver());
        if (_voices.Count >= MostVoices && !MakeRoom())
            return null;
        Begin(voice, file, from);
        return voice;
    }

    private void Begin(Voice voice, string file, float from)
    {
        if (voice.Loops && new FileInfo(file).Length > LargestEffect)
            voice.Begin(MusicStream.Open(file, from, voice.CountFromNow));
        else
            voice.Begin(EffectOf(file));
        _voices.Add(voice);
    }

    private Task<SoundEffect> EffectOf(string file)
    {
        if (!_sounds.TryGetValue(file, out var sound))
            _sounds[file] = sound = Task.Run(() => Read(file));
        return sound;
    }

    private static SoundEffect Read(string path)
    {
        var file = OpusFile.Read(path);
        // Always stereo: the sound card's library would play a single channel 4.6 dB softer.
        return new SoundEffect(new OpusReader(file, 2).Read(file.Length), OpusFile.Rate, AudioChannels.Stereo);
    }

    /// <summary>Stops the sound that is nearest to its end, so that a chord outlasts the small sounds around it. Loops go on.</summary>
    private bool MakeRoom()
    {
        if (_voices.Where(static voice => !voice.Loops).MinBy(static voice => voice.EndsAt) is not { } last)
            return false;
        last.Stop();
        _voices.Remove(last);
        return true;
    }
}
