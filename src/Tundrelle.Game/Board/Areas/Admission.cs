namespace Tundrelle.Game.Board.Areas;

/// <summary>
/// The one rule by which an effect takes a candy: each cell is decided once in a step of the cascade, and what cannot be
/// taken only has its cell hit.
/// </summary>
internal sealed class Admission(GamePlay board)
{
    /// <param name="fromPower">A power of the player takes candies without hitting their cells, and takes water drops too.</param>
    public void Offer(BlockManager cell, List<BlockManager> area, bool fromPower)
    {
        if (!board.Pass.checkedForAdding.Add(cell))
            return;
        if (cell._Candy is not { } candy || !cell._BlockType.IsPlayable || !candy.Kind.Has(Trait.Taken))
        {
            MarkPassed(cell);
        }
        else if (fromPower || candy.Kind != CandyKind.WaterDrop)
        {
            board.AddScore(Score(candy.Kind));
            if (!area.Contains(cell) && !board.Work.matchedBlock.Contains(cell))
            {
                MarkPassed(cell);
                area.Add(cell);
            }
        }
        if (!fromPower)
            board.DowngradeBlockEnergy(cell, checkForAdjacent: false, fromSwap: false);
    }

    /// <summary>May an effect that seeks one colour have this candy?</summary>
    public static bool IsOfColor(BlockManager cell, int color, CandyLook look = CandyLook.None)
        => cell._Candy is { } candy && candy.Look == look && candy.Color == color
            && candy.Kind.Has(Trait.TakenByColor) && cell._BlockType.CanMatch;

    private static int Score(CandyKind kind) => kind switch
    {
        CandyKind.Pretzel or CandyKind.Doughnut => 350,
        CandyKind.Mystery => 150,
        _ => 0,
    };

    /// <summary>Notes a cell that a line effect has passed. Sticks between two such cells do not stop later lines.</summary>
    private void MarkPassed(BlockManager cell)
    {
        var passed = board.Pass.GetEntireLineBlockList;
        if (!passed.IsEmpty)
            passed.Add(cell);
    }
}
