using Tundrelle.Game.Board.Elements.BigBomb;
using Tundrelle.Game.Board.Elements.Cone;
using Tundrelle.Game.Board.Elements.IceCake;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Tests.Board.Elements.ElementBoard;
using static Tundrelle.Game.Tests.Board.Elements.LargeBoard;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class LargeObjectTests
{
    private const int Cakes = 33;
    private const int Bombs = 26;

    [Fact]
    public void Each_unit_goes_to_the_cake_that_needs_the_fewest_and_there_to_the_part_that_began_highest()
    {
        var board = With(new()
        {
            Rings = [RingAt(2, 0, 1, (1, 3), (1, 5), (2, 1)), RingAt(2, 3, 1, (1, 1), (2, 1))],
            BigBombs = [RingAt(5, 5, 1, (1, 9))],
        });
        board.At("0 0")._Candy!.Count = 4;
        board.RemoveCandy("0 0");

        var cakes = board.Elements.Get<IceCakeElement>().Standing;
        Assert.Equal([[3, 1, 1], [0, 1]], cakes.Select(static cake => cake.Counts));
        Assert.Equal([4], board.Elements.Get<BigBombElement>().Standing[0].Counts);
        board.World.Run(2);
        Assert.Equal(25 + 10 * 10, board.Counters.levelScore);
    }

    [Fact]
    public void Only_the_colours_that_an_ordered_cake_still_needs_gather_badges()
    {
        var board = With(new() { Rings = [RingAt(2, 0, 1, (1, 1), (2, 2))], BigBombs = [RingAt(5, 5, 1, (3, 9))] });
        board.RemoveCandy("0 0");
        Assert.Equal([2], Enumerable.Range(1, Candy.Colors).Where(board.Elements.Wants));
    }

    [Fact]
    public void A_failed_attempt_records_the_open_parts_of_the_ordered_rings_by_size()
    {
        var board = With(new()
        {
            Rings = [RingAt(0, 0, 1, (1, 3), (2, 0)), RingAt(0, 3, 2, (1, 1), (2, 1)), RingAt(2, 0, 1, (1, 1), (2, 4), (3, 1)), RingAt(5, 0, 1, (1, 0))],
            BigBombs = [RingAt(5, 5, 1, (1, 9))],
        });
        Assert.Equal("Big_1_2, Small_2_4", board.Elements.Get<IceCakeElement>().DescribeRemains(LevelGoal.Order(33)));
        Assert.Null(board.Elements.Get<BigBombElement>().DescribeRemains(LevelGoal.Order(33)));
    }

    [Fact]
    public void Only_the_hammer_hurts_a_cake_and_it_takes_one_off_the_first_open_part()
    {
        var board = With(new() { Rings = [RingAt(2, 2, 2, (1, 0), (7, 2), (6, 4))] });
        board.HitCells("2 2", "3 3");
        board.DowngradeBlockEnergy(board.At("4 4"), checkForAdjacent: false, fromSwap: false, isFromHammer: true);
        Assert.Equal([0, 1, 4], board.Elements.Get<IceCakeElement>().Standing[0].Counts);
        Assert.Equal(9, board.Cells.Count(static cell => cell._BlockType == CellCode.Stone));
        Assert.Equal((0, 0), (board.Counters.stoneCounter, board.Counters.levelScore));
    }

    [Theory]
    [InlineData(1, 2500, false)]
    [InlineData(2, 5000, true)]
    public void A_full_cake_pays_by_its_size_and_its_cells_are_filled(int shape, int bonus, bool isSeen)
    {
        var board = With(new() { Rings = [RingAt(2, 2, shape, (1, 1))] }, isSeen);
        board.RemoveCandy("0 0");
        board.Start(board.Elements.Get<IceCakeElement>().Release());
        board.World.Run(7);
        Assert.Equal((1, 25 + 10 + bonus), (board.Counters.Reached(Cakes), board.Counters.levelScore));

        board.PlayOut();
        Assert.All(board.Cells, static cell => Assert.NotNull(cell._Candy));
    }

    [Fact]
    public void The_last_cake_wins_on_the_last_move()
    {
        var board = Read(static level => level.Ordering(new LevelOrder(Cakes, 1)) with { Objects = new() { Rings = [RingAt(2, 2, 1, (1, 1))] } });
        board.Counters.moveCount = 1;
        board.RemoveCandy("0 0");
        board.PlayOut();
        Assert.Equal((true, false, ""), (board.Outcome.gameComplete, board.Outcome.gameOver, board.CoveredCells()));
    }

    [Theory]
    [InlineData(1, 3, 2500)]
    [InlineData(2, 5, 5000)]
    public void A_full_big_bomb_makes_specials_of_the_levels_list(int shape, int specials, int bonus)
    {
        var board = Read(level => level with
        {
            Objects = new() { BigBombs = [RingAt(2, 2, shape, (1, 1))] },
            Prizes = new() { BigBomb = [new(1, 0), new(3, 100)] },
        }, isSeen: true);
        board.RemoveCandy("0 0");
        board.Start(board.Elements.Get<BigBombElement>().Release());
        board.World.Run(3);
        Assert.Equal(specials, board.Cells.Count(static cell => cell._Candy?.Kind == CandyKind.Wrapped));
        Assert.Equal((1, 25 + 20 + bonus + 300 * specials), (board.Counters.Reached(Bombs), board.Counters.levelScore));
        Assert.Equal(0, board.World.Log.ErrorCount);
    }

    [Fact]
    public void A_cake_of_an_unknown_shape_is_refused()
        => Assert.Contains("RingSizeRow", Assert.Throws<LevelDocumentException>(
            static () => new IceCakeElement().Check(LevelDocument.OfSide(5) with { Objects = new() { Rings = [RingAt(0, 0, 3, (1, 1))] } }, "level")).Message);

    [Theory]
    [InlineData(4, "22 23 32 33")]
    [InlineData(7, "22 23 24 32 33 34 42 43 44")]
    public void Candies_fall_past_a_cone_and_nothing_hurts_it(int shape, string cells)
    {
        var board = With(new() { Cones = [new(Shaped(2, 2, shape), ObjectSize.Shape(9))] }, isSeen: true);
        var above = board.At("1 2")._Candy;
        board.DowngradeBlockEnergy(board.At("2 2"), checkForAdjacent: false, fromSwap: false, isFromHammer: true);
        board.RemoveCandy("6 2");
        board.UpdateThisColumn(2);
        Assert.Equal(cells, board.CoveredCells());
        Assert.True(board.GetBlockFromCandy(above!)!._RowID > 3);

        board.Elements.Get<ConeElement>().Standing[0]._IsCompleted = true;
        board.PlayOut();
        Assert.All(board.Cells, static cell => Assert.NotNull(cell._Candy));
    }

    [Fact]
    public void A_cell_that_is_claimed_twice_goes_to_the_worm_and_else_to_the_cake()
    {
        var board = With(new() { Worms = [Shaped(2, 1, 4)], Rings = [RingAt(2, 2, 1, (1, 1))], Cones = [new(Shaped(3, 3, 1), ObjectSize.Shape(1))] });
        board.RemoveCandy("0 0");
        board.Start(board.Elements.Get<IceCakeElement>().Release());
        Assert.Equal(("34 43 44", 2), (board.CoveredCells(), board.At("2 2").JellyLayers));
    }

    private static GamePlay With(BoardObjects objects, bool isSeen = false) => Read(level => level.Ordering(new LevelOrder(Cakes, 9)) with { Objects = objects }, isSeen);
}
