namespace Tundrelle.Content.Sounds;

/// <summary>How the pitch moves while a note sounds, in semitones.</summary>
internal sealed record PitchMove
{
    private const float SettleSeconds = 0.03f;
    private const float SwingSeconds = 0.14f;
    private const float DecibelsPerHalfTone = 6;

    /// <summary>Rates in hertz whose waves never line up again.</summary>
    private static readonly float[] s_wavers = [2.9f, 6.7f, 13.1f];

    public Glide Bend { get; init; }

    /// <summary>How far from the note it begins. Like a singer, it swings a little past the note before it settles.</summary>
    public float Scoop { get; init; }

    public Glide Vibrato { get; init; }

    public float VibratoRate { get; init; } = 5.5f;

    /// <summary>How far an unsteady breath moves it. The loudness then follows the pitch, as in a pipe that is blown harder.</summary>
    public float Waver { get; init; }

    /// <param name="start">The second at which the note starts.</param>
    /// <param name="seconds">Since then.</param>
    /// <param name="part">How much of the tone has passed, from 0 to 1.</param>
    public float At(float start, float seconds, float part)
    {
        float scoop = Scoop == 0 ? 0 : Scoop * MathF.Exp(-seconds / SettleSeconds) * MathF.Cos(MathF.Tau * seconds / SwingSeconds);
        return Bend.At(part) + scoop + Breath(start, seconds, part);
    }

    public float DecibelsAt(float start, float seconds, float part)
        => Waver == 0 ? 0 : DecibelsPerHalfTone * Breath(start, seconds, part);

    /// <summary>Depends on time alone, so that the tones of an instrument stay in tune with each other.</summary>
    private float Breath(float start, float seconds, float part)
    {
        float breath = Vibrato.At(part) * MathF.Sin(MathF.Tau * VibratoRate * seconds);
        return Waver == 0 ? breath : breath + Waver * s_wavers.Average(rate => MathF.Sin(MathF.Tau * rate * (1 + start + seconds)));
    }
}
