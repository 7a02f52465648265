using Tundrelle.Game.Board.Elements.Shared.MarkedCandies;
using Tundrelle.Game.Board.Gravity.Top;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.MovesCandy;

/// <summary>A candy that gives moves.</summary>
public sealed class MovesCandyElement : Element
{
    private const int Score = 750;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.MovesAdd, AsCandy | BesideBomb | HammerProof)];

    public override IEnumerable<int> FileIds => [18];

    public override IEnumerable<TopKind> TopKinds => [new(10)];

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateMovesAddCandy(candy);

    public override void Enter(TopArrival arrival, int kind) => GenerateMovesAddCandy(arrival.Candy);

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is MovesCandyPiece ? 12 : 0;

    /// <param name="moves">The level's usual bonus when none is given.</param>
    public void GenerateMovesAddCandy(Candy candy, int? moves = null)
        => Board.Dress(candy, new MovesCandyPiece(moves ?? Level.Counters.AddedMoves), CandyKind.MovesAdd);

    private sealed class MovesCandyPiece(int? moves) : BonusPiece(moves, "Prefabs/GamePlay/extraMove")
    {
        protected override bool IsOfUse => !Board.Rules.IsTimed;

        public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
        {
            Board.AddScore(Score);
            return base.OnRemove(cell, hit);
        }

        protected override void Give() => Board.AddMovesLeft(Number);
    }
}
