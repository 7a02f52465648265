using Microsoft.Xna.Framework.Audio;
using Tundrelle.Engine.Sounds;

namespace Tundrelle.Desktop.Sound;

/// <summary>
/// A playing sound. If its file is still loading, it starts afterwards with the latest settings.
/// </summary>
internal sealed class Voice : ISoundVoice
{
    private readonly Lock _lock = new();
    private SoundEffectInstance? _instance;
    private float _volume;
    private bool _isPaused;
    private bool _isStopped;

    public Voice(Task<SoundEffect> sound, float volume, bool loops)
    {
        _volume = volume;
        Loops = loops;
        if (sound.IsCompletedSuccessfully)
            Begin(sound.Result);
        else
            sound.ContinueWith(loaded => Begin(loaded.Result), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    public bool Loops { get; }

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

    public void Pause()
    {
        lock (_lock)
        {
            _isPaused = true;
            _instance?.Pause();
        }
    }

    public void Resume()
    {
        lock (_lock)
        {
            _isPaused = false;
            if (_instance?.State == SoundState.Paused)
                _instance.Resume();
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

    private void Begin(SoundEffect sound)
    {
        lock (_lock)
        {
            if (_isStopped)
                return;
            _instance = sound.CreateInstance();
            _instance.IsLooped = Loops;
            _instance.Volume = Math.Clamp(_volume, 0, 1);
            _instance.Play();
            if (_isPaused)
                _instance.Pause();
        }
    }
}
