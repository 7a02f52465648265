namespace Tundrelle.Content.Sounds.Synth;

internal sealed class SawWave : Oscillator
{
    public override float Next()
    {
        Advance();
        return 2 * Phase - 1 - Corner();
    }

    /// <summary>Rounds the jump of the wave, which would add tones that belong to no key.</summary>
    private float Corner()
    {
        if (Phase < Step)
        {
            float place = Phase / Step;
            return place + place - place * place - 1;
        }
        if (Phase > 1 - Step)
        {
            float place = (Phase - 1) / Step;
            return place * place + place + place + 1;
        }
        return 0;
    }
}
