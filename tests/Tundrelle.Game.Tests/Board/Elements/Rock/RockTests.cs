using Tundrelle.Game.Board.Elements.Rock;

namespace Tundrelle.Game.Tests.Board.Elements;

public class RockTests
{
    [Fact]
    public void A_rock_survives_all_hits_and_only_the_hammer_reaches_its_jelly()
    {
        var board = ElementBoard.Read("1 43:11 2");

        board.Deal(Strike.Swipe);
        board.Deal(Strike.Blast);
        Assert.Equal(1, board.Counters.jellyCounter);

        board.Deal(Strike.Hammer);
        Assert.Equal(0, board.Counters.jellyCounter);
        Assert.True(board.Has<RockPiece>());
    }

    [Fact]
    public void A_rock_falls()
    {
        var board = ElementBoard.Read("46:11\n.");

        board.LetFall();

        Assert.IsType<RockPiece>(board.At("1 0")._Candy!.Piece);
    }
}
