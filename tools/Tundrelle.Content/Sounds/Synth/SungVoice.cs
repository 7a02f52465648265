namespace Tundrelle.Content.Sounds.Synth;

/// <summary>A sung vowel: a saw wave with breath noise through formant filters.</summary>
internal sealed class SungVoice(Tone tone, Dice dice) : Oscillator
{
    private const float Breath = 0.12f;
    private const float Sharpness = 5;

    private readonly SawWave _cords = new();
    private Filter _first;
    private Filter _second;
    private Filter _third;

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
        float air = _cords.Next() + dice.Spread(Breath);
        return _first.BandPass(air) + 1.1f * _second.BandPass(air) + 0.8f * _third.BandPass(air);
    }
}
