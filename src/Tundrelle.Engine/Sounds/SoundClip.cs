namespace Tundrelle.Engine.Sounds;

/// <summary>A sound as data: the game waits for its length, whether or not anybody listens.</summary>
public sealed class SoundClip(string name)
{
    public string Name => name;

    /// <summary>Has a volume and a switch of its own.</summary>
    public bool IsMusic { get; init; }

    /// <summary>Tells how a level has ended: music gives way to it.</summary>
    public bool IsResult { get; init; }

    public float Seconds { get; init; }

    /// <summary>The wav files of the sound; whoever plays it picks one of them each time.</summary>
    public IReadOnlyList<string> Files { get; init; } = [];

    /// <summary>The same sound, each a step higher on the scale than the one before.</summary>
    internal IReadOnlyList<SoundClip> Higher { get; set; } = [];

    /// <summary>The sound that many steps up the scale, or the highest there is: a cascade climbs in this way.</summary>
    public SoundClip Climb(int steps) => steps <= 0 || Higher.Count == 0 ? this : Higher[Math.Min(steps, Higher.Count) - 1];
}
