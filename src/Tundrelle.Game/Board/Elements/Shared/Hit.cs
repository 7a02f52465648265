namespace Tundrelle.Game.Board.Elements;

/// <summary>How damage or a removal reaches a cell.</summary>
public readonly record struct Hit
{
    /// <summary>A match did it, on this cell or beside it, and not an effect that passed.</summary>
    public bool FromMatch { get; init; }

    /// <summary>The player's own swap made the match.</summary>
    public bool FromSwipe { get; init; }

    /// <summary>The player's hammer or bomb strikes.</summary>
    public bool IsHammer { get; init; }

    /// <summary>The damage goes on to the four neighbours.</summary>
    public bool Spreads { get; init; }

    /// <summary>It comes from a neighbouring cell.</summary>
    public bool IsBeside { get; init; }

    /// <summary>A stick lies between that cell and this one.</summary>
    public bool IsBarred { get; init; }

    /// <summary>The colour of the candy on the damaged cell; 0 when it has none.</summary>
    public int Color { get; init; }
}
