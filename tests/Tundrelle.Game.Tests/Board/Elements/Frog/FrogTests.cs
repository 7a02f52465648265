using Tundrelle.Game.Board.Elements.CandyBag;
using Tundrelle.Game.Board.Elements.Frog;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class FrogTests
{
    [Theory]
    [InlineData("2 F 3\n4 5 6", FrogDirection.Down, "1 1", FrogDirection.Down)]
    [InlineData("2 3 4\n5 F 6", FrogDirection.Left, "1 0", FrogDirection.Left)]
    [InlineData("2 3 4\n5 F 6", FrogDirection.Up, "0 1", FrogDirection.Up)]
    [InlineData("2 # 4\n5 F 6", FrogDirection.UpRight, "0 2", FrogDirection.UpRight)]
    [InlineData("46:49 F 3\n# 5 #", FrogDirection.Up, "0 2", FrogDirection.Right)]
    [InlineData("46:49 F 41:3\n# 5 #", FrogDirection.Up, "0 1", FrogDirection.Up)]
    public void It_jumps_on_or_turns_but_never_back(string drawing, FrogDirection before, string place, FrogDirection after)
    {
        var board = Read(drawing, before);
        board.PassMove();
        Assert.Equal((place, after), (board.Places<FrogPiece>(), board.All<FrogPiece>()[0].Direction));
        board.Finish();
    }

    [Fact]
    public void Jumping_up_it_pulls_down_what_stands_above_its_target()
    {
        var board = Read("46:49\n3\nF", FrogDirection.Up);
        board.PassMove();
        Assert.Equal(("1 0", CandyKind.Ingredient), (board.Places<FrogPiece>(), board.At("2 0")._Candy!.Kind));
    }

    [Theory]
    [InlineData(0, "0 0")]
    [InlineData(2, "0 2")]
    [InlineData(3, "0 1")]
    public void It_jumps_in_the_moves_of_its_interval(int interval, string place)
    {
        var board = Read("F 2 3 4 5", FrogDirection.Right, interval);
        for (int move = 0; move < 4; move++)
            board.PassMove();
        Assert.Equal(place, board.Places<FrogPiece>());
    }

    [Fact]
    public void A_crushed_bag_counts_for_nothing_and_the_order_gets_a_new_one()
    {
        var board = Read("F 46:124\n# 41:2", FrogDirection.Right, change: static level => level.Ordering(new LevelOrder(45, 1)) with { TopEntries = [new(76, 1, [50])] });
        board.PassMove();
        Assert.Equal((false, 1, true), (board.Has<CandyBagPiece>(), board.Goals.Left(CandyBagElement.Order), board.Top.IsQueued(76)));
    }

    private static GamePlay Read(string drawing, FrogDirection direction, int interval = 1, Func<LevelDocument, LevelDocument>? change = null)
    {
        var board = ElementBoard.Read(drawing.Replace("F", "46:12"), level => (change?.Invoke(level) ?? level) with { Counters = new() { Rock = interval } });
        board.All<FrogPiece>()[0].Direction = direction;
        return board;
    }
}
