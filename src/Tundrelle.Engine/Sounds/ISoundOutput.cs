namespace Tundrelle.Engine.Sounds;

/// <summary>What makes sounds heard: a window has one. It only plays; when a sound is over is known from its length.</summary>
public interface ISoundOutput
{
    /// <summary>How loud everything is, from 0 to 1.</summary>
    float Volume { set; }

    /// <summary>Starts a wav file of a <see cref="SoundClip"/>; null when it will not be heard.</summary>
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
