using Tundrelle.Game.Board.Elements.Marked;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.ObjectA;

/// <summary>A cupcake. It moves like a candy, but only a match collects it.</summary>
public sealed class ObjectAElement() : TreatElement(CandyKind.ObjectA, firstId: 83, orderKind: 31, "_ObjA")
{
    public override IEnumerable<(CandyKind Kind, Trait Traits)> Traits => [(CandyKind.ObjectA, Swaps | Clicks | Matches | SeeksMatches | LetsFire)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "objObjectA")];
}
