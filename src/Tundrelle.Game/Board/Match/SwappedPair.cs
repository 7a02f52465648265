namespace Tundrelle.Game.Board.Match;

/// <summary>The two cells of a swap, what stood on them when its resolution began, and what has since been decided.</summary>
internal sealed class SwappedPair(BlockManager first, BlockManager second, bool swapsBack)
{
    /// <summary>Where the drag began; it holds the neighbour's candy now.</summary>
    public BlockManager First { get; } = first;

    public BlockManager Second { get; } = second;

    public CandyKind FirstKind { get; } = first._Candy!.Kind;

    public CandyKind SecondKind { get; } = second._Candy!.Kind;

    /// <summary>The candies return if the swap achieves nothing.</summary>
    public bool SwapsBack { get; set; } = swapsBack;

    /// <summary>Matches of the two cells are still to be sought.</summary>
    public bool SeeksMatches { get; private set; } = true;

    /// <summary>The joint effect takes no account of count badges: what has gathered keeps its own for the cascade.</summary>
    public bool KeepsBadges { get; set; }

    /// <summary>Notes that the two do something together: they neither return nor match.</summary>
    public void Begin()
    {
        SwapsBack = false;
        SeeksMatches = false;
    }

    public BlockManager CellOf(CandyKind kind) => FirstKind == kind ? First : Second;

    public BlockManager Other(BlockManager cell) => cell == First ? Second : First;
}
