namespace Tundrelle.Content.Sounds.Synth;

/// <summary>Makes the raw wave of a tone. <see cref="Tune"/> is called every few samples, <see cref="Next"/> for each.</summary>

internal abstract class Oscillator
{
    protected float Phase { get; private set; }

    protected float Step { get; private set; }

    /// <param name="hertz">The frequency from here on.</param>
    /// <param name="part">How much of the tone has passed, from 0 to 1.</param>
    public virtual void Tune(float hertz, float part) => Step = hertz / Mix.Rate;

    public abstract float Next();

    protected void Advance()
    {
        Phase += Step;
        Phase -= MathF.Floor(Phase);
    }

    public static Oscillator For(Tone tone, float hertz, Dice dice) => tone.Source switch
    {
        ToneSource.Sine => new SineWave(),
        ToneSource.Triangle => new TriangleWave(),
        ToneSource.Saw => new SawWave(),
        ToneSource.Fm => new FmWave(tone),
        ToneSource.Pluck => new PluckedString(hertz, dice),
        _ => new NoiseWave(dice),
    };
}

internal sealed class SineWave : Oscillator
{
    public override float Next()
    {
        Advance();
        return MathF.Sin(MathF.Tau * Phase);
    }
}

internal sealed class TriangleWave : Oscillator
{
    public override float Next()
    {
        Advance();
        return 1 - 4 * MathF.Abs(MathF.Abs(Phase - 0.25f) - 0.5f);
    }
}

internal sealed class NoiseWave(Dice dice) : Oscillator
{
    public override float Next() => dice.Spread(1);
}
