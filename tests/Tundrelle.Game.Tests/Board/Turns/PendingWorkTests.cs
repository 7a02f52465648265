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

    private static GamePlay BoardWith(int moves) => ElementBoard.Read("1 2 1\n3 1 4\n5 6 7", level => level.Ordering(new LevelOrder(OrderKind.Stripe, 1)) with
    {
        Limits = new LevelLimits { Limit = moves },
        TopEntries = [new TopEntry(Kind: 5, Count: 1, Intervals: [99])],
    });
}
