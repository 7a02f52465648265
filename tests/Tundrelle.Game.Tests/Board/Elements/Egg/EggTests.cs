using Tundrelle.Game.Board.Elements.Egg;

namespace Tundrelle.Game.Tests.Board.Elements;

public class EggTests
{
    [Theory]
    [InlineData(53, 1, 275, 28, CandyLook.BugP)]
    [InlineData(54, 2, 50, 29, CandyLook.BugN)]
    public void An_egg_hatches_a_bug_of_its_kind_that_no_hit_removes(int id, int hits, int score, int order, CandyLook look)
    {
        var board = ElementBoard.Read($"1 46:{id} 2", isSeen: true);

        Assert.Equal(score, Enumerable.Range(0, hits).Sum(_ => board.Deal(Strike.Cascade)));
        Assert.Equal(1, board.Counters.Reached(order));

        board.Deal(Strike.Blast);
        board.Deal(Strike.Hammer);
        board.PassMove();
        Assert.Equal(look, Assert.Single(board.All<BugPiece>()).Candy.Look);
        Assert.Equal(1, board.Counters.Reached(order));
    }

    [Fact]
    public void An_egg_falls_and_a_bug_does_not()
    {
        var board = ElementBoard.Read("46:54 # 46:52\n. # .");

        board.LetFall();

        Assert.IsType<EggPiece>(board.At("1 0")._Candy!.Piece);
        Assert.IsType<BugPiece>(board.At("0 2")._Candy!.Piece);
    }
}
