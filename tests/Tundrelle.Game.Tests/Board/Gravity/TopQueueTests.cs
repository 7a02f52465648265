using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Board.Gravity;

public class TopQueueTests
{
    private const int OneWrapped = 7;
    private const int SeveralWrapped = 36;
    private const int LicoriceByCascade = 63;
    private const int PinkBunch = 86;

    /// <summary>Every move takes the top row off; the result is how many of its four new candies the entry made.</summary>
    [Theory]
    [InlineData(OneWrapped, 9, "2", "", "1 0 1 0 1")]
    [InlineData(OneWrapped, 2, "1", "", "1 1 0 0 0")]
    [InlineData(OneWrapped, 9, "3/5", "", "0 1 0 1 0")]
    [InlineData(OneWrapped, 9, "0", "", "0 0 0 0 0")]
    [InlineData(SeveralWrapped, 7, "1", "3", "3 3 1 0 0")]
    [InlineData(SeveralWrapped, 7, "1", "", "0 0 0 0 0")]
    [InlineData(200, 9, "1", "", "0 0 0 0 0")]
    [InlineData(PinkBunch, 3, "1", "2/4", "2 4 4 0 0")]
    [InlineData(SeveralWrapped, 2_000_000_000, "1", "2000000000", "4 4 4 4 4")]
    [InlineData(PinkBunch, 3, "1", "2000000000", "4 4 4 0 0")]
    public void Entries_come_at_their_moves_and_in_their_numbers(int kind, int count, string intervals, string counters, string expected)
    {
        var board = ElementBoard.Read("1 2 3 4\n5 6 1 2\n3 4 5 6", level => level with
        {
            TopEntries = [new TopEntry(kind, count, Numbers(intervals)) { Counters = Numbers(counters) }],
        });
        board.Session.CreateProbabilityPool(new BoardProbability(0, 15, [20, 20, 20, 20, 20], 10));
        var made = new List<int>();
        for (int move = 0; move < 5; move++)
        {
            board.PassMove();
            RefillTopRow(board);
            made.Add(board._BlockList[0].Count(static cell => cell._Candy is { Kind: CandyKind.Wrapped } or { Color: 7 }));
            board.Work.affectedColumns.Clear();
        }

        Assert.Equal(expected, string.Join(' ', made));
    }

    /// <summary>The result is how many pieces of licorice fill the top row after a cascade of this many steps.</summary>
    [Theory]
    [InlineData("2", 1, 0)]
    [InlineData("2", 2, 3)]
    [InlineData("2", 4, 3)]
    [InlineData("2/3", 4, 0)]
    public void A_long_cascade_calls_in_one_batch(string intervals, int steps, int expected)
    {
        var board = ElementBoard.Read("1 2 3 4\n5 6 1 2", level => level with
        {
            TopEntries = [new TopEntry(LicoriceByCascade, 9, Numbers(intervals)) { Counters = [3] }],
        });
        board.PassMove();
        for (int step = 1; step <= steps; step++)
            board.Top.OnCascade(step);
        RefillTopRow(board);
        Assert.Equal(expected, board._BlockList[0].Count(static cell => cell._Candy is { Kind: CandyKind.Licorice }));
    }

    private static void RefillTopRow(GamePlay board)
    {
        foreach (var cell in board._BlockList[0])
        {
            board.Remove(cell, cell._Candy!);
            board.UpdateThisColumn(cell._ColumnID);
        }
    }

    private static int[] Numbers(string text) => Array.ConvertAll(text.Split('/', StringSplitOptions.RemoveEmptyEntries), int.Parse);
}
