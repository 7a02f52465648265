namespace Tundrelle.Content.Sounds;

internal enum ToneSource
{
    Sine,
    Triangle,
    Saw,
    Fm,
    Pluck,
    Noise,
}

/// <summary>One generator with its envelope and filters: the smallest part of an instrument. Times in seconds.</summary>
internal sealed record Tone
{
    public required ToneSource Source { get; init; }

    /// <summary>A fixed frequency in place of the note played.</summary>
    public Glide? Hertz { get; init; }

    public float Attack { get; init; } = 0.002f;

    public float Hold { get; init; }

    /// <summary>The tone is held as long as the note is written.</summary>
    public bool HoldsNote { get; init; }

    public float Decay { get; init; } = 0.15f;

    /// <summary>Cut-off frequencies.</summary>
    public Glide? LowPass { get; init; }

    public Glide? HighPass { get; init; }

    public Glide? BandPass { get; init; }

    /// <summary>The band lies at the pitch of the note, as that of the breath in a pipe does.</summary>
    public bool BandFollowsNote { get; init; }

    /// <summary>How narrow the band is.</summary>
    public float Sharpness { get; init; } = 1.5f;

    /// <summary>The FM modulator's frequency in multiples of the note, and its depth.</summary>
    public float Ratio { get; init; } = 3.5f;

    public Glide Index { get; init; } = new(2, 0);
}
