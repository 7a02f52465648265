using Tundrelle.Game.Board.Elements.Shared.MarkedCandies;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.ObjectA;

/// <summary>A slice of cake. It moves like a candy, but only a match collects it. A tap changes its colour.</summary>
public sealed class ObjectAElement() : TreatElement(CandyKind.ObjectA, firstId: 83, orderKind: 31)
{
    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.ObjectA, Swaps | Clicks | Matches | SeeksMatches | LetsFire | HammerProof | TakenBySwap)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "objObjectA")];

    protected override TreatPiece MakePiece() => new SlicePiece(Order);

    private sealed class SlicePiece(LevelGoal order) : TreatPiece(order, "_ObjA")
    {
        /// <summary>Takes the level's next colour. That costs no move and starts no match.</summary>
        public override void OnTap()
        {
            var colors = Board.Session.ColorComb;
            Board.changeCandyColor(Candy, colors[(colors.IndexOf(Candy.Color) + 1) % colors.Count]);
            Flinch();
        }
    }
}
