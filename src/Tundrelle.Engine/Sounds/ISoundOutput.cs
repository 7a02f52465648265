namespace Tundrelle.Engine.Sounds;

/// <summary>The audio device. It only plays; the end of a sound is computed from its length.</summary>
public interface ISoundOutput
{
    /// <summary>The master volume, from 0 to 1.</summary>
    float Volume { set; }

    /// <summary>Starts a file of a <see cref="SoundClip"/>; null when it will not be heard.</summary>
    ISoundVoice? Start(string file, float volume, bool loops);
}

/// <summary>A sound that was started. After its end all calls do nothing.</summary>
public interface ISoundVoice
{
    float Volume { set; }

    void Pause();

    void Resume();

    void Stop();
}
