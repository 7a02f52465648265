namespace Tundrelle.Game.Board.Elements.Doughnut;

/// <summary>A closed box. A match beside it opens it even behind a stick or under a cover.</summary>
public sealed class DoughnutBoxPiece : Piece
{
    private const int MatchScore = 150;
    private const int BlastScore = 250;

    public override string Picture => "double-counter";

    public override void Touch(BlockManager cell, in Hit hit)
    {
        if (hit.IsBeside)
            Open(cell, isFromPower: false);
    }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Open(cell, isFromPower: true);
        return null;
    }

    private void Open(BlockManager cell, bool isFromPower)
    {
        Board.SpawnEffect("Doughnut_box_destroy", Front);
        Board.PlayClip("dougnutsBoxBreak");
        Board.AddScore(isFromPower ? BlastScore : MatchScore);
        Board.Elements.Get<DoughnutElement>().Unpack(cell, Candy);
        Flinch();
    }
}
