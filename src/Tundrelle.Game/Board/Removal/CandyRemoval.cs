using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.Removal;

/// <summary>
/// Removes what stands on one cell. This is where every special fires: it walks its area and removes each cell there
/// with a removal of its own, so that specials inside fire in their turn before the walk goes on.
/// </summary>
internal sealed class CandyRemoval(GamePlay board)
{
    private const int Score = 25;

    public IEnumerator<Wait> Run(BlockManager? cell, int specialCase, bool fromPower)
    {
        if (cell?._Candy is not { } candy || !board.Pass.destroyedObject.Add(candy))
            yield break;
        board.AddScore(Score);
        board.UpdateCandyCounter(cell, increase: true);
        if (candy.Kind != CandyKind.Plain)
            yield break;
        bool isOrdered = board.Rules.orderNo.Contains(candy.Color - 1) && !board.Outcome.gameComplete;
        if (isOrdered)
            yield return Wait.Seconds(0.1f);
        Empty(cell, candy, shrink: !isOrdered);
    }

    /// <summary>Takes a candy off its cell and sends it back to the spare ones.</summary>
    public void Empty(BlockManager cell, Candy candy, bool shrink = false)
    {
        cell.Empty();
        board.Start(board.RecycleThisCandy(candy, shrink));
        board.Work.MarkColumn(cell._ColumnID);
    }
}
