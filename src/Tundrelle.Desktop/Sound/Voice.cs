using System.Diagnostics;
using Microsoft.Xna.Framework.Audio;
using Tundrelle.Engine.Sounds;

namespace Tundrelle.Desktop.Sound;

/// <summary>
/// A playing sound. If its file is still loading, it starts afterwards with the latest settings.
/// </summary>
internal sealed class Voice(float volume, bool loops) : ISoundVoice
{
    private readonly Lock _lock = new();
    private readonly Stopwatch _heard = new();
    private SoundEffectInstance? _instance;
    private float _volume = volume;
    private bool _isStopped;

    public bool Loops => loops;

    /// <summary>In the milliseconds of <see cref="Environment.TickCount64"/>; far away while the sound is loading.</summary>
    public long EndsAt { get; private set; } = long.MaxValue;

    public double? Heard => _heard.Elapsed.TotalSeconds;

    /// <summary>Releases the audio source if the sound has ended; false while it plays.</summary>
    public bool ReleaseIfOver()
    {
        lock (_lock)
        {
            if (_instance?.State == SoundState.Stopped)
                Stop();
            return _isStopped;
        }
    }

    public float Volume
    {
        set
        {
            lock (_lock)
            {
                _volume = value;
                _instance?.Volume = Math.Clamp(value, 0, 1);
            }
        }
    }

    public void Stop()
    {
        lock (_lock)
        {
            _isStopped = true;
            _instance?.Dispose();
            _instance = null;
        }
    }

    public void Begin(Task<SoundEffect> sound)
    {
        if (sound.IsCompletedSuccessfully)
            Begin(NewInstance(sound.Result));
        else
            sound.ContinueWith(loaded => Begin(NewInstance(loaded.Result)), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    public void Begin(SoundEffectInstance instance)
    {
        lock (_lock)
        {
            if (_isStopped)
            {
                instance.Dispose();
                return;
            }
            _instance = instance;
            _instance.Volume = Math.Clamp(_volume, 0, 1);
            _instance.Play();
            _heard.Start();
        }
    }

    /// <summary>The music begins only now; silence was played while it was being unpacked.</summary>
    public void CountFromNow()
    {
        lock (_lock)
            _heard.Restart();
    }

    private SoundEffectInstance NewInstance(SoundEffect sound)
    {
        var instance = sound.CreateInstance();
        instance.IsLooped = Loops;
        EndsAt = Environment.TickCount64 + (long)sound.Duration.TotalMilliseconds;
        return instance;
    }
}
