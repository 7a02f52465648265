namespace Tundrelle.Engine.Sounds;

/// <summary>A sound as data, so that the game can wait for its length without an audio device.</summary>
public sealed class SoundClip(string name)
{
    private const int TopSteps = 3;

    public string Name => name;

    /// <summary>Music has its own volume and switch. A jingle follows the switch too, but is as loud as an effect.</summary>
    public bool IsMusic { get; init; }

    /// <summary>A win or loss jingle; the music is ducked under it.</summary>
    public bool IsResult { get; init; }

    public float Seconds { get; init; }

    /// <summary>For how long an effect stays near its peak, in seconds; then it fades.</summary>
    public float LoudSeconds { get; init; }

    /// <summary>Where the sections of a piece of music begin, in seconds.</summary>
    public IReadOnlyList<float> Sections { get; init; } = [];

    /// <summary>From one beat of a piece of music to the next; 0 for other sounds.</summary>
    public float BeatSeconds { get; init; }

    /// <summary>The variants of the sound; one is picked for each play.</summary>
    public IReadOnlyList<string> Files { get; init; } = [];

    /// <summary>Versions of the sound at rising pitches of the scale.</summary>
    internal IReadOnlyList<SoundClip> Higher { get; set; } = [];

    /// <summary>How many steps up the scale the sound can go.</summary>
    public int Steps => Higher.Count;

    /// <summary>
    /// The version that many steps up the scale. Used for the steps of a cascade. After the highest one it goes on among the top three,
    /// so that no note is hammered.
    /// </summary>
    public SoundClip Climb(int steps)
    {
        if (steps <= 0 || Steps == 0)
            return this;
        int below = steps <= Steps ? Steps - steps : (TopSteps - (steps - Steps) % TopSteps) % TopSteps;
        return Higher[Math.Max(0, Steps - 1 - below)];
    }
}
