namespace Tundrelle.Content.Sounds.Synth;

/// <summary>Echo and reverb.</summary>
internal static class Space
{
    /// <summary>The reverb's delay times in seconds, chosen to have no common divisor.</summary>
    private static readonly float[] s_paths = [0.0297f, 0.0371f, 0.0411f, 0.0437f];

    private const float Softness = 0.35f;

    public static void AddEcho(Mix mix, Echo echo)
    {
        var dry = new Mix();
        dry.Add(mix);
        for (int i = 1; i <= echo.Count; i++)
            mix.Add(dry, Mix.Frames(i * echo.Seconds), Decibels.ToGain(i * echo.Decibels));
    }

    /// <summary>A feedback network of four delays in which treble decays fastest.</summary>
    public static void AddRoom(Mix mix, Room room)
    {
        int dry = mix.Length;
        mix.SetLength(dry + Mix.Frames(room.Seconds));
        float gain = Decibels.ToGain(room.Decibels);
        float[][] delays = s_paths.Select(path => new float[Mix.Frames(path)]).ToArray();
        float[] keeps = s_paths.Select(path => MathF.Pow(0.001f, path / room.Seconds)).ToArray();
        float[] dull = new float[delays.Length];
        var left = mix.Left;
        var right = mix.Right;
        for (int i = 0; i < mix.Length; i++)
        {
            float sum = 0f;
            for (int k = 0; k < delays.Length; k++)
            {
                dull[k] += (delays[k][i % delays[k].Length] - dull[k]) * (1 - Softness);
                sum += dull[k];
            }
            for (int k = 0; k < delays.Length; k++)
                delays[k][i % delays[k].Length] = (k % 2 == 0 ? left[i] : right[i]) + keeps[k] * (dull[k] - sum / 2);
            left[i] += gain * (dull[0] - dull[2]);
            right[i] += gain * (dull[1] - dull[3]);
        }
    }
}
