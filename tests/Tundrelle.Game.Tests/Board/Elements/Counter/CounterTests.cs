using Tundrelle.Game.Board.Elements.BigCounter;
using Tundrelle.Game.Board.Elements.Counter;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class CounterTests
{
    private const int Across = 1;
    private const int Upright = 2;

    [Fact]
    public void Counters_take_the_numbers_of_their_list_and_count_unless_they_are_covered()
    {
        var board = ElementBoard.Read("46:116 2 41:118\n46:142 5 46:121\n3 2 1", static level => level with
        {
            Counters = new() { CounterObjects = [3, 7], BigCounterObjects = [9] },
        });

        board.PassMove();

        Assert.Equal([(1, 2), (3, 7), (4, 8), (6, 4)], board.All<CounterPiece>().Select(static counter => (counter.Candy.Color, counter.Count)));
    }

    [Fact]
    public void A_counter_bursts_at_0_into_the_first_hazard_when_the_draw_finds_none()
    {
        var board = CoverBoard.Around("43:121", static level => level with
        {
            Counters = new() { CounterObjects = [1] },
            Prizes = new() { NegativeBug = [new(33, 0), new(6, 0)] },
        });

        board.PassMove();

        Assert.Equal((57, 500), ((int)board.At("2 2")._BlockType, board.Counters.levelScore));
        Assert.False(board.Has<CounterPiece>() || board.Work.isTimerHeld);
        board.AssertLayersAddUp();
    }

    [Fact]
    public void A_burst_in_a_won_level_leaves_nothing()
    {
        var board = CoverBoard.Around("46:144", static level => level with { Counters = new() { BigCounterObjects = [1] } });
        board.Outcome.gameComplete = true;

        board.PassMove();

        Assert.False(board.Has<CounterPiece>());
        Assert.Equal(0, board.Counters.stoneCounter);
    }

    [Fact]
    public void A_counter_from_the_top_keeps_its_number_in_the_move_that_brings_it()
    {
        var board = ElementBoard.Read("2 3 4 5\n3 4 1 2\n1 1 5 3", static level => level with { TopEntries = [new(70, 1, [1]) { Counters = [4] }] });
        board.Top.PushFront(70);

        board.Swap("1 2", "2 2");
        board.Rest();
        var counter = Assert.Single(board.All<CounterPiece>());
        Assert.Equal((7, 4), (counter.Candy.Color, counter.Count));

        board.PassMove();
        Assert.Equal(3, counter.Count);
    }

    [Fact]
    public void Matched_counters_faint_together_and_then_pay()
    {
        var board = ElementBoard.Read("46:116 1 46:116\n2 3 4");

        board.addToMatchedBlock(board._BlockList[0], checkForAdjacent: true);
        board.Start(board.UpdateMatchBlocks());
        board.World.Run(0.8f);
        Assert.Equal((2, true), (board.All<CounterPiece>().Count, board.Work.isTimerHeld));
        board.World.Run(0.2f);

        Assert.Equal((false, 2 * 2500 + 3 * 25), (board.Has<CounterPiece>() || board.Work.isTimerHeld, board.Counters.levelScore));
    }

    [Fact]
    public void A_stripe_passes_a_counter_by()
    {
        var board = ElementBoard.Read("46:55 2 46:118 4\n2 3 4 5");

        board.Start(board.DestroyThisCandy(board.At("0 0")));
        board.World.Run(2);

        Assert.True(board.At("0 2")._Candy?.Piece is CounterPiece);
        Assert.Null(board.At("0 3")._Candy);
    }

    [Theory]
    [InlineData(Across, "1 46:144 3", "xxx")]
    [InlineData(Across, "46:116 46:144 3", ".xx")]
    [InlineData(Across, "41:1 46:144 #", ".x.")]
    [InlineData(Across, "46:144 3 46:144", "xxx")]
    [InlineData(Upright, "1 46:144 3", ".x./.x.")]
    public void A_big_counter_covers_its_cell_and_the_open_neighbours_in_one_direction(int direction, string row, string covered)
    {
        var board = Bursting($"{row}\n4 5 2", direction);

        string found = string.Join('/', board._BlockList.Select(static cells => string.Concat(cells.Select(static cell => cell.Cover is MegaBlastCover ? 'x' : '.'))));
        Assert.Equal(covered, found.Replace("/...", ""));
        Assert.Equal(2 * covered.Count('x'), board.Counters.stoneCounter);
    }

    [Theory]
    [InlineData("0 0", new[] { 14, 42 }, 2000)]
    [InlineData("0 1", new[] { 32, 45 }, 0)]
    public void Chocolate_breaks_as_a_walnut_and_gives_the_jelly_back(string cell, int[] after, int score)
    {
        var board = Bursting("42:1 43:144 3\n4 5 2", Across);
        board.Counters.levelScore = 0;

        Assert.Equal(after, board.CodesAfterHits(cell, 2));
        Assert.Equal(score, board.Counters.levelScore);
    }

    private static GamePlay Bursting(string drawing, int direction)
    {
        var board = ElementBoard.Read(drawing, level => level with
        {
            Counters = new() { BigCounterObjects = [1, 1] },
            Prizes = new() { MegaBlastDirections = [new(direction, 100)] },
        });
        board.Start(board.Elements.Get<CounterElement>().CountDown());
        board.World.Run(1);
        return board;
    }
}
