using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Turns;

public class EndOfMoveTests
{
    private readonly World _world = new();

    /// <summary>The moves left before the end of a move, whether the goals are met, and what comes of it.</summary>
    [Theory]
    [InlineData(3, true, false, 2, "")]
    [InlineData(1, true, false, 0, "over")]
    [InlineData(1, true, true, 1, "complete")]
    [InlineData(5, true, true, 4, "complete")]
    [InlineData(1, false, false, 1, "")]
    public void A_move_that_counts_takes_one_off_and_may_win_or_lose_the_level(int moves, bool counts, bool met, int left, string outcome)
    {
        var board = Moves.Board(_world, "1");
        board.Counters.moveCount = moves;
        board.Rules.objectives[(int)Objective.Jelly] = !met;
        InputController.instance.DisableInput();
        board.Work.isAutoMatchOn = true;
        board.Start(board.afterMove(counts, affected: true));
        Assert.Equal(left, board.Counters.moveCount);
        Assert.Equal(outcome, board.Outcome.gameOver ? "over" : board.Outcome.gameComplete ? "complete" : "");
        Assert.Equal(outcome == "complete", board.Outcome.askedOnce);
        Assert.Equal(outcome == "over", board.Work.isAutoMatchOn);
        Assert.Equal(outcome != "complete", InputController.canInput);
    }
}
