using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.WaterDrop;

/// <summary>Water drops line up with each other and are poured into the ice trays. The effects of specials pass them by.</summary>
public sealed class WaterDropElement() : GatheringElement<WaterDropPiece>(CandyKind.WaterDrop, CandyLook.WaterDrop, Objective.Flower)
{
    private const int ByMoves = 61;
    internal const int ByCascade = 62;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.WaterDrop, AsCandy & ~(Clicks | TakenByBombs) | Gathers | HammerProof | PassedByMonsters)];

    public override IEnumerable<int> FileIds => [108];

    public override IEnumerable<TopKind> TopKinds
        => [new(ByMoves, TopRule.Several), new(ByCascade, TopRule.Several | TopRule.ByCascade | TopRule.NotByMoves)];
}
