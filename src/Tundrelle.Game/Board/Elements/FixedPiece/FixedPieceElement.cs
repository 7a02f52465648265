using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.FixedPiece;

/// <summary>A piece that never falls and that blasts pass by. No level file can place it.</summary>
public sealed class FixedPieceElement : Element
{
    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Fixed, Swaps | LetsFire | StopsFalls | StopsSlides | Shields | HammerProof | Exchanged | BarsIceBags)];

    /// <summary>It wears the look of a rock, so that no line of its colour begins at it.</summary>
    [Dormant("no level drops it in")]
    public void Generate(Candy candy) => Board.Dress(candy, new FixedPiece(), CandyKind.Fixed, CandyLook.Rock);
}
