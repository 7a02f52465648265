namespace Tundrelle.Content.Sounds.Synth;

/// <summary>How loud a sound seems: its strongest tenth of a second, with the ear's weaker bass and stronger treble.</summary>
static class Loudness
{
    const float Window = 0.1f;
    const float LowestClear = 300;
    const float HighestClear = 6000;
    const float BassEnd = 150;
    const float TrebleStart = 1800;
    const float TrebleGain = 0.6f;

    public static float Measure(Mix mix)
    {
        var window = Mix.Frames(Window);
        var energy = new float[mix.Length];
        AddEnergy(mix.Left, energy);
        AddEnergy(mix.Right, energy);
        double sum = 0, most = 0;
        for (var i = 0; i < energy.Length; i++)
        {
            sum += energy[i] - (i < window ? 0 : energy[i - window]);
            most = Math.Max(most, sum);
        }
        return 10 * MathF.Log10((float)(most / (2 * window)) + 1e-12f);
    }

    /// <summary>How much of the energy lies where every loudspeaker plays it.</summary>
    public static float ClearPart(Mix mix)
    {
        double clear = 0, all = 1e-9;
        Filter low = default, high = default;
        low.Tune(LowestClear, 0.7f);
        high.Tune(HighestClear, 0.7f);
        foreach (var value in mix.Left)
        {
            var kept = high.LowPass(low.HighPass(value));
            clear += kept * kept;
            all += value * value;
        }
        return (float)(clear / all);
    }

    static void AddEnergy(ReadOnlySpan<float> channel, float[] energy)
    {
        Filter bass = default, treble = default;
        bass.Tune(BassEnd, 0.7f);
        treble.Tune(TrebleStart, 0.7f);
        for (var i = 0; i < channel.Length; i++)
        {
            var heard = bass.HighPass(channel[i]);
            heard += TrebleGain * treble.HighPass(heard);
            energy[i] += heard * heard;
        }
    }
}
