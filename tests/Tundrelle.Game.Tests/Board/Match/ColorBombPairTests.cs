namespace Tundrelle.Game.Tests.Board.Match;

/// <summary>A colour bomb in row 1, column 1 swapped with its right neighbour.</summary>
public class ColorBombPairTests
{
    [Fact]
    public void A_plain_candy_goes_with_all_of_its_color()
    {
        var board = Board("1B", "2");
        board.Swap("1 1", "1 2");
        Assert.Equal("""
            1 . 3 1
            3 . . 3
            . 3 1 .
            """, board.BeforeTheFall());
        // 50 for each target and the bomb, 25 for each removal.
        Assert.Equal(5 * (50 + 25), board.Counters.levelScore);
        board.Finish();
    }

    [Fact]
    public void A_bomb_that_shows_a_color_takes_that_too()
    {
        var board = Board("1B", "2");
        var session = GameProcess.instance!;
        foreach (int color in (int[])[1, 2, 3])
        {
            board.Start(session.triggerThis(board.At("1 1")));
            Assert.Equal(color, board.At("1 1")._Candy!.Color);
        }
        board.Swap("1 1", "1 2");
        Assert.Equal("""
            1 . . 1
            . . . .
            . . 1 .
            """, board.BeforeTheFall());
        board.Finish();
    }

    [Theory]
    [InlineData('W', 1500 + 3 * (300 + 500) + 25)]
    [InlineData('+', 15000 + 3 * (350 + 300) + 25)]
    public void Another_special_gives_its_power_to_all_of_its_color(char special, int score)
    {
        var board = Board("1B", $"2{special}");
        board.Swap("1 1", "1 2");
        Assert.Equal($"""
            1 2{special} 3 1
            3 2{special} . 3
            2{special} 3 1 2{special}
            """, board.BeforeTheFall());
        Assert.Equal(score, board.Counters.levelScore);
        board.Finish();
    }

    [Fact]
    public void A_stripe_makes_stripes_both_ways()
    {
        var board = Board("1B", "2|");
        board.Swap("1 1", "1 2");
        Assert.Equal("""
            1 2- 3 1
            3 2- . 3
            2- 3 1 2-
            """, board.BeforeTheFall().Replace('|', '-'));
        Assert.Equal(1500 + 3 * (150 + 250) + 25, board.Counters.levelScore);
        board.Finish();
    }

    [Fact]
    public void Two_bombs_also_open_walnuts()
    {
        var board = Moves.Board(new World(), "O 1B 2B O");
        board.Swap("0 1", "0 2");
        Assert.Equal(". . . .", board.BeforeTheFall());
        board.Finish();
    }

    [Fact]
    public void A_freeze_blast_makes_wrapped_candies_and_stripes_in_turn_of_the_bombs_color()
    {
        var board = Board("1B", "2F");
        board.Swap("1 1", "1 2");
        Assert.Equal("""
            1W 2 3 1-
            3 . . 3
            2 3 1W 2
            """, board.BeforeTheFall().Replace('|', '-'));
        board.Finish();
    }

    private static GamePlay Board(string bomb, string other) => Moves.Board(new World(), $"""
        1 2 3 1
        3 {bomb} {other} 3
        2 3 1 2
        """);
}
