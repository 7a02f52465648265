namespace Tundrelle.Game.Tests.Board.Removal;

/// <summary>A tap fires a special in place; what it reaches fires in its turn. A removed candy is worth 25 points.</summary>
public class ChainTests
{
    public static TheoryData<string, string, string, string, int> Taps => new()
    {
        {
            "a wrapped candy clears its square", "2 2", """
            1 2 3 1 2
            3 1 2 3 1
            2 3 1W 2 3
            1 2 3 1 2
            """, """
            1 2 3 1 2
            3 . . . 1
            2 . . . 3
            1 . . . 2
            """, 250 + 10 * 25
        },
        {
            "a plus candy clears row and column", "1 1", """
            1 2 3 1
            3 1+ 2 3
            2 3 1 2
            """, """
            1 . 3 1
            . . . .
            2 . 1 2
            """, 400 + 7 * 25
        },
        {
            "a stripe fires a stripe, which fires a wrapped candy", "0 0", """
            1- 2 3| 1 2
            3 1 2 3 1
            2 3 1W 2 3
            1 2 3 1 2
            2 3 1 2 3
            """, """
            . . . . .
            3 . . . 1
            2 . . . 3
            1 . . . 2
            2 3 . 2 3
            """, 150 + 150 + 250 + (15 + 3) * 25
        },
        {
            "a freeze blast clears row, column and square", "1 1", """
            1 2 3 1
            3 1F 2 3
            2 3 1 2
            1 2 3 1
            """, """
            . . . 1
            . . . .
            . . . 2
            1 . 3 1
            """, 11 * 25
        },
    };

    [Theory]
    [MemberData(nameof(Taps))]
    public void A_tap_fires(string what, string cell, string before, string after, int score)
    {
        var board = Moves.Board(new World(), before);
        board.Start(GameProcess.instance!.triggerThis(board.At(cell)));
        string left = board.BeforeTheFall();
        Assert.True(after == left, $"{what}:\n{left}");
        Assert.Equal(score, board.Counters.levelScore);
        board.Finish();
        Assert.Equal(9, board.Counters.moveCount);
    }

    [Fact]
    public void A_color_bomb_in_a_blast_takes_its_own_color()
    {
        var board = Moves.Board(new World(), """
            1 2- 3 3B 2
            3 1 2 3 1
            2 3 1 2 3
            """);
        board.Start(GameProcess.instance!.triggerThis(board.At("0 1")));
        Assert.Equal("""
            . . . . .
            . 1 2 . 1
            2 . 1 2 .
            """, board.BeforeTheFall());
        // The stripe, the bomb with its four targets and itself, and all removals: the stripe and the bomb count once more as plain candies.
        Assert.Equal(150 + 100 * 5 + (9 + 1) * 25, board.Counters.levelScore);
        board.Finish();
    }

    [Fact]
    public void Candies_that_the_level_asks_for_are_counted_once()
    {
        var board = Moves.Board(new World(), """
            1 2 3 1
            3 1+ 2 3
            2 3 1 2
            """);
        board.Rules.orderNo.Add(2);
        board.Start(GameProcess.instance!.triggerThis(board.At("1 1")));
        board.BeforeTheFall();
        Assert.Equal(3, board.Counters.Reached(2));
    }
}
