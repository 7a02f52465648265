using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board;

public class PlainMoveTests
{
    private readonly World _world = new();

    [Fact]
    public void A_line_of_three_goes_and_the_board_is_full_again()
    {
        var board = BoardText.Build(_world, """
            1 2 3 4
            2 1 4 3
            3 3 1 3
            4 1 3 2
            """);
        GamePlayUI.instance.totalMoves = GamePlayUI.instance.moveCount = 10;
        board.Outcome.boardGenerateMove = false;
        Play(board, (3, 2), (2, 2));

        Assert.True(board.Counters.levelScore > 0);
        Assert.Equal(9, GamePlayUI.instance.moveCount);
        Assert.All(board.Cells, cell => Assert.NotNull(cell._Candy));
        Assert.Equal(board.Cells.Count(), board.Cells.Select(c => c._Candy).Distinct().Count());
    }

    [Fact]
    public void A_swap_without_a_match_goes_back_and_costs_nothing()
    {
        string text = "1 2 3\n2 3 1\n1 1 2";
        var board = BoardText.Build(_world, text);
        GamePlayUI.instance.totalMoves = GamePlayUI.instance.moveCount = 10;
        Play(board, (0, 0), (0, 1));
        Assert.Equal(text, BoardText.Write(board));
        Assert.Equal(10, GamePlayUI.instance.moveCount);
    }

    private void Play(GamePlay board, (int Row, int Column) from, (int Row, int Column) to)
    {
        board.Start(board.SwipeThisCandys(board.CellAt(from.Row, from.Column)!, board.CellAt(to.Row, to.Column)!, true, true));
        Assert.False(InputController.canInput);
        Assert.True(_world.RunUntil(() => InputController.canInput, 60));
        Assert.Equal(0, _world.Log.ErrorCount);
    }
}
