using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board;

public class PlainMoveTests
{
    private readonly World _world = new();

    [Fact]
    public void A_line_of_three_goes_and_the_board_is_full_again()
    {
        var board = Moves.Board(_world, """
            1 2 3 4
            2 1 4 3
            3 3 1 3
            4 1 3 2
            """);
        board.Swap("3 2", "2 2");
        Assert.False(InputController.canInput);
        board.Finish();
        Assert.True(board.Counters.levelScore > 0);
        Assert.Equal(9, board.Counters.moveCount);
    }

    [Fact]
    public void A_swap_without_a_match_goes_back_and_costs_nothing()
    {
        const string text = "1 2 3\n2 3 1\n1 1 2";
        var board = Moves.Board(_world, text);
        board.Swap("0 0", "0 1");
        board.Finish();
        Assert.Equal(text, BoardText.Write(board));
        Assert.Equal(10, board.Counters.moveCount);
    }
}
