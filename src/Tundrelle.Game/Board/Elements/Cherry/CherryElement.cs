using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Cherry;

/// <summary>A cherry on a plain candy. It is picked when that candy is counted.</summary>
public sealed class CherryElement : Element
{
    private const int FirstFileId = 92;

    public static LevelGoal Order => LevelGoal.Order(32);

    public override IEnumerable<int> FileIds => InAllColors(FirstFileId);

    public override IEnumerable<GoalLook> Goals => [new(Order, "Candy_1_Cherry")];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateCherry(candy, fileId - FirstFileId + 1);

    public override int Worth(BlockManager cell) => WorthOf<CherryPiece>(cell, Order);

    public void GenerateCherry(Candy cherryCandy, int candyNo) => Board.Dress(cherryCandy, new CherryPiece(), CandyKind.Plain, color: candyNo);

    private sealed class CherryPiece : Piece
    {
        private bool _isPicked;

        public override long State => _isPicked ? 1 : 0;

        /// <summary>A cherry that was not picked by the match waits on the special until that goes.</summary>
        public override bool OnSpecial(CandyKind special) => !_isPicked;

        public override void OnCounted(BlockManager cell, bool increase)
        {
            if (!increase || _isPicked)
                return;
            _isPicked = true;
            Board.Counters.Count(Order);
            View?.Destroy();
            Board.Flights.ToOpenGoal("marked/cherry_marker", Candy.Object.Position, Order);
        }

        protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/Candy_Cherry");
    }
}
