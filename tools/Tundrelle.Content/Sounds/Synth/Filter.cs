namespace Tundrelle.Content.Sounds.Synth;

/// <summary>A second-order filter whose frequency can change while it runs.</summary>
internal struct Filter
{
    private float _slope;
    private float _damping;
    private float _factor;
    private float _first;
    private float _second;

    public void Tune(float hertz, float sharpness)
    {
        _slope = MathF.Tan(MathF.PI * Math.Clamp(hertz, 20, 20000) / Mix.Rate);
        _damping = 1 / sharpness;
        _factor = 1 / (1 + _slope * (_slope + _damping));
    }

    public float LowPass(float input)
    {
        Step(input, out _, out float low);
        return low;
    }

    /// <summary>Unity gain at its centre frequency.</summary>
    public float BandPass(float input)
    {
        Step(input, out float band, out _);
        return band * _damping;
    }

    public float HighPass(float input)
    {
        Step(input, out float band, out float low);
        return input - _damping * band - low;
    }

    private void Step(float input, out float band, out float low)
    {
        float rest = input - _second;
        band = _factor * (_first + _slope * rest);
        low = _second + _slope * band;
        _first = 2 * band - _first;
        _second = 2 * low - _second;
    }
}
