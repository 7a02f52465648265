namespace Tundrelle.Engine.Sounds;

/// <summary>The audio device. It only plays; the end of a sound is computed from its length.</summary>
public interface ISoundOutput
{
    /// <summary>The master volume, from 0 to 1.</summary>
    float Volume { set; }

    /// <summary>Starts a file of a <see cref="SoundClip"/>; null when it will not be heard.</summary>
    ISoundVoice? Start(string file, float volume, bool loops);

    /// <summary>Starts a loop in its middle, without a click. An output that cannot do so starts it from the top.</summary>
    /// <param name="from">In seconds.</param>
    ISoundVoice? StartLoop(string file, float volume, float from) => Start(file, volume, loops: true);
}

/// <summary>A sound that was started. After its end all calls do nothing.</summary>
public interface ISoundVoice
{
    float Volume { set; }

    /// <summary>
    /// For how long it has been heard, in seconds. The world's time differs from it, because the world rests without focus and drops what
    /// a busy machine cannot show. Null where nobody counts.
    /// </summary>
    double? Heard => null;

    void Stop();
}
