namespace Tundrelle.Game.Tests.Board.Match;

/// <summary>What stands on the board after a swap, before anything falls. The candies that match have colour 5.</summary>
public class SwapShapeTests
{
    public static TheoryData<string, string, string, string, string> Shapes => new()
    {
        {
            "three in a line go", "0 2", "1 2", """
            1 2 5 1
            5 5 3 2
            3 1 2 3
            """, """
            1 2 3 1
            . . . 2
            3 1 2 3
            """
        },
        {
            "four make a stripe the way of the drag", "0 2", "1 2", """
            1 2 5 1
            5 5 3 5
            3 1 2 3
            """, """
            1 2 3 1
            . . 5| .
            3 1 2 3
            """
        },
        {
            "four make a stripe the way of the drag, across", "2 0", "2 1", """
            1 5 2
            3 5 1
            5 2 3
            2 5 1
            """, """
            1 . 2
            3 . 1
            2 5- 3
            2 . 1
            """
        },
        {
            "five make a colour bomb", "0 2", "1 2", """
            1 2 5 1 2
            5 5 3 5 5
            3 1 2 3 1
            """, """
            1 2 3 1 2
            . . 5B . .
            3 1 2 3 1
            """
        },
        {
            "six make nothing, and the dragged candy stays", "0 2", "1 2", """
            1 2 5 1 2 3
            5 5 3 5 5 5
            3 1 2 3 1 2
            """, """
            1 2 3 1 2 3
            . . 5 . . .
            3 1 2 3 1 2
            """
        },
        {
            "seven make a colour bomb", "0 3", "1 3", """
            1 2 1 5 2 3 1
            5 5 5 3 5 5 5
            3 1 2 1 1 2 3
            """, """
            1 2 1 3 2 3 1
            . . . 5B . . .
            3 1 2 1 1 2 3
            """
        },
        {
            "a corner makes a wrapped candy", "0 2", "1 2", """
            1 2 5 1
            5 5 3 2
            3 1 5 3
            2 3 5 1
            """, """
            1 2 3 1
            . . 5W 2
            3 1 . 3
            2 3 . 1
            """
        },
        {
            "a cross with a long arm makes a colour bomb", "0 2", "1 2", """
            1 2 5 1 2
            5 5 3 5 5
            3 1 5 3 1
            2 3 5 1 2
            """, """
            1 2 3 1 2
            . . 5B . .
            3 1 . 3 1
            2 3 . 1 2
            """
        },
        {
            "a square makes a plus candy", "0 2", "1 2", """
            1 2 5 1
            2 5 3 2
            3 5 5 3
            """, """
            1 2 3 1
            2 . 5+ 2
            3 . . 3
            """
        },
        {
            "both candies find their match", "1 1", "1 2", """
            1 5 4 1
            2 4 5 2
            3 5 4 3
            """, """
            1 . . 1
            2 . . 2
            3 . . 3
            """
        },
        {
            "a stripe in its line fires", "0 2", "1 2", """
            1 2 5| 1
            5 5 3 2
            3 1 2 3
            """, """
            1 2 . 1
            . . . 2
            3 1 . 3
            """
        },
        {
            "a stripe in a line of four fires, and a plain candy of the line becomes the new one", "0 2", "1 2", """
            1 2 5| 1 3
            5 5 3 5 1
            3 1 2 3 2
            """, """
            1 2 . 1 3
            . . . 5| 1
            3 1 . 3 2
            """
        },
        {
            "a wrapped candy in its line fires", "0 2", "1 2", """
            1 2 5W 1 2
            5 5 3 2 1
            3 1 2 3 2
            1 2 3 1 3
            """, """
            1 . . . 2
            . . . . 1
            3 . . . 2
            1 2 3 1 3
            """
        },
    };

    [Theory]
    [MemberData(nameof(Shapes))]
    public void A_swap_removes_its_lines_and_makes_the_special_of_their_shape(string shape, string from, string to, string before, string after)
    {
        var board = Moves.Board(new World(), before);
        board.Swap(from, to);
        string left = board.BeforeTheFall();
        Assert.True(after == left, $"{shape}:\n{left}");
        board.Finish();
    }
}
