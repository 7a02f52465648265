using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.MarkedCandies;

/// <summary>A coloured collectible that flies to its order when it is removed.</summary>
/// <param name="suffix">The end of its pictures' names.</param>
public class TreatPiece(LevelGoal order, string suffix) : Piece
{
    public override string Picture => Candy.PictureOf(Candy.Color) + suffix;

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.Counters.Count(order);
        Board.Effects.Crumbs(Candy);
        Board.Flights.ToOpenGoal(Picture, Candy.Object.Position, order);
        Board.Remove(cell, Candy);
        return null;
    }
}
