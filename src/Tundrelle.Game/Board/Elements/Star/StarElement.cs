using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Star;

/// <summary>A star that stays on its cell while candies fall past, and the moon that waits for it. No rule brings it there.</summary>
public sealed class StarElement : Element
{
    private const int Exit = 59;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Star, FallenPast | HammerProof | SparedByChocolate | BarsBags)];

    public override IEnumerable<int> FileIds => [123];

    public override IEnumerable<int> CellCodes => [Exit];

    public override IEnumerable<GoalLook> Goals => [new(LevelGoal.Order(44), "star-object", IsReachable: false)];

    public override void Place(BlockManager cell) => Board.Lay(cell, new StarExitCover(), Exit, beneath: CellCode.Plain);

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateStar(candy);

    public void GenerateStar(Candy candy) => Board.Dress(candy, new StarPiece(), CandyKind.Star, CandyLook.Star);

    private sealed class StarPiece : Piece
    {
        public override string Picture => "";

        protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/starObj");
    }

    private sealed class StarExitCover : Cover
    {
        public override void Peel(in Hit hit) { }

        protected override SceneObject MakeView() => Spawn("delicious-mode-character");
    }
}
