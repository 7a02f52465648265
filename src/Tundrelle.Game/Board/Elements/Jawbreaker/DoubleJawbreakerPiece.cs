namespace Tundrelle.Game.Board.Elements.Jawbreaker;

/// <summary>A jawbreaker that takes two blasts. It scores nothing and fills no order.</summary>
public sealed class DoubleJawbreakerPiece : Piece
{
    private bool _isCracked;

    public override string Picture => _isCracked ? "PowerBlastObj2_layer2" : "PowerBlastObj2_layer1";

    public override long State => _isCracked ? 1 : 2;

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        JawbreakerElement.ShowBreak(Board, Front);
        if (_isCracked)
        {
            Board.Remove(cell, Candy);
            return null;
        }
        _isCracked = true;
        Show();
        Flinch();
        return null;
    }
}
