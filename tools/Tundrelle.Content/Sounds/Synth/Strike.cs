namespace Tundrelle.Content.Sounds.Synth;

/// <summary>One note for an instrument to play.</summary>
/// <param name="Note">In semitones, with fractions.</param>
/// <param name="Start">In seconds.</param>
/// <param name="Seconds">The note's written length.</param>
/// <param name="Gain">1 is full scale.</param>
/// <param name="Times">Multiplies the frequency.</param>
/// <param name="Stretch">Multiplies all lengths.</param>
/// <param name="Color">Multiplies the filter frequencies, to vary the timbre of repeats.</param>
internal readonly record struct Strike(
    float Note, float Start, float Seconds, float Gain = 1, Glide? Pan = null, float Times = 1, float Stretch = 1, float Color = 1)
{
    /// <summary>The moves of every line that has a part in the note; they add up.</summary>
    public IReadOnlyList<PitchMove> Moves { get; init; } = [];

    /// <summary>By how many decibels a tone may differ from what is written, as if the thing were struck elsewhere.</summary>
    public float Balance { get; init; }
}
