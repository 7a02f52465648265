namespace Tundrelle.Content.Sounds.Synth;

/// <summary>Two-operator FM synthesis, for glass and bells.</summary>
internal sealed class FmWave(Tone tone) : Oscillator
{
    private float _index;
    private float _second;

    public override void Tune(float hertz, float part)
    {
        base.Tune(hertz, part);
        _index = tone.Index.At(part);
    }

    public override float Next()
    {
        Advance();
        _second += Step * tone.Ratio;
        _second -= MathF.Floor(_second);
        return MathF.Sin(MathF.Tau * Phase + _index * MathF.Sin(MathF.Tau * _second));
    }
}
