using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class PositiveAreaTests
{
    private static GamePlay Read(int column, int width) => ElementBoard.Read("2 3 1 4\n1 1 5 6", level => level with
    {
        Objects = new() { PositiveAreas = [new(new(1, column), new(1), new(width))] },
        Prizes = new() { PositiveArea = [new(1, 0), new(3, WeightedId.Unset)] },
    });

    [Theory]
    [InlineData(0, 3, ". . 1W 6")]
    [InlineData(1, 3, ". . . 6")]
    public void Only_a_line_wholly_inside_makes_a_special(int column, int width, string expected)
    {
        var board = Read(column, width);
        board.Swap("0 2", "1 2");
        Assert.Equal(expected, board.BeforeTheFall().Split('\n')[1]);
    }

    [Fact]
    public void An_area_beyond_the_board_is_refused() => Assert.Throws<LevelDocumentException>(static () => Read(2, 3));
}
