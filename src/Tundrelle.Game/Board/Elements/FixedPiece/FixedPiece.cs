namespace Tundrelle.Game.Board.Elements.FixedPiece;

/// <summary>A peppermint that is screwed down. The player's own match beside it removes it; cascades do not.</summary>
public sealed class FixedPiece : Piece
{
    public override string Picture => "fixed-piece";

    public override bool IsHitBy(in Hit hit) => hit.IsBeside && hit.FromSwipe;

    public override IEnumerator<Wait>? OnHit(BlockManager cell, Hit hit) => OnRemove(cell, hit);

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.SpawnEffect("fixed_piece_break", Front);
        Board.PlayClip("cookieBreak", limit: true);
        Board.Remove(cell, Candy);
        return null;
    }
}
