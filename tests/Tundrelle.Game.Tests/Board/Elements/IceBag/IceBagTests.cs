using System.Numerics;
using Tundrelle.Game.Board.Elements.IceBag;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class IceBagTests
{
    private static readonly LevelOrder s_oneBag = new(IceBagElement.Order.OrderKind, 1);

    [Theory]
    [InlineData(2, 2, 300)]
    [InlineData(4, 0, 0)]
    public void Each_unit_scores_on_arrival_except_those_that_fill_the_bag(int badge, int shown, int score)
    {
        var board = CollectorBoard.Roofed("3 46:102");
        board.At("1 0")._Candy!.Count = badge;
        board.Match("1 0");
        Assert.Equal((shown, 5), (Bag(board).Needed, Bag(board).Shown));

        board.World.Run(1);
        Assert.Equal((shown, score + 25), (Bag(board).Shown, board.Counters.levelScore));
    }

    [Fact]
    public void A_full_bag_sinks_one_cell_and_takes_its_counts_in_turn_and_then_any_of_them()
    {
        var board = CollectorBoard.Roofed("46:106\n1\n2\n4\n5", static level => level with { Diamonds = new() { OnBoard = [[0, 3, 0, 1, 2]] } });
        foreach (var (row, count) in new[] { (1, 3), (2, 1), (3, 2) })
        {
            Assert.Equal((row, count), (Bag(board).Cell!._RowID, Bag(board).Needed));
            Fill(board);
        }
        Assert.InRange(Bag(board).Needed, 1, 3);
        Assert.Equal([1, 2, 4, 7, 5], board.GetAllBlocks().Select(static cell => cell._Candy!.Color));
    }

    [Theory]
    [InlineData("#", 3)]
    [InlineData("46:167", 1)]
    [InlineData("41:2", 1)]
    [InlineData("32:0", 1)]
    public void A_bag_crosses_a_gap_and_waits_over_an_obstacle(string below, int row)
    {
        var board = CollectorBoard.Roofed($"46:106\n{below}\n4");
        Fill(board);
        Assert.Equal((row, row == 1), (Bag(board).Cell!._RowID, Bag(board).IsWaiting));
    }

    [Fact]
    public void A_bag_over_a_stick_sinks_once_the_stick_is_broken()
    {
        var board = CollectorBoard.Roofed("46:106\n4");
        var stick = board.PutStick("1 0", "2 0", hits: 9);
        Fill(board);
        Assert.Equal((1, false), (Bag(board).Cell!._RowID, board.Pending.IsBusy));

        board.Rules.groupOfStick.Remove(stick);
        board.World.Run(2);
        Assert.Equal((2, true), (Bag(board).Cell!._RowID, InputController.canInput));
    }

    [Fact]
    public void A_bag_on_a_teleport_passes_through_it_and_meets_no_machine_there()
    {
        var board = CollectorBoard.Roofed("46:106 #\n# 4",
            static level => level with { Teleports = [new(1, 0), new(2, 1)], Diamonds = new() { Exits = [0] } });
        Fill(board);
        Assert.Equal(board.At("2 1"), Bag(board).Cell);
        Assert.Equal(4, board.At("1 0")._Candy!.Color);
    }

    [Fact]
    public void A_bag_that_leaves_on_the_last_move_wins_and_its_cell_keeps_its_jelly()
    {
        var board = CollectorBoard.Roofed("3 1 42:102", static level => level.Ordering(s_oneBag) with { Diamonds = new() { OnBoard = [[1]], Exits = [2] } });
        board.SetMoves(1);
        board.PlayMatch("1 0");

        Assert.Equal((true, false), (board.Outcome.gameComplete, board.Outcome.gameOver));
        Assert.False(board.Has<IceBagPiece>());
        Assert.Equal((2, 2), (board.At("1 2").JellyLayers, board.Counters.jellyCounter));
    }

    [Fact]
    public void The_hint_waits_six_seconds_when_a_move_ends_while_a_parcel_flies()
    {
        var board = CollectorBoard.Roofed("46:106 1 1 2 1", static level => level.Ordering(new LevelOrder(IceBagElement.Order.OrderKind, 2)) with
        {
            Diamonds = new() { OnBoard = [[1]], Exits = [0] },
        }, isSeen: true);
        board.Object.Add<MatchIndicator>();
        Fill(board);

        Assert.False(IsHinted(board, 5.9));
        Assert.True(IsHinted(board, 2));
    }

    [Fact]
    public void After_a_bag_has_sunk_the_hint_comes_half_a_second_later()
    {
        var board = CollectorBoard.Roofed("46:106 1 1 2 1\n4 5 3 4 5", static level => level with { Diamonds = new() { OnBoard = [[1, 9]] } }, isSeen: true);
        board.Object.Add<MatchIndicator>();
        Fill(board);
        Assert.False(IsHinted(board, 3.4));
        Assert.True(IsHinted(board, 0.2));
    }

    [Fact]
    public void A_bag_filled_by_the_cascade_of_another_sinks_before_the_gate_opens()
    {
        var board = CollectorBoard.Roofed("""
            46:106 2 2 46:101
            2 1 4 5
            """, static level => level with { Diamonds = new() { OnBoard = [[1], [3]] } });
        Fill(board);
        Assert.All(board.All<IceBagPiece>(), static bag => Assert.Equal(2, bag.Cell!._RowID));
    }

    [Fact]
    public void The_hammer_counts_a_bag_down_once_and_candies_of_its_colour_gather_badges()
    {
        var board = CollectorBoard.Roofed("46:102 3 1 2");
        board.addToMatchedBlock([board.At("1 0")], checkForAdjacent: false, isFromHammer: true);
        board.DowngradeBlockEnergy(board.At("1 0"), checkForAdjacent: false, fromSwap: false, isFromHammer: true);
        board.Await(board.UpdateMatchBlocks());
        board.AddCountInAdjacents([board.At("1 2")], isFromSwiped: false);
        Assert.Equal((4, 1, 0), (Bag(board).Shown, board.At("1 1")._Candy!.Count, board.At("1 3")._Candy!.Count));
    }

    [Theory]
    [InlineData("0 0", false)]
    [InlineData("0 1", true)]
    public void An_ordered_bag_enters_out_of_turn_in_a_column_with_an_exit(string cell, bool enters)
    {
        var board = ElementBoard.Read("1 2", static level => level.Ordering(s_oneBag) with
        {
            Diamonds = new() { Exits = [1] },
            TopEntries = [new(56, 1, [30]) { Diamonds = [[2, 4]] }],
        });
        board.PlayMatch(cell);
        Assert.Equal(enters ? [2] : [], board.Needs());
    }

    private static IceBagPiece Bag(GamePlay board) => board.All<IceBagPiece>()[0];

    private static bool IsHinted(GamePlay board, double within)
        => board.World.RunUntil(() => board.Cells.Any(static cell => cell._Candy is { } candy && candy.Sprite.Stretch != Vector2.One), within);

    /// <summary>A move that fills the first bag.</summary>
    private static void Fill(GamePlay board)
    {
        var bag = Bag(board);
        while (!bag.IsFull)
            bag.Touch(bag.Cell!, new() { IsHammer = true });
        board.PassMove();
    }
}
