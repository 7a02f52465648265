using Tundrelle.Game.Board.Elements.Jam;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class JamTests
{
    private static readonly LevelGoal s_jam = JamElement.Order;

    [Theory]
    [InlineData(0, 2)]
    [InlineData(3, 3)]
    public void An_order_of_none_asks_for_all_jam_but_not_for_its_source(int ordered, int asked)
    {
        var board = ElementBoard.Read("20:1 36:0 2:0\n2 3 4", level => level.Ordering(new LevelOrder(JamElement.Order.OrderKind, ordered)));

        Assert.Equal(asked, board.Goals.Left(s_jam));
    }

    [Theory]
    [InlineData("20:6")]
    [InlineData("2:0")]
    public void Each_move_adds_one_cell_of_jam_to_the_board_and_to_the_order(string source)
    {
        var board = CoverBoard.Around(source, static level => level.Ordering(new LevelOrder(JamElement.Order.OrderKind, 1)));

        board.PassMove();
        Assert.Single(board.At("2 2")._AdjacentBlocks, static cell => cell.Cover is JamCover);
        board.PassMove();

        Assert.Equal((3, 3), (board.Cells.Count(static cell => cell.Cover is not null), board.Goals.Left(s_jam)));
    }

    [Fact]
    public void A_move_that_clears_jam_stops_it_for_that_move_only()
    {
        var board = ElementBoard.Read("20:1 2 3\n2 3 4\n3 4 20:5");
        board.setVarBeforeMove();
        board.HitCell("0 0");

        board.Move.finishMoveCalled = true;
        board.Start(board.afterMove(countMove: true, affected: true));
        board.Rest();
        Assert.Single(board.Cells, static cell => cell.Cover is JamCover);

        board.PassMove();
        Assert.Equal(2, board.Cells.Count(static cell => cell.Cover is JamCover));
    }

    [Theory]
    [InlineData("42:1", 18, 42)]
    [InlineData("43:1", 19, 43)]
    [InlineData("46:1", 20, 46)]
    [InlineData("44:0", 36, 42)]
    [InlineData("45:0", 37, 43)]
    [InlineData("47:0", 38, 46)]
    public void Jam_finds_the_only_open_cell_and_keeps_its_jelly(string open, int covered, int cleared)
    {
        var board = ElementBoard.Read($"41:2 20:3 46:13 2:0 {open}");

        board.Elements.Get<JamElement>().InfectBlocks();

        Assert.Equal(new[] { 41, 20, 46, 2, covered }, board.Cells.Select(static cell => (int)cell._BlockType));
        Assert.Equal([cleared], board.CodesAfterHits("0 4", 1));
    }
}
