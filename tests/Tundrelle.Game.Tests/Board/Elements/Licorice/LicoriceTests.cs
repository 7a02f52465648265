using Tundrelle.Game.Board.Elements.Licorice;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public class LicoriceTests
{
    [Theory]
    [InlineData(Strike.Cascade)]
    [InlineData(Strike.Blast)]
    [InlineData(Strike.Hammer)]
    public void Each_hit_takes_one_layer_and_only_the_last_counts(Strike strike)
    {
        var board = Strikes.Ordered("1 46:131 2", 21);

        Assert.Equal(550, board.Deal(strike));
        Assert.False(Assert.Single(board.All<LicoricePiece>()).HasShell);
        Assert.Equal(0, board.Counters.Reached(21));

        Assert.Equal(300, board.Deal(strike));
        Assert.Null(board.At("0 1")._Candy);
        Assert.Equal(1, board.Counters.Reached(21));
    }

    [Fact]
    public void A_stick_protects_it()
    {
        var board = ElementBoard.Read("1 46:9 2");
        board.PutStick("0 0", "0 1");

        Assert.Equal(0, board.Deal(Strike.Swipe));
        Assert.True(board.Has<LicoricePiece>());
    }

    [Fact]
    public void Ordered_licorice_breaks_before_the_columns_fall()
    {
        var board = Strikes.Ordered("3 46:9 4 5\n1 1 2 1", 21);

        board.Swap("1 3", "1 2");

        Assert.True(board.World.RunUntil(() => board.At("0 1")._Candy?.Piece is null, 5));
        Assert.False(board.Has<LicoricePiece>());
    }

    [Theory]
    [InlineData(1, 1, false)]
    [InlineData(2, 3, false)]
    [InlineData(8, 3, true)]
    [InlineData(78, 1, true)]
    [InlineData(63, 0, false)]
    public void It_enters_from_the_top_as_its_kind_says(int kind, int expected, bool hasShell)
    {
        var board = ElementBoard.Read("1 # 2 # 3 # 4 # 5", level => level with { TopEntries = [new TopEntry(kind, 9, [1]) { Counters = [3] }] });
        board.PassMove();
        board.setVarBeforeMove();
        board.GetAllBlocks().ForEach(cell => board.Remove(cell, cell._Candy!));

        board.LetFall();

        Assert.Equal(Enumerable.Repeat(hasShell, expected), board.All<LicoricePiece>().Select(static piece => piece.HasShell));
    }
}
