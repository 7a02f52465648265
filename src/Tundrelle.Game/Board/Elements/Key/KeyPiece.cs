using Tundrelle.Game.Board.Elements.Cage;
using Tundrelle.Game.Board.Elements.Lock;

namespace Tundrelle.Game.Board.Elements.Key;

public sealed class KeyPiece : Piece
{
    private const int Score = 500;
    private const float FlightSeconds = 0.5f;

    public override string Picture => $"collectors/Candy_{Candy.Color}_key";

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.AddScore(Score);
        Board.Effects.Crumbs(Candy);
        Board.SpawnEffect("objective collect1", cell._Block.Position with { Z = -1 });
        // Keys fly to the order for cages, though they do not count towards it.
        Board.Flights.ToOpenGoal(Picture, cell._Block.Position, CageElement.Order, FlightSeconds);
        Board.Elements.Find<LockElement>()?.Feed(cell, this);
        Board.Remove(cell, Candy);
        return null;
    }
}
