namespace Tundrelle.Content.Sounds.Synth;

/// <summary>A stereo buffer that grows as tones are added.</summary>
/// <param name="seconds">The length that it holds before it has to grow.</param>
internal sealed class Mix(float seconds = 0.5f)
{
    public const int Rate = 48000;

    private float[] _left = new float[Frames(seconds)];
    private float[] _right = new float[Frames(seconds)];

    /// <summary>In frames, a frame being one sample per channel.</summary>
    public int Length { get; private set; }

    public Span<float> Left => _left.AsSpan(0, Length);

    public Span<float> Right => _right.AsSpan(0, Length);

    public static int Frames(float seconds) => (int)MathF.Round(seconds * Rate);

    public void SetLength(int frames)
    {
        if (frames > _left.Length)
        {
            Array.Resize(ref _left, Math.Max(frames, 2 * _left.Length));
            Array.Resize(ref _right, _left.Length);
        }
        if (frames < Length)
        {
            _left.AsSpan(frames, Length - frames).Clear();
            _right.AsSpan(frames, Length - frames).Clear();
        }
        Length = frames;
    }

    public void Add(Mix other, int from = 0, float gain = 1)
    {
        SetLength(Math.Max(Length, from + other.Length));
        for (int i = 0; i < other.Length; i++)
        {
            _left[from + i] += other._left[i] * gain;
            _right[from + i] += other._right[i] * gain;
        }
    }

    public void Scale(float gain)
    {
        for (int i = 0; i < Length; i++)
        {
            _left[i] *= gain;
            _right[i] *= gain;
        }
    }

    /// <summary>Mixes the tail beyond the end into the beginning, for a seamless loop.</summary>
    public void Fold(int length)
    {
        for (int i = length; i < Length; i++)
        {
            _left[i % length] += _left[i];
            _right[i % length] += _right[i];
        }
        SetLength(length);
    }

    public float Peak()
    {
        float peak = 0f;
        for (int i = 0; i < Length; i++)
            peak = MathF.Max(peak, MathF.Max(MathF.Abs(_left[i]), MathF.Abs(_right[i])));
        return peak;
    }

    /// <summary>The frames until the last one that is within 3 dB of the peak.</summary>
    public int LoudFrames()
    {
        float loud = 0.71f * Peak();
        return Math.Max(Left.LastIndexOfAnyExceptInRange(-loud, loud), Right.LastIndexOfAnyExceptInRange(-loud, loud)) + 1;
    }
}
