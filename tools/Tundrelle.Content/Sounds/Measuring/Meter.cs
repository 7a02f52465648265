using Tundrelle.Content.Sounds.Synth;

namespace Tundrelle.Content.Sounds.Measuring;

/// <summary>The loudness of a sound from moment to moment, weighted as ITU-R BS.1770 has it, in LUFS.</summary>
internal sealed class Meter
{
    /// <summary>The energy up to each sample, so that any stretch is one subtraction.</summary>
    private readonly double[] _sums;

    public Meter(Mix mix)
    {
        _sums = new double[mix.Length + 1];
        Add(mix.Left);
        Add(mix.Right);
        for (int i = 1; i < _sums.Length; i++)
            _sums[i] += _sums[i - 1];
    }

    public float Average => Between(0, _sums.Length - 1);

    /// <summary>The level from one second to another.</summary>
    public float Part(float from, float to) => Between(Mix.Frames(from), Math.Min(Mix.Frames(to), _sums.Length - 1) - Mix.Frames(from));

    /// <summary>The level of consecutive stretches.</summary>
    public IEnumerable<float> Levels(float seconds)
    {
        int length = Mix.Frames(seconds);
        for (int start = 0; start + length < _sums.Length; start += length)
            yield return Between(start, length);
    }

    /// <summary>A sound shorter than the window counts with the silence around it, as it is heard.</summary>
    public float Loudest(float seconds)
    {
        int length = Mix.Frames(seconds);
        if (length >= _sums.Length)
            return Between(0, _sums.Length - 1, length);
        return Enumerable.Range(0, (_sums.Length - length - 1) / 48 + 1).Max(step => Between(step * 48, length));
    }

    /// <summary>The seconds from the loudest moment until the sound has fallen for good by some decibels.</summary>
    public float Fall(float decibels)
    {
        const float moment = 0.01f;
        float[] levels = [.. Levels(moment)];
        int loudest = Array.IndexOf(levels, levels.Max());
        return (Array.FindLastIndex(levels, level => level > levels[loudest] - decibels) - loudest + 1) * moment;
    }

    private float Between(int start, int length, int window = 0)
        => -0.691f + 10 * MathF.Log10((float)((_sums[start + length] - _sums[start]) / Math.Max(length, window)) + 1e-12f);

    /// <summary>The standard's two filters for 48 kHz: the head lifts treble, and the ear is deaf to the deepest bass.</summary>
    private void Add(ReadOnlySpan<float> channel)
    {
        var (x1, x2, y1, y2, z1, z2) = (0.0, 0.0, 0.0, 0.0, 0.0, 0.0);
        for (int i = 0; i < channel.Length; i++)
        {
            double x = channel[i];
            double y = 1.53512485958697 * x - 2.69169618940638 * x1 + 1.19839281085285 * x2 + 1.69065929318241 * y1 - 0.73248077421585 * y2;
            double z = y - 2 * y1 + y2 + 1.99004745483398 * z1 - 0.99007225036621 * z2;
            (x1, x2, y1, y2, z1, z2) = (x, x1, y, y1, z, z1);
            _sums[i + 1] += z * z;
        }
    }
}
