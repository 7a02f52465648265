namespace Tundrelle.Game.Board.Match;

/// <summary>What all pairs of specials have in common: how they pay, lose their power and take cells off the board.</summary>
internal abstract class PairEffect(GamePlay board, SwappedPair pair)
{
    protected GamePlay Board { get; } = board;

    protected SwappedPair Pair { get; } = pair;

    /// <summary>Begins the joint effect of the two, and pays for it.</summary>
    protected void BeginPair(int score, bool isCheered = true)
    {
        Pair.Begin();
        Board.AddScore(score);
        if (isCheered)
            Cheer();
    }

    protected void Cheer() => Board.Hud.PlayGirl("Girl_Extreme_Happy");

    /// <summary>Takes the power out of a special, so that it does not fire by itself as well. A ghost still blasts like one.</summary>
    protected static void Disarm(BlockManager cell)
    {
        cell._Candy!.Kind = CandyKind.Plain;
        if (cell._Candy.Look != CandyLook.Ghost)
            cell._Candy.Look = CandyLook.None;
    }

    /// <summary>Disarms a special that its pair uses up, and takes it out of the counts of its colour.</summary>
    protected void TakeBack(BlockManager cell)
    {
        Disarm(cell);
        Board.UpdateCandyCounter(cell, increase: false);
        Board.UpdateNewCandyCounter(cell);
    }

    protected void Queue(List<BlockManager> cells) => Board.addToMatchedBlock(cells, checkForAdjacent: false, matchFromSwiped: true);

    protected IEnumerator<Wait> Destroy(List<BlockManager> cells)
    {
        Queue(cells);
        return Board.DestructionPass.Run();
    }
}
