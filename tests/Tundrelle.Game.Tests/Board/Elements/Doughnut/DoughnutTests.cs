using Tundrelle.Game.Board.Elements.Doughnut;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public class DoughnutTests
{
    [Theory]
    [InlineData(Strike.Cascade, 150)]
    [InlineData(Strike.Blast, 275)]
    public void A_box_opens_to_doughnuts_of_a_listed_colour_and_count(Strike strike, int score)
    {
        var board = Read("1 46:165 2");

        Assert.Equal(score, board.Deal(strike));

        var doughnuts = Assert.Single(board.All<DoughnutPiece>()).Candy;
        Assert.Equal((6, 4), (doughnuts.Color, doughnuts.Count));
    }

    [Fact]
    public void Without_a_list_a_box_holds_one_doughnut_in_a_colour_of_the_level()
    {
        var board = ElementBoard.Read("1 46:165 2");

        board.Deal(Strike.Swipe);

        Assert.Equal(1, board.At("0 1")._Candy!.Count);
        Assert.Contains(board.At("0 1")._Candy!.Color, board.Session.ColorComb);
    }

    [Fact]
    public void Doughnuts_match_with_their_colour_and_count_as_their_badge_says()
    {
        var board = Read("6 46:165 2 6");
        board.Deal(Strike.Blast);
        board.ForgetHits();
        board.Counters.levelScore = 0;

        board.Swap("0 3", "0 2");

        Assert.Equal(". . . 2", board.BeforeTheFall());
        Assert.Equal(6, board.Counters.Reached(5));
        Assert.Equal(250 + 6 * 100 + 60 + 3 * 25, board.Counters.levelScore);
    }

    [Theory]
    [InlineData("1 46:165 1 1", 250 + 60 + 3 * 25)]
    [InlineData("1 46:165 1 2", 0)]
    public void Doughnuts_that_were_swapped_without_a_match_of_their_own_pay_only_if_the_swap_holds(string drawing, int score)
    {
        var board = Read(drawing);
        board.Deal(Strike.Blast);
        board.ForgetHits();
        board.Work.affectedColumns.Clear();
        board.Counters.levelScore = 0;

        board.Swap("0 0", "0 1");

        board.World.RunUntil(() => board.Counters.levelScore > 0, 1);
        Assert.Equal(score, board.Counters.levelScore);
    }

    private static GamePlay Read(string drawing) => ElementBoard.Read(drawing, static level => level.Ordering(new LevelOrder(5, 50)) with
    {
        Colors = new() { DoubleCounters = [new(1, 0, 9), new(6, 100, 4)] },
    });
}
