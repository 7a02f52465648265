using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Board.Effects;

public class LostBoardTests
{
    [Fact]
    public void A_lost_board_pales_and_droops_until_a_rescue()
    {
        var screen = new LevelScreen(level: 1, isSeen: true);
        var board = LevelScreen.Board;
        var candies = board.Cells.Where(static cell => cell._Candy is not null).Select(static cell => cell._Candy!.Sprite).ToList();
        Assert.NotEmpty(candies);

        board.Outcome.gameOver = true;
        board.Object.GetOrAdd<Gloom>().Fall();
        screen.World.Run(2);
        Assert.All(candies, static candy => Assert.True(candy.Greyness > 0 && candy.Tilt != 0));

        board.Outcome.gameOver = false;
        screen.World.Run(2);
        Assert.All(candies, static candy => Assert.Equal((0, 0), (candy.Greyness, candy.Tilt)));
        Assert.All(board.Object.GetAllBelow<Visual>(), static visual => Assert.Equal(0, visual.Greyness));
    }
}
