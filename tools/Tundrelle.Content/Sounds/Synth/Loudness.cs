namespace Tundrelle.Content.Sounds.Synth;

/// <summary>Perceived loudness, weighted for less bass and more treble: that of the strongest tenth of a second, or the average of music.</summary>
internal static class Loudness
{
    private const float Window = 0.1f;
    private const float LowestClear = 300;
    private const float HighestClear = 6000;
    private const float BassEnd = 150;
    private const float TrebleStart = 1800;
    private const float TrebleGain = 0.6f;

    public static float Measure(Mix mix, bool isMusic)
    {
        int window = isMusic ? mix.Length : Mix.Frames(Window);
        float[] energy = new float[mix.Length];
        AddEnergy(mix.Left, energy);
        AddEnergy(mix.Right, energy);
        double sum = 0, most = 0;
        for (int i = 0; i < energy.Length; i++)
        {
            sum += energy[i] - (i < window ? 0 : energy[i - window]);
            most = Math.Max(most, sum);
        }
        return 10 * MathF.Log10((float)(most / (2 * window)) + 1e-12f);
    }

    /// <summary>The share of the energy in the range that small loudspeakers reproduce.</summary>
    public static float ClearPart(Mix mix)
    {
        double clear = 0, all = 1e-9;
        Filter low = default, high = default;
        low.Tune(LowestClear, 0.7f);
        high.Tune(HighestClear, 0.7f);
        foreach (float value in mix.Left)
        {
            float kept = high.LowPass(low.HighPass(value));
            clear += kept * kept;
            all += value * value;
        }
        return (float)(clear / all);
    }

    private static void AddEnergy(ReadOnlySpan<float> channel, float[] energy)
    {
        Filter bass = default, treble = default;
        bass.Tune(BassEnd, 0.7f);
        treble.Tune(TrebleStart, 0.7f);
        for (int i = 0; i < channel.Length; i++)
        {
            float heard = bass.HighPass(channel[i]);
            heard += TrebleGain * treble.HighPass(heard);
            energy[i] += heard * heard;
        }
    }
}
