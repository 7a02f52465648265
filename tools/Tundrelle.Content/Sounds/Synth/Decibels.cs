namespace Tundrelle.Content.Sounds.Synth;

internal static class Decibels
{
    public static float ToGain(float decibels) => MathF.Pow(10, decibels / 20);

    public static float FromGain(float gain) => 20 * MathF.Log10(MathF.Max(gain, 1e-9f));
}
