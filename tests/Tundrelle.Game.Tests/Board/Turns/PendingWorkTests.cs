using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Tests.Board.Elements;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Turns;

public class PendingWorkTests
{
    [Fact]
    public void The_last_move_is_judged_when_pending_work_is_done()
    {
        var board = BoardWith(moves: 1);
        board.Pending.After(4, () => board.Counters.Count(OrderKind.Stripe));

        board.PassMove();

        Assert.True(board.Outcome.askedOnce);
        Assert.False(board.Outcome.gameOver);
    }

    [Fact]
    public void The_gate_opens_after_pending_work_has_been_refilled_and_a_second_request_counts_no_second_move()
    {
        var board = BoardWith(moves: 5);
        board.Pending.After(2, () =>
        {
            Assert.False(InputController.canInput);
            board.Remove(board.At("2 1"), board.At("2 1")._Candy!);
            board.Start(board.afterMove(countMove: true, affected: true));
        });

        board.PassMove();

        Assert.InRange(board.World.Time, 2, 60);
        Assert.All(board.Cells, static cell => Assert.NotNull(cell._Candy));
        Assert.Equal(4, board.Counters.moveCount);
    }

    [Fact]
    public void A_shuffle_waits_for_pending_work_and_its_win_costs_no_move()
    {
        var board = BoardWith(moves: 6, "1 2 3 4\n3 4 1 2\n1 2 3 4");
        board.PassMove();
        board.Start(board.ShuffleBoard());
        board.Pending.After(8, () => board.Counters.Count(OrderKind.Stripe));

        board.Rest();

        Assert.True(board.Outcome.askedOnce);
        Assert.Equal(5, board.Counters.moveCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cascade_after_a_refused_swap_counts_no_move(bool wins)
    {
        var board = BoardWith(moves: 5);
        board.Swap("2 0", "2 1");
        board.Rest();
        board.Counters.Count(OrderKind.Stripe, wins ? 1 : 0);

        board.Start(board.CheckMatchingAutoUpdatedBlocks(finishMove: true));
        board.Rest();

        Assert.Equal((wins, 5), (board.Outcome.askedOnce, board.Counters.moveCount));
    }

    private static GamePlay BoardWith(int moves, string drawing = "1 2 1\n3 1 4\n5 6 7") => ElementBoard.Read(drawing, level => level.Ordering(new LevelOrder(OrderKind.Stripe, 1)) with
    {
        Limits = new LevelLimits { Limit = moves },
        TopEntries = [new TopEntry(Kind: 5, Count: 1, Intervals: [99])],
    });
}
