using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Board.Match;

/// <summary>What single swaps are worth, counted by hand. A removed candy pays 25 points.</summary>
public class ScoreTests
{
    private const string Line = """
        1 2 5 1
        5 5 3 2
        3 1 2 3
        """;

    private readonly World _world = new();

    [Fact]
    public void Three_in_a_line() => Assert.Equal(60 + 3 * 25, Play(Moves.Board(_world, Line)));

    [Fact]
    public void An_ordered_color_pays_for_each_candy_of_the_match()
    {
        var board = Moves.Board(_world, Line);
        board.Rules.orderNo.Add(4);
        Assert.Equal(60 + 300 + 3 * 25, Play(board));
    }

    /// <summary>The first resets the counts of the second match and then adds one to each of its candies.</summary>
    [Fact]
    public void Of_two_matches_of_a_swap_only_the_first_counts_what_its_candies_have_gathered()
    {
        var board = Moves.Board(_world, "1 1 2\n2 2 1");
        board.Rules.orderNo.AddRange([0, 1]);
        board.Rules.orderCounts.AddRange([20, 20]);
        board.At("0 0")._Candy!.Count = board.At("1 0")._Candy!.Count = 2;
        board.Swap("0 2", "1 2");
        board.BeforeTheFall();
        Assert.Equal((3 + 2, 3 + 3), (board.Counters.Reached(0), board.Counters.Reached(1)));
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 200, 2)]
    [InlineData(2, 400, 0)]
    public void Moves_in_a_row_that_make_specials_pay_more(int movesBefore, int bonus, int counted)
    {
        var board = Moves.Board(_world, """
            1 2 5 1
            5 5 3 5
            3 1 2 3
            """);
        board.Counters.contPowerCount = movesBefore;
        Assert.Equal(120 + 150 + 3 * 25 + bonus, Play(board));
        Assert.Equal(counted, board.Counters.contPowerCount);
    }

    [Fact]
    public void A_line_in_a_bonus_area_makes_a_special()
    {
        var board = ElementBoard.Read(Line, static level => level with { Prizes = new() { PositiveArea = [new(1, 0), new(3, 100)] } });
        board.Rules.positiveAreas.Add(board._BlockList[1]);
        board.Swap("0 2", "1 2");
        Assert.Equal("""
            1 2 3 1
            . . 5W 2
            3 1 2 3
            """, board.BeforeTheFall());
        Assert.Equal(60 + 250 + 300 + 450 + 2 * 25, board.Counters.levelScore);
        board.Finish();
    }

    private static int Play(GamePlay board)
    {
        int before = board.Counters.levelScore;
        board.Swap("0 2", "1 2");
        board.BeforeTheFall();
        return board.Counters.levelScore - before;
    }
}
