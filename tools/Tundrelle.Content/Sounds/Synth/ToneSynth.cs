namespace Tundrelle.Content.Sounds.Synth;

/// <summary>Plays a single tone into a mix.</summary>
internal static class ToneSynth
{
    /// <summary>Gliding settings are updated once in this many samples.</summary>
    private const int Block = 32;

    /// <summary>How far an envelope decays before it fades to zero, as a power of e.</summary>
    private const float DecayDepth = 5;

    public static void Play(Tone tone, Strike strike, Dice dice, Mix mix)
    {
        int start = Mix.Frames(strike.Start);
        int attack = Math.Max(1, Mix.Frames(tone.Attack * strike.Stretch));
        int hold = Mix.Frames((tone.HoldsNote ? strike.Seconds : tone.Hold) * strike.Stretch);
        int decay = Math.Max(1, Mix.Frames(tone.Decay * strike.Stretch));
        int length = attack + hold + decay;
        mix.SetLength(Math.Max(mix.Length, start + length));
        var left = mix.Left[start..];
        var right = mix.Right[start..];

        float note = Pitch.Hertz(strike.Note) * strike.Times;
        var wave = Oscillator.For(tone, note, dice);
        Filter low = default, high = default, band = default;
        for (int block = 0; block < length; block += Block)
        {
            float part = block / (float)length;
            var (bend, decibels) = Moved(strike, block / (float)Mix.Rate, part);
            float hertz = (tone.Hertz?.Pitched(part) * strike.Times ?? note) * MathF.Pow(2, bend / 12);
            wave.Tune(hertz, part);
            Tune(ref low, tone.LowPass, 0.7f);
            Tune(ref high, tone.HighPass, 0.7f);
            Tune(ref band, tone.BandPass, tone.Sharpness);
            if (tone.BandFollowsNote)
                band.Tune(hertz, tone.Sharpness);
            var (leftGain, rightGain) = Ears(strike.Pan?.At(part) ?? 0, strike.Gain * Decibels.ToGain(decibels));

            for (int i = block; i < Math.Min(block + Block, length); i++)
            {
                float value = wave.Next();
                if (tone.LowPass is not null)
                    value = low.LowPass(value);
                if (tone.HighPass is not null)
                    value = high.HighPass(value);
                if (tone.BandPass is not null || tone.BandFollowsNote)
                    value = band.BandPass(value);
                value *= Envelope(i, attack, hold, decay);
                left[i] += value * leftGain;
                right[i] += value * rightGain;
            }

            void Tune(ref Filter filter, Glide? glide, float sharpness)
            {
                if (glide is { } hertz)
                    filter.Tune(hertz.Pitched(part) * strike.Color, sharpness);
            }
        }
    }

    private static (float HalfTones, float Decibels) Moved(Strike strike, float seconds, float part)
    {
        var (halfTones, decibels) = (0f, 0f);
        foreach (var move in strike.Moves)
        {
            halfTones += move.At(strike.Start, seconds, part);
            decibels += move.DecibelsAt(strike.Start, seconds, part);
        }
        return (halfTones, decibels);
    }

    private static float Envelope(int place, int attack, int hold, int decay)
    {
        if (place < attack)
            return 0.5f - 0.5f * MathF.Cos(MathF.PI * place / attack);
        place -= attack + hold;
        if (place < 0)
            return 1;
        float floor = MathF.Exp(-DecayDepth);
        return (MathF.Exp(-DecayDepth * place / decay) - floor) / (1 - floor);
    }

    /// <summary>Equal-power panning, with full gain on both channels at the centre.</summary>
    private static (float Left, float Right) Ears(float pan, float gain)
    {
        if (pan == 0)
            return (gain, gain);
        float angle = (Math.Clamp(pan, -1, 1) + 1) * MathF.PI / 4;
        return (MathF.Cos(angle) * MathF.Sqrt(2) * gain, MathF.Sin(angle) * MathF.Sqrt(2) * gain);
    }
}
