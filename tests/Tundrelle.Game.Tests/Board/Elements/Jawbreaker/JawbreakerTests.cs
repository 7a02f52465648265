using Tundrelle.Game.Board.Elements.Jawbreaker;

namespace Tundrelle.Game.Tests.Board.Elements;

public class JawbreakerTests
{
    [Fact]
    public void Only_a_blast_breaks_it_and_leaves_its_jelly()
    {
        var board = ElementBoard.Read("1 43:166 2");

        Assert.Equal(0, board.Deal(Strike.Swipe));
        Assert.Equal(1225, board.Deal(Strike.Blast));

        Assert.Null(board.At("0 1")._Candy);
        Assert.Equal((1, 1), (board.Counters.Reached(27), board.Counters.jellyCounter));
    }

    [Fact]
    public void A_double_one_takes_two_blasts_and_counts_nothing()
    {
        var board = ElementBoard.Read("1 2 3");
        board.Elements.Get<JawbreakerElement>().GeneratePowerBlastObj(board.At("0 1")._Candy!, doubleLayer: true);

        var seen = Enumerable.Range(0, 2).Select(_ => (board.Deal(Strike.Blast), board.Has<DoubleJawbreakerPiece>()));

        Assert.Equal([(25, true), (25, false)], seen);
        Assert.Equal(0, board.Counters.Reached(27));
    }

    [Fact]
    public void A_big_one_takes_one_blast_a_move_and_frees_four_cells_at_the_third()
    {
        var board = ElementBoard.Read("1 2 3\n3 4 5", isSeen: true);
        board.Elements.Get<JawbreakerElement>().GeneratePowerBlastObj(board.At("0 1"));
        for (int move = 0; move < 2; move++)
        {
            board.Deal(Strike.Blast);
            board.Deal(Strike.Blast);
            board.PassMove();
        }
        board.Deal(Strike.Blast, "1 2");
        Assert.Equal(6, board.GetAllBlocks().Count);

        board.Deal(Strike.Blast);

        Assert.Equal("1 . .\n3 . .", BoardText.Write(board));
        Assert.Equal(1, board.Counters.Reached(27));
    }
}
