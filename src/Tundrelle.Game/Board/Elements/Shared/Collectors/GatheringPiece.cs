namespace Tundrelle.Game.Board.Elements.Shared.Collectors;

/// <summary>
/// Food for a collector that lines up only with its own kind. The player's matches beside it raise its count badge, and two of
/// them in one move collect it.
/// </summary>
public abstract class GatheringPiece : Piece
{
    private const int GatherScore = 250;
    private const int FullBadge = 2;

    /// <summary>How much it puts into a collector.</summary>
    public int Amount => Candy.Count + 1;

    public override void OnGathered(BlockManager cell, List<BlockManager>? collected)
    {
        Board.AddScore(GatherScore);
        if (Candy.Count < FullBadge)
            return;
        if (collected is null)
            Board.addToMatchedBlock([cell], checkForAdjacent: false);
        else if (!Board.Work.matchedBlock.Contains(cell))
            collected.AddOnce(cell);
    }

    public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
    {
        Board.Remove(cell, Candy);
        return null;
    }
}
