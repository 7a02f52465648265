using Tundrelle.Content.Sounds.Synth;

namespace Tundrelle.Content.Sounds;

/// <summary>Checks a finished sound for audible faults.</summary>
internal static class SoundCheck
{
    private const float Tolerance = 0.3f;
    private const float QuietestPeak = 14;
    private const float LeastClear = 0.4f;
    private const float StartSeconds = 0.03f;
    private const float AudibleStart = 0.01f;
    private const float MostOffset = 0.002f;
    private const float ClickStep = 0.01f;

    public static IEnumerable<string> Faults(Mix mix, Recipe recipe)
    {
        var (kind, seconds, peak) = (recipe.Kind, mix.Length / (float)Mix.Rate, mix.Peak());
        if (seconds < kind.Shortest || seconds > kind.Longest)
            yield return $"lasts {seconds:0.00} s; sounds of kind {kind.Name} last {kind.Shortest} to {kind.Longest}";
        if (Decibels.FromGain(peak) is var top && (top > kind.Peak + Tolerance || top < kind.Peak - QuietestPeak))
            yield return $"peaks at {top:0.0} dB; sounds of kind {kind.Name} peak at {kind.Peak}";
        if (Loudness.Measure(mix, recipe.Score is not null) - recipe.Family.Loudness is var distance && MathF.Abs(distance) > Family.Freedom + Tolerance)
            yield return $"is {distance:0.0} dB away from its family, {recipe.Family.Name}: its peaks are too thin or too thick";
        if (recipe.Family.IsClear && Loudness.ClearPart(mix) < LeastClear)
            yield return "is mostly too low or too high for small loudspeakers (300 to 6000 Hz)";
        if (MathF.Abs(Mean(mix.Left)) > MostOffset || MathF.Abs(Mean(mix.Right)) > MostOffset)
            yield return "has an offset";
        if (!recipe.Loops && PeakOf(mix, Mix.Frames(StartSeconds)) < peak * AudibleStart)
            yield return "starts with silence";
        if (Jump(mix.Left, recipe.Loops) > ClickStep || Jump(mix.Right, recipe.Loops) > ClickStep)
            yield return "clicks at its ends";
    }

    private static float Mean(ReadOnlySpan<float> channel)
    {
        double sum = 0.0;
        foreach (float value in channel)
            sum += value;
        return (float)(sum / channel.Length);
    }

    private static float PeakOf(Mix mix, int frames)
    {
        float peak = 0f;
        for (int i = 0; i < Math.Min(frames, mix.Length); i++)
            peak = MathF.Max(peak, MathF.Max(MathF.Abs(mix.Left[i]), MathF.Abs(mix.Right[i])));
        return peak;
    }

    /// <summary>Measures clicks: the level at the start and end, or for a loop how much sharper its seam is than any point inside.</summary>
    private static float Jump(ReadOnlySpan<float> channel, bool loops)
    {
        if (!loops)
            return MathF.Max(MathF.Abs(channel[0]), MathF.Abs(channel[^1]));
        float sharpest = 0f;
        for (int i = 2; i < channel.Length; i++)
            sharpest = MathF.Max(sharpest, Bend(channel[i - 2], channel[i - 1], channel[i]));
        return Bend(channel[^2], channel[^1], channel[0]) - sharpest;
    }

    /// <summary>A sample's distance from the line through the two before it.</summary>
    private static float Bend(float first, float second, float third) => MathF.Abs(third - 2 * second + first);
}
