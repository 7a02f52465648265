namespace Tundrelle.Game.Board.Elements.Doughnut;

/// <summary>Counts for as many candies of its colour as its badge says.</summary>
public sealed class DoughnutPiece : Piece
{
    private const float FlightDelay = 0.1f;
    private const float PauseSeconds = 0.4f;

    public override string Picture => $"Doughnut_{Candy.Color}";

    public override int? Units => Candy.Count;

    public override IEnumerator<Wait> OnRemove(BlockManager cell, Hit hit)
    {
        if (!Board.Pass.collectedToOneBlocks.Contains(cell))
            Board.SpawnEffect($"Doughnut_Destory_{Candy.Color}", Front);
        yield return Wait.Seconds(FlightDelay);
        Board.collectAnim(cell);
        Board.Remove(cell, Candy);
        yield return Wait.Seconds(PauseSeconds);
    }
}
