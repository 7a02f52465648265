using Tundrelle.Game.Board.Elements.Filler;
using Tundrelle.Game.Board.Elements.IceCream;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class IceCreamTests
{
    [Fact]
    public void Each_interval_that_is_due_makes_one_ice_cream_while_plain_candies_are_left()
    {
        var board = ElementBoard.Read("2 46:115 3 46:115 4", static level => level with
        {
            Counters = new() { IceCreamFillers = [2, 3] },
            Colors = level.Colors with { IceCreams = [new(7, 100)] },
        });
        int[] made = [.. Enumerable.Range(0, 6).Select(_ =>
        {
            board.PassMove();
            return board.All<IceCreamPiece>().Count;
        })];
        Assert.Equal([0, 1, 2, 3, 3, 3], made);
        Assert.All(board.All<IceCreamPiece>(), static iceCream => Assert.Equal(7, iceCream.Candy.Color));
        Assert.Equal(3 * 500, board.Counters.levelScore);
    }

    [Fact]
    public void In_level_381_only_the_first_ice_cream_has_a_fixed_cell_and_colour()
    {
        var board = ElementBoard.Read("46:115 3 4\n4 5 6\n6 3 4\n4 5 6\n6 3 4\n4 5 6", static level => level with
        {
            Counters = new() { IceCreamFillers = [1] },
            Colors = level.Colors with { IceCreams = [new(7, 100)] },
        });
        UserProfile.CurrentLevel = 381;
        board.PassMove();
        Assert.Equal(("5 2", 2), (board.Places<IceCreamPiece>(), board.At("5 2")._Candy!.Color));

        board.Undress(board.At("5 2")._Candy!);
        board.PassMove();
        Assert.Equal(7, Assert.Single(board.All<IceCreamPiece>()).Candy.Color);
    }

    [Fact]
    public void Candies_fall_past_machines_and_ice_creams()
    {
        var board = ElementBoard.Read("2\n46:115\n3\n.");
        board.Elements.Get<IceCreamElement>().GenerateIceCream(board.At("2 0")._Candy!, 7);
        board.LetFall();
        Assert.Equal(("1 0", "2 0", 2), (board.Places<FillerPiece>(), board.Places<IceCreamPiece>(), board.At("3 0")._Candy!.Color));
    }

    [Theory]
    [InlineData(43, 5025)]
    [InlineData(17, 25)]
    public void An_ice_cream_pays_on_arrival_at_its_order(int order, int score)
    {
        var board = ElementBoard.Read("2 3", level => level.Ordering(new LevelOrder(order, 2)));
        board.Elements.Get<IceCreamElement>().GenerateIceCream(board.At("0 0")._Candy!, 7);
        board.Smash("0 0");
        Assert.Equal((score, 1), (board.Counters.levelScore, board.Counters.Reached(43)));
    }

    [Theory]
    [InlineData(27, 1)]
    [InlineData(33, 7)]
    [InlineData(45, 1)]
    [InlineData(51, 7)]
    public void Its_number_from_the_top_gives_its_colour(int kind, int color)
    {
        var board = ElementBoard.Read(".\n2", level => level with { TopEntries = [new(kind, 1, [1]) { Counters = [1] }] });
        board.Top.PushFront(kind);
        board.LetFall();
        Assert.Equal(color, Assert.Single(board.All<IceCreamPiece>()).Candy.Color);
    }
}
