namespace Tundrelle.Content.Sounds.Synth;

/// <summary>One note for an instrument to play.</summary>
/// <param name="Note">In half tones, with fractions.</param>
/// <param name="Start">In seconds.</param>
/// <param name="Seconds">How long the note is written.</param>
/// <param name="Gain">1 is full scale.</param>
/// <param name="Times">Multiplies the frequency.</param>
/// <param name="Stretch">Multiplies all lengths.</param>
/// <param name="Color">Multiplies the frequencies of filters: no two grains are quite alike.</param>
internal readonly record struct Strike(
    float Note, float Start, float Seconds, float Gain = 1, Glide Pan = default, float Times = 1, float Stretch = 1, float Color = 1);
