using Tundrelle.Game.Board.Elements.Butterfly;

namespace Tundrelle.Game.Tests.Board.Elements;

public class ButterflyTests
{
    [Theory]
    [InlineData(1, Strike.Cascade, 46, 5025, 1)]
    [InlineData(1, Strike.Cascade, 21, 25, 1)]
    [InlineData(2, Strike.Hammer, 46, 5000, 1)]
    [InlineData(2, Strike.Swipe, 46, 0, 0)]
    [InlineData(1, Strike.Blast, 46, 0, 0)]
    public void Its_own_colour_or_a_hammer_frees_it_and_only_an_ordered_one_scores(int beside, Strike strike, int order, int score, int freed)
    {
        var board = Strikes.Ordered($"{beside} 46:132 3", order);

        Assert.Equal(score, board.Deal(strike));

        Assert.Equal((freed, freed == 0), (board.Counters.Reached(46), board.Has<ButterflyPiece>()));
        Assert.Equal(score >= 5000 ? 1 : 0, board.Turn.destroyedCollectibles);
    }

    [Fact]
    public void Candies_fall_past_it_and_do_not_line_up_with_it()
    {
        var board = ElementBoard.Read("# 2 #\n1 46:132 1\n# . #");

        board.LetFall();

        Assert.IsType<ButterflyPiece>(board.At("1 1")._Candy!.Piece);
        Assert.Equal(2, board.At("2 1")._Candy!.Color);
    }
}
