using Tundrelle.Engine.Ui;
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
}
