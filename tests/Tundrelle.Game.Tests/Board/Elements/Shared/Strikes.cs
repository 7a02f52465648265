using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>The ways in which damage reaches a piece.</summary>
public enum Strike
{
    /// <summary>The player's swap matches the cell on its left.</summary>
    Swipe,

    /// <summary>A cascade matches that cell.</summary>
    Cascade,

    /// <summary>A special's area holds its own cell.</summary>
    Blast,
    Hammer,
}

/// <summary>Single hits on pieces, each in a cascade step of its own. Nothing falls afterwards.</summary>
internal static class Strikes
{
    /// <returns>The points that the hit brings within two seconds.</returns>
    public static int Deal(this GamePlay board, Strike strike, string at = "0 1")
    {
        var cell = board.At(at);
        int before = board.Counters.levelScore;
        board.ForgetHits();
        if (strike == Strike.Hammer)
        {
            board.addToMatchedBlock([cell], checkForAdjacent: false, isFromHammer: true);
        }
        else if (strike == Strike.Blast)
        {
            board.AddToListIfValid(cell, board.Work.matchedBlock, isFromPower: false);
        }
        else
        {
            board.DowngradeBlockEnergy(cell._LeftAdjacentBlock, checkForAdjacent: true, fromSwipe: strike == Strike.Swipe);
        }
        board.Start(board.UpdateMatchBlocks());
        board.World.Run(2);
        Assert.Equal(0, board.World.Log.ErrorCount);
        return board.Counters.levelScore - before;
    }

    /// <summary>Damages cells as an effect does.</summary>
    public static void HitCells(this GamePlay board, params string[] cells)
    {
        board.ForgetHits();
        foreach (string cell in cells)
            board.DowngradeBlockEnergy(board.At(cell), checkForAdjacent: false, fromSwap: false);
    }

    /// <summary>Damages one cell this many times.</summary>
    public static void HitCell(this GamePlay board, string cell, int times = 1)
    {
        for (int i = 0; i < times; i++)
            board.HitCells(cell);
    }

    /// <summary>Removes what stands on a cell.</summary>
    public static void RemoveCandy(this GamePlay board, string cell)
    {
        board.ForgetHits();
        board.Start(board.DestroyThisCandy(board.At(cell)));
    }

    /// <summary>Cells and pieces can be hit again, as in a new cascade step.</summary>
    public static void ForgetHits(this GamePlay board)
    {
        board.Pass.downgradedBlocks.Clear();
        board.Pass.checkedForAdding.Clear();
        board.Pass.destroyedObject.Clear();
    }

    /// <summary>A board that orders nine of a kind.</summary>
    public static GamePlay Ordered(string drawing, int order) => ElementBoard.Read(drawing, level => level.Ordering(new LevelOrder(order, 9)));
}
