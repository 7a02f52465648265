using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board;

/// <summary>Plays single moves on boards of text. Cells are written "row column", the top left one is "0 0".</summary>
internal static class Moves
{
    public static GamePlay Board(World world, string text)
    {
        var board = BoardText.Build(world, text);
        board.Counters.totalMoves = board.Counters.moveCount = 10;
        board.Outcome.boardGenerateMove = false;
        return board;
    }

    public static void Swap(this GamePlay board, string from, string to)
        => board.Start(board.SwipeThisCandys(board.At(from), board.At(to), doCheckForMatch: true, doReswipe: true));

    public static BlockManager At(this GamePlay board, string cell)
        => board.CellAt(cell[0] - '0', cell[^1] - '0')!;

    /// <summary>Lays a stick between two neighbouring cells.</summary>
    public static StickManager PutStick(this GamePlay board, string first, string second, int hits = 0)
    {
        var stick = new StickManager(null, board.At(first), board.At(second), breakable: hits > 0, hits);
        board.Rules.groupOfStick.Add(stick);
        return stick;
    }

    /// <summary>Plays out the fall and everything that follows.</summary>
    public static void LetFall(this GamePlay board)
    {
        InputController.instance.DisableInput();
        board.Work.affectedColumns.AddRange(Enumerable.Range(0, board.TotalColumnCount));
        board.Start(board.CheckAllAffectedColumns(finishMove: true));
        Assert.True(board.World.RunUntil(static () => InputController.canInput, 60));
    }

    /// <summary>The board as it stands when all is removed and nothing has fallen yet.</summary>
    public static string BeforeTheFall(this GamePlay board)
    {
        for (int step = 0; step < 60 * 60; step++)
        {
            string shown = BoardText.Write(board);
            bool waits = board.Work.affectedColumns.Count > 0;
            board.World.Step();
            if (waits && board.Work.affectedColumns.Count == 0)
                return shown;
        }
        throw new TimeoutException("Nothing fell.");
    }

    /// <summary>Lets the move end and checks that the board is whole.</summary>
    public static void Finish(this GamePlay board)
    {
        Assert.True(board.World.RunUntil(static () => InputController.canInput, 60));
        Assert.Equal(0, board.World.Log.ErrorCount);
        var candies = board.Cells.Where(static cell => !cell._BlockType.IsGap).Select(static cell => cell._Candy).ToList();
        Assert.DoesNotContain(null, candies);
        Assert.Equal(candies.Count, candies.Distinct().Count());
    }
}
