using Tundrelle.Game.Board.Elements.FixedPiece;

namespace Tundrelle.Game.Tests.Board.Elements;

public class FixedPieceTests
{
    [Theory]
    [InlineData(Strike.Swipe, false)]
    [InlineData(Strike.Cascade, true)]
    [InlineData(Strike.Blast, true)]
    public void Only_a_swap_beside_it_removes_it_and_its_jelly_stays(Strike strike, bool stays)
    {
        var board = ElementBoard.Read("1 42:2 3");
        board.Elements.Get<FixedPieceElement>().Generate(board.At("0 1")._Candy!);

        board.Deal(strike);

        Assert.Equal(stays, board.At("0 1")._Candy is not null);
        Assert.Equal((2, 2), (board.At("0 1").JellyLayers, board.Counters.jellyCounter));
    }
}
