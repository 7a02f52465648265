using Tundrelle.Game.Board.Elements.CandyBag;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class CandyBagTests
{
    [Theory]
    [InlineData("2 B 3\n4 5 6", "", "1 1")]
    [InlineData("2 B 3\n4 41:5 41:6", "", "1 0")]
    [InlineData("2 B 3\n# 46:115 6", "", "1 2")]
    [InlineData("2 B 3\n# 5 6", "0 1-1 1", "1 2")]
    [InlineData("2 B 3\n# 41:5 6", "0 1-0 2", "0 1")]
    [InlineData("2 B 3\n# 41:5 6", "0 2-1 2", "0 1")]
    public void A_bag_sinks_straight_down_or_else_diagonally_where_no_stick_is_in_the_way(string drawing, string stick, string place)
    {
        var board = Read(drawing);
        if (stick.Split('-') is [var first, var second])
            board.PutStick(first, second);
        board.PassMove();
        Assert.Equal(place, board.Places<CandyBagPiece>());
    }

    [Fact]
    public void On_a_teleport_it_goes_through_instead_of_leaving()
    {
        var board = Read("2 3\nB 4", static level => level with { Teleports = [new(1, 0), new(0, 1)] });
        board.PassMove();
        Assert.Equal("0 1", board.Places<CandyBagPiece>());
    }

    [Fact]
    public void It_leaves_at_the_bottom_comes_back_on_a_top_cell_with_its_health_and_rests_for_a_turn()
    {
        var board = Read("2 3\n4 5\nB 6");
        board.Smash("2 0");
        board.PassMove();
        Assert.False(board.Has<CandyBagPiece>());

        board.Smash("1 1");
        var bag = Assert.Single(board.All<CandyBagPiece>());
        Assert.Equal((1, 2), (bag.Candy.Color, bag.Health));
        board.PassMove();
        Assert.Equal("0 1", board.Places<CandyBagPiece>());
        board.PassMove();
        Assert.Equal("1 1", board.Places<CandyBagPiece>());
    }

    [Fact]
    public void It_enters_at_the_head_of_a_way_through_teleports_and_not_at_the_head_of_the_column_beyond()
    {
        var board = Read(". .\n. .", static level => level with { Teleports = [new(1, 0), new(0, 1)], TopEntries = [new(76, 1, [50])] });
        board.Top.PushFront(76);
        board.LetFall();
        Assert.Equal("0 0", board.Places<CandyBagPiece>());
    }

    [Fact]
    public void A_board_without_a_bag_gets_one_before_its_interval_is_due()
    {
        var board = Read("2 3\n4 5", static level => level with { TopEntries = [new(76, 1, [50])] });
        board.PassMove();
        board.Smash("1 0");
        Assert.Equal((6, 3), board.All<CandyBagPiece>().Select(static bag => (bag.Candy.Color, bag.Health)).Single());
    }

    [Theory]
    [InlineData("B 2 3", 2)]
    [InlineData("B 2 3 4 5 6", 3)]
    public void The_third_hit_bursts_it_into_up_to_three_specials_of_the_level(string drawing, int specials)
    {
        var board = Read(drawing, static level => level with { Prizes = new() { CandyBag = [new(3, 100)] } });
        board.Smash("0 0");
        board.Smash("0 0");
        Assert.Equal((2 * 525, 2), (board.Counters.levelScore, board.Goals.Left(CandyBagElement.Order)));

        board.Smash("0 0");
        Assert.Equal((false, 1), (board.Has<CandyBagPiece>(), board.Goals.Left(CandyBagElement.Order)));
        Assert.Equal(specials, board.Cells.Count(static cell => cell._Candy?.Kind == CandyKind.Wrapped));
    }

    private static GamePlay Read(string drawing, Func<LevelDocument, LevelDocument>? change = null)
        => ElementBoard.Read(drawing.Replace("B", "46:124"), level => (change?.Invoke(level) ?? level).Ordering(new LevelOrder(45, 2)));
}
