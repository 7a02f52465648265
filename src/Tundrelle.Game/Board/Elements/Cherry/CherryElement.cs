using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Cherry;

/// <summary>A cherry on a plain candy. It is picked when that candy is counted.</summary>
public sealed class CherryElement : Element
{
    private const int FirstId = 92;

    private static readonly LevelGoal s_order = LevelGoal.Order(32);

    public override IEnumerable<int> FileIds => Range(FirstId, FirstId + Candy.Colors - 1);

    public override IEnumerable<GoalLook> Goals => [new(s_order, "Candy_1_Cherry")];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateCherry(candy, fileId - FirstId + 1);

    public override int Worth(BlockManager cell) => WorthOf<CherryPiece>(cell, s_order);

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
            Board.Counters.Count(s_order.OrderKind);
            View?.Destroy();
            if (Board.Goals.IsOpen(s_order))
                Board.Flights.ToGoal(Board.Flights.Copy("marked/cherry_marker", Candy.Object.Position), s_order);
        }

        protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/Candy_Cherry");
    }
}
