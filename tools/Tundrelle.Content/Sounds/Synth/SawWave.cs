namespace Tundrelle.Content.Sounds.Synth;

internal sealed class SawWave : Oscillator
{
    public override float Next()
    {
        Advance();
        return 2 * Phase - 1 - Corner();
    }

    /// <summary>Smooths the wave's discontinuity, which would cause aliasing.</summary>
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
