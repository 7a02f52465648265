using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Hints;

public class BoardShuffleTests
{
    [Fact]
    public void The_notice_stays_until_the_candies_are_dealt()
    {
        var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All });
        var board = Moves.Board(world, """
            1 2 3 4
            3 4 1 2
            1 2 3 4
            """);
        board.Start(board.ShuffleBoard());
        Assert.True(world.RunUntil(() => board.Work.affectedBlockTemp.Count > 0, 5));
        var notice = world.Find("noPossibleMove(Clone)")!;
        Assert.Equal(1, notice.Get<OpacityGroup>()?.Alpha ?? 1);
        Assert.Equal(1, notice.LocalScale.X, 0.01f);

        Assert.True(world.RunUntil(() => notice.LocalScale.X == 0, 1));
        Assert.True(world.RunUntil(() => InputController.canInput && notice.IsDestroyed));
    }

    [Fact]
    public void A_shuffle_whose_matches_leave_no_move_is_followed_by_the_next_at_once()
    {
        int repeated = 0;
        for (ulong seed = 1; seed <= 20; seed++)
        {
            var world = new World(new WorldOptions { Seed = seed, Content = ShippedContent.All });
            // Seven candies of one colour cannot be dealt without a line.
            var board = Moves.Board(world, """
                1 1 2
                1 3 1
                1 1 1
                """);
            board.Rules.Open(Objective.Score);
            board.Rules.targetScore = int.MaxValue;
            board.Object.Add<MatchIndicator>();
            var shuffle = board.Start(board.ShuffleBoard());
            Assert.True(world.RunUntil(() => shuffle.IsDone));

            var moves = new MoveFinder(board);
            moves.Search(oneSpecialIsEnough: true);
            Assert.Equal(!moves.HasMove, board.Work.shuffling);
            repeated += moves.HasMove ? 0 : 1;
        }
        Assert.NotEqual(0, repeated);
    }
}
