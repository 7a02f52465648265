using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Level.Reading;

public class BoardFrameTests
{
    [Theory]
    [InlineData("1 2 3 / 2 3 1 / 3 1 2", 1)]
    [InlineData("1 2 3 / 2 # 1 / 3 1 2", 1)]
    [InlineData("1 2 3 / 2 # 1 / 3 # 2 / 1 2 3", 1)]
    [InlineData("1 2 3 4 / 2 # # 1 / 3 1 2 4", 1)]
    [InlineData("1 2 3 4 / 2 # # 1 / 3 # # 2 / 1 2 3 4", 2)]
    [InlineData("# 2 # / 2 3 1", 3)]
    public void Snow_lies_only_where_the_frame_leaves_room(string drawing, int drifts)
    {
        var board = ElementBoard.Read(drawing.Replace(" / ", "\n"), isSeen: true);
        Assert.Equal(drifts, board.Session.gameBoard.Find("pattern")!.Children.Count(static piece => piece.Name.StartsWith("board_snow")));
    }
}
