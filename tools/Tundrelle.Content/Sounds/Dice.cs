namespace Tundrelle.Content.Sounds;

/// <summary>A seeded random generator: the same text always gives the same sound.</summary>
internal sealed class Dice
{
    private ulong _state = 14695981039346656037;

    public Dice(string seed)
    {
        foreach (char letter in seed)
            _state = (_state ^ letter) * 1099511628211;
        _state |= 1;
    }

    /// <summary>From 0 to 1.</summary>
    public float Next()
    {
        _state ^= _state >> 12;
        _state ^= _state << 25;
        _state ^= _state >> 27;
        return (_state * 2685821657736338717 >> 40) / (float)(1 << 24);
    }

    /// <summary>From -size to size.</summary>
    public float Spread(float size) => (2 * Next() - 1) * size;
}
