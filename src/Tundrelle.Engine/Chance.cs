using System.Runtime.InteropServices;

namespace Tundrelle.Engine;

/// <summary>A deterministic random generator: the same seed and the same calls give the same numbers on every machine.</summary>
public sealed class Chance
{
    private ulong _state;

    public Chance(ulong seed) => _state = seed;

    /// <summary>The generator's whole state; part of a game's state hash.</summary>
    public ulong State => _state;

    /// <summary>An integer from <paramref name="low"/> (inclusive) to <paramref name="high"/> (exclusive).</summary>
    public int Range(int low, int high)
    {
        if (high <= low)
            return low;
        return low + (int)(((NextBits() >> 32) * (ulong)((long)high - low)) >> 32);
    }

    /// <summary>A number from <paramref name="low"/> to <paramref name="high"/>, both included.</summary>
    public float Range(float low, float high) => low + (high - low) * Fraction();

    /// <summary>A number from 0 to 1, both included.</summary>
    public float Fraction() => (NextBits() >> 40) / (float)((1 << 24) - 1);

    public bool Coin() => NextBits() >> 63 == 1;

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Range(0, choices.Count)];

    public void Shuffle<T>(List<T> list) => Shuffle(CollectionsMarshal.AsSpan(list));

    public void Shuffle<T>(T[] list) => Shuffle(list.AsSpan());

    public void Shuffle<T>(Span<T> list)
    {
        for (int i = list.Length - 1; i > 0; i--)
        {
            int other = Range(0, i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    // SplitMix64: one addition and a good mixer, enough for a game and trivially stored.
    private ulong NextBits()
    {
        ulong bits = _state += 0x9E3779B97F4A7C15;
        bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
        return bits ^ (bits >> 31);
    }
}
