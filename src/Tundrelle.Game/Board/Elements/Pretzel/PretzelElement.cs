using Tundrelle.Game.Board.Elements.Jar;
using Tundrelle.Game.Board.Elements.Shared.Collectors;
using Tundrelle.Game.Board.Gravity.Top;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Pretzel;

/// <summary>Pretzels line up with each other, and fly into the jars when they go.</summary>
public sealed class PretzelElement() : GatheringElement<PretzelPiece>(CandyKind.Pretzel, CandyLook.Pretzel, JarElement.Order)
{
    private const int ByMoves = 95;
    internal const int ByCascade = 96;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Pretzel, AsCandy | Gathers)];

    public override IEnumerable<int> FileIds => [154];

    public override IEnumerable<TopKind> TopKinds => [new(ByMoves, TopRule.Several), new(ByCascade, TopRule.Several | TopRule.ByCascade)];
}
