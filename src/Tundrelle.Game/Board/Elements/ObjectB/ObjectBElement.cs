using Tundrelle.Game.Board.Elements.Shared.MarkedCandies;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.ObjectB;

/// <summary>A pudding on a stand. It cannot be swapped and holds up its column; a match or an effect collects it.</summary>
public sealed class ObjectBElement() : TreatElement(CandyKind.ObjectB, firstId: 76, orderKind: 30)
{
    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.ObjectB, Matches | Taken | TakenByColor | TakenByBombs | StopsFalls | HammerProof | WigglesForSwap | BarsFrogs | StopsMonsters)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "objObjectB") { InColor = static color => $"marked/Candy_{color}_ObjB" }];

    protected override TreatPiece MakePiece() => new(Order, "_ObjB");
}
