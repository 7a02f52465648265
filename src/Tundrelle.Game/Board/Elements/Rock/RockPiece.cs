namespace Tundrelle.Game.Board.Elements.Rock;

/// <summary>A boulder. It has no state and answers no hit.</summary>
public sealed class RockPiece : Piece
{
    public override string Picture => "Rock";
}
