using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public class ForcedEntryTests
{
    [Theory]
    [InlineData(23, 26, "1", CandyKind.OpenCloseCage)]
    [InlineData(25, 39, "1", CandyKind.Fridge)]
    [InlineData(27, 98, "1", CandyKind.PowerBlast)]
    [InlineData(23, 26, "46:162", CandyKind.Plain)]
    [InlineData(25, 39, "46:109", CandyKind.Plain)]
    [InlineData(27, 98, "46:166", CandyKind.Plain)]
    [InlineData(21, 26, "1", CandyKind.Plain)]
    public void An_ordered_piece_enters_unscheduled_while_the_board_has_none(int order, int kind, string other, CandyKind entering)
    {
        var board = ElementBoard.Read($". {other}", level => level.Ordering(new LevelOrder(order, 3)) with
        {
            TopEntries = [new TopEntry(kind, 3, [50]) { Counters = [1] }],
        });

        board.LetFall();

        Assert.Equal(entering, board.At("0 0")._Candy!.Kind);
    }
}
