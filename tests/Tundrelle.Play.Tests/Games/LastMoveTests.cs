using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Replays;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Games;

public class LastMoveTests
{
    /// <summary>The game does not shuffle such a board, so a player who overlooks the special is stuck.</summary>
    [Theory]
    [InlineData('|')]
    [InlineData('W')]
    [InlineData('+')]
    [InlineData('F')]
    public void The_simple_player_taps_a_special_that_is_the_only_move(char special)
    {
        var board = BoardText.Build(new World(), $"1 2 3\n4 5{special} 6\n2 3 1");

        Assert.Equal(new PlayerMove(1, 1, 1, 1), SimplePlayer.Choose(board));
    }
}
