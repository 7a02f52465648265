using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Hints;

public class MoveFinderTests
{
    private readonly World _world = new();

    [Theory]
    [InlineData("1 1 2 1\n3 4 5 6", 0, 0, 0, 0, 1)]
    [InlineData("1 1 2 1 1\n3 4 1 6 5", 1, 0, 2, 0, 5)]
    [InlineData("1 2 1\n3 1 1", 0, 0, 0, 1, 2)]
    [InlineData("1 2 3\n4 5 6\n2 3 1", 0, 0, 0, 0, 0)]
    public void Moves_are_sorted_by_what_they_give(string text, int fives, int crosses, int fours, int squares, int lines)
    {
        var moves = new MoveFinder(BoardText.Build(_world, text));
        moves.Search(oneSpecialIsEnough: false);
        Assert.Equal((fives, crosses, fours, squares, lines), (moves.ButterflyMatchProbalility.Count,
            moves.BombMatchProbalility.Count, moves.StripeMatchProbability.Count,
            moves.FourMatchProbability.Count, moves.NormalMatchProbability.Count));
    }

    /// <summary>Otherwise a stuck board would never be shuffled.</summary>
    [Theory]
    [InlineData("1 1 2 1\n3 4 5 6", "0 2", "0 3")]
    [InlineData("1 2 1\n3 1 4", "0 1", "1 1")]
    [InlineData("1B 2B", "0 0", "0 1")]
    [InlineData("1B 2", "0 0", "0 1")]
    public void A_swap_across_a_stick_is_no_possible_move(string text, string first, string second)
    {
        var board = BoardText.Build(_world, text);
        var moves = new MoveFinder(board);
        moves.Search(oneSpecialIsEnough: false);
        Assert.True(moves.HasMove);
        board.PutStick(first, second);
        moves.Search(oneSpecialIsEnough: false);
        Assert.False(moves.HasMove);
    }

    [Fact]
    public void A_board_without_moves_is_dealt_anew_and_has_one_then()
    {
        var board = BoardText.Build(_world, "1 2 3 1\n2 3 1 2\n4 5 6 4\n5 6 4 5");
        board.Object.Add<MatchIndicator>().StartHint();
        Assert.True(_world.RunUntil(() => board.Work.shuffling, 5));
        Assert.True(_world.RunUntil(() => !board.Work.shuffling && InputController.canInput, 30));
        var moves = new MoveFinder(board);
        moves.Search(oneSpecialIsEnough: false);
        Assert.True(moves.HasMove);
        Assert.True(board.Cells.All(cell => cell._Candy is not null));
        Assert.False(board.Outcome.gameOver);
    }

    [Fact]
    public void A_board_that_cannot_be_dealt_into_a_move_is_lost()
    {
        var board = BoardText.Build(_world, "1 2\n3 4");
        board.Object.Add<MatchIndicator>().StartHint();
        Assert.True(_world.RunUntil(() => board.Outcome.gameOver, 10));
        Assert.Equal((true, "txt_nomatch"), (board.Outcome.noMatchCase, board.Outcome.LossText));
    }
}
