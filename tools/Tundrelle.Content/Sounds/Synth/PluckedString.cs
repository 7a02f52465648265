namespace Tundrelle.Content.Sounds.Synth;

sealed class PluckedString : Oscillator
{
    const float Ringing = 0.996f;

    readonly float[] _string;
    readonly float _rest;
    int _place;
    float _before;
    float _last;

    public PluckedString(float hertz, Dice dice)
    {
        var length = Mix.Rate / hertz - 0.5f;
        _string = new float[(int)length];
        _rest = length - _string.Length;
        var finger = 0f;
        for (var i = 0; i < _string.Length; i++)
            _string[i] = finger += (dice.Spread(1) - finger) * 0.4f;
    }

    public override float Next()
    {
        var value = _string[_place];
        // The place between two values keeps high notes in tune.
        var between = float.Lerp(value, _before, _rest);
        _before = value;
        _string[_place] = Ringing * 0.5f * (between + _last);
        _last = between;
        _place = (_place + 1) % _string.Length;
        return value;
    }
}
