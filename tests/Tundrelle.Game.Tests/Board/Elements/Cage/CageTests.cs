using Tundrelle.Game.Board.Elements.Cage;

namespace Tundrelle.Game.Tests.Board.Elements;

public class CageTests
{
    [Theory]
    [InlineData(Strike.Cascade, 23, 775, 1)]
    [InlineData(Strike.Blast, 23, 1025, 1)]
    [InlineData(Strike.Blast, 21, 1025, 0)]
    public void One_hit_opens_it_and_the_next_breaks_it_even_behind_a_stick(Strike strike, int order, int score, int counted)
    {
        var board = Strikes.Ordered("1 46:162 2", order);
        board.PutStick("0 0", "0 1");

        Assert.Equal(25, board.Deal(strike));
        Assert.Equal(score, board.Deal(strike));

        Assert.Null(board.At("0 1")._Candy);
        Assert.Equal(counted, board.Counters.Reached(23));
    }

    [Fact]
    public void It_stays_open_for_one_more_move()
    {
        var board = ElementBoard.Read("1 46:162 2", isSeen: true);
        var cage = board.All<CagePiece>()[0];
        board.Deal(Strike.Swipe);

        board.PassMove();
        Assert.True(cage.IsOpen);

        board.PassMove();
        Assert.False(cage.IsOpen);
    }
}
