namespace Tundrelle.Content.Sounds.Synth;

/// <summary>Masters a raw mix: removes DC offset and clicks, and sets its loudness.</summary>
internal static class Finish
{
    private const float LowestHertz = 35;
    private const float FadeSeconds = 0.005f;

    /// <summary>What follows once a sound has fallen to this part of its peak, by 50 dB, is not heard but would take space.</summary>
    private const float Silence = 0.003f;

    private const float FallSeconds = 0.002f;
    private const float RecoverSeconds = 0.06f;
    private const int LevelPasses = 3;

    public static void Apply(Mix mix, Recipe recipe)
    {
        float peak = Decibels.ToGain(recipe.Kind.Peak);
        RemoveOffset(mix.Left, recipe.Loops);
        RemoveOffset(mix.Right, recipe.Loops);
        if (!recipe.Loops)
        {
            CutTail(mix);
            FadeOut(mix.Left);
            FadeOut(mix.Right);
        }
        // Limiting lowers the loudness; the next pass makes up for it.
        for (int pass = 0; pass < LevelPasses; pass++)
        {
            mix.Scale(LoudnessGain(mix, recipe));
            HoldPeaks(mix, peak);
        }
    }

    private static float LoudnessGain(Mix mix, Recipe recipe)
        => Decibels.ToGain(recipe.Family.Loudness + recipe.Level - Loudness.Measure(mix, recipe.Score is not null));

    private static void RemoveOffset(Span<float> channel, bool loops)
    {
        Filter filter = default;
        filter.Tune(LowestHertz, 0.7f);
        // For a loop, the filter starts in the state that the loop's end leaves.
        if (loops)
        {
            foreach (float value in channel)
                filter.HighPass(value);
        }
        for (int i = 0; i < channel.Length; i++)
            channel[i] = filter.HighPass(channel[i]);
    }

    private static void CutTail(Mix mix)
    {
        float silence = mix.Peak() * Silence;
        int length = mix.Length;
        while (length > 0 && MathF.Abs(mix.Left[length - 1]) < silence && MathF.Abs(mix.Right[length - 1]) < silence)
            length--;
        mix.SetLength(length);
    }

    private static void FadeOut(Span<float> channel)
    {
        int fade = Math.Min(channel.Length, Mix.Frames(FadeSeconds));
        for (int i = 0; i < fade; i++)
            channel[^(i + 1)] *= i / (float)fade;
    }

    /// <summary>A look-ahead limiter with a slow release. It goes round twice, so that a loop has no step at its seam.</summary>
    private static void HoldPeaks(Mix mix, float limit)
    {
        const float fall = 1 / (FallSeconds * Mix.Rate);
        const float recover = 1 / (RecoverSeconds * Mix.Rate);
        float[] gains = new float[mix.Length];
        for (int i = 0; i < gains.Length; i++)
            gains[i] = MathF.Min(1, limit / MathF.Max(limit, MathF.Max(MathF.Abs(mix.Left[i]), MathF.Abs(mix.Right[i]))));
        // The backward pass is the attack, the forward pass the release.
        int length = gains.Length;
        for (int i = 2 * length - 1; i >= 0; i--)
            gains[i % length] = MathF.Min(gains[i % length], gains[(i + 1) % length] + fall);
        for (int i = 1; i < 2 * length; i++)
            gains[i % length] = MathF.Min(gains[i % length], gains[(i - 1) % length] + recover);
        for (int i = 0; i < gains.Length; i++)
        {
            mix.Left[i] *= gains[i];
            mix.Right[i] *= gains[i];
        }
    }
}
