namespace Tundrelle.Game.Board.Cells;

/// <summary>A fixed set of kinds, asked millions of times in a game.</summary>
public readonly struct KindSet
{
    private readonly ulong _bits;

    private KindSet(ulong bits) => _bits = bits;

    public static KindSet Of(params ReadOnlySpan<int> kinds)
    {
        ulong bits = 0;
        foreach (int kind in kinds)
            bits |= 1UL << kind;
        return new KindSet(bits);
    }

    public bool Contains(CandyKind kind) => (_bits >> (int)kind & 1) != 0;
}
