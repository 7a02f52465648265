namespace Tundrelle.Content.Sounds.Synth;

sealed class SungVoice(Tone tone, Dice dice) : Oscillator
{
    const float Breath = 0.12f;
    const float Sharpness = 5;

    readonly SawWave _cords = new();
    Filter _first;
    Filter _second;
    Filter _third;

    public override void Tune(float hertz, float part)
    {
        _cords.Tune(hertz, part);
        var mouth = Vowel.At(tone.Vowels, part);
        _first.Tune(mouth.First * tone.Throat, Sharpness);
        _second.Tune(mouth.Second * tone.Throat, Sharpness);
        _third.Tune(mouth.Third * tone.Throat, Sharpness);
    }

    public override float Next()
    {
        var air = _cords.Next() + dice.Spread(Breath);
        return _first.BandPass(air) + 1.1f * _second.BandPass(air) + 0.8f * _third.BandPass(air);
    }
}
