namespace Tundrelle.Game.Board.Elements.Jawbreaker;

/// <summary>The usual jawbreaker: the first blast breaks it.</summary>
public sealed class JawbreakerPiece : Piece
{
    private const int Score = 1200;

    public override string Picture => "PowerBlastObj";

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.AddScore(Score);
        JawbreakerElement.ShowBreak(Board, Front);
        Board.Counters.Count(JawbreakerElement.Order);
        Board.Remove(cell, Candy);
        return null;
    }
}
