namespace Tundrelle.Game.Tests.Board.Match;

public class MatchFinderTests
{
    private readonly World _world = new();

    /// <summary>A board, the cell to look from, and the lists that it finds: cells by row and column, lists by a bar.</summary>
    [Theory]
    [InlineData("1 2 1 1", "0 2", "")]
    [InlineData("1 1 1 2", "0 1", "02 00")]
    [InlineData("1 1 2 1 1", "0 0", "")]
    [InlineData("1 1 1 1 1", "0 2", "03 04 01 00")]
    [InlineData("2 1 2 / 1 1 1 / 3 1 3", "1 1", "12 10 | 21 01")]
    [InlineData("1 1 / 1 1", "1 1", "10 00 01")]
    [InlineData("1 1 / 1 1", "0 0", "01 11 10")]
    [InlineData("1 1 1 / 1 1 1", "1 1", "10 00 01 12")]
    [InlineData("1 1 2 / 1 1 1", "1 0", "11 01 00 12")]
    [InlineData("1 1 1 / 1 2 2 / 1 2 3", "0 0", "01 02 | 10 20")]
    [InlineData("1 1B 1 / 2 3 2", "0 0", "")]
    [InlineData("1B 1 1", "0 0", "")]
    [InlineData("1 1| 1W", "0 0", "01 02")]
    [InlineData("1 1 O 1", "0 0", "")]
    public void Shapes_are_found_in_a_fixed_order(string text, string cell, string found)
    {
        var board = BoardText.Build(_world, text.Replace(" / ", "\n"));
        var lists = board.GetAllMatchedAdjacentCandys(board.At(cell));
        Assert.Equal(found, string.Join(" | ", lists.Select(static list => string.Join(' ', list.Select(static c => $"{c._RowID}{c._ColumnID}")))));
    }

    [Fact]
    public void A_square_stays_in_mind_until_a_line_is_found()
    {
        var board = BoardText.Build(_world, "1 1 2 3\n1 1 3 2\n4 4 4 5");
        Look("0 0", square: true);
        Look("0 3", square: true);
        Look("2 1", square: false);
        Assert.True(board.Turn.shouldGenerateSquareMatch);

        void Look(string cell, bool square)
        {
            board.GetAllMatchedAdjacentCandys(board.At(cell));
            Assert.Equal(square, board.Turn.generateSquareMatch);
        }
    }
}
