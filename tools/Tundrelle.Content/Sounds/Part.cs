namespace Tundrelle.Content.Sounds;

/// <summary>A line of an instrument or a sound: a tone or another instrument, and how it is played.</summary>
internal sealed record Part
{
    /// <summary>The tone to play; either this or <see cref="Instrument"/>.</summary>
    public Tone? Tone { get; init; }

    public Instrument? Instrument { get; init; }

    /// <summary>Chords one after the other; none when the line takes the note it is given.</summary>
    public IReadOnlyList<int[]> Notes { get; init; } = [];

    /// <summary>Seconds until it starts, and from one note to the next.</summary>
    public float At { get; init; }

    public float Each { get; init; } = 0.1f;

    public float Decibels { get; init; }

    /// <summary>From -1, left, to 1, right. Without it, the line stands where the one that plays it does.</summary>
    public Glide? Pan { get; init; }

    /// <summary>Repeats stand anywhere up to this far to either side.</summary>
    public float Spread { get; init; }

    public PitchMove? Move { get; init; }

    /// <summary>Multiplies the frequency of the note.</summary>
    public float Times { get; init; } = 1;

    /// <summary>Multiplies all lengths.</summary>
    public float Stretch { get; init; } = 1;

    /// <summary>How many times the line is played, at random times within some seconds.</summary>
    public int Count { get; init; } = 1;

    public float Over { get; init; } = 0.08f;
}

/// <summary>Lines that sound together whenever a note is played.</summary>
/// <param name="Text">The description without comments, with that of the instruments it uses.</param>
internal sealed record Instrument(IReadOnlyList<Part> Parts, string Text);
