using Tundrelle.Game.Board.Gravity.Top;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Rock;

/// <summary>A rock falls, cannot be swapped and never breaks. Blasts do not reach the jelly under it.</summary>
public sealed class RockElement : Element
{
    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Rock, Shields | HammerProof | BarsFrogs | BarsBags | BarsIceBags | PassedByMonsters)];

    public override IEnumerable<int> FileIds => [11];

    public override IEnumerable<TopKind> TopKinds => [new(3)];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateRock(candy);

    public override void Enter(TopArrival arrival, int kind) => GenerateRock(arrival.Candy);

    public void GenerateRock(Candy Candy) => Board.Dress(Candy, new RockPiece(), CandyKind.Rock, CandyLook.Rock);
}
