namespace Tundrelle.Content.Sounds.Synth;

/// <summary>A plucked string: a delay line filled with noise, damped and low-passed on each pass.</summary>
internal sealed class PluckedString : Oscillator
{
    private const float Ringing = 0.996f;

    private readonly float[] _string;
    private readonly float _rest;
    private int _place;
    private float _before;
    private float _last;

    public PluckedString(float hertz, Dice dice)
    {
        float length = Mix.Rate / hertz - 0.5f;
        _string = new float[(int)length];
        _rest = length - _string.Length;
        float finger = 0f;
        for (int i = 0; i < _string.Length; i++)
            _string[i] = finger += (dice.Spread(1) - finger) * 0.4f;
    }

    public override float Next()
    {
        float value = _string[_place];
        // Interpolating between samples keeps high notes in tune.
        float between = float.Lerp(value, _before, _rest);
        _before = value;
        _string[_place] = Ringing * 0.5f * (between + _last);
        _last = between;
        _place = (_place + 1) % _string.Length;
        return value;
    }
}
