using Tundrelle.Game.Board.Elements.Tray;
using Tundrelle.Game.Board.Elements.WaterDrop;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class TrayTests
{
    [Theory]
    [InlineData(new[] { 1, 2 }, 9, 1, new int[0])]
    [InlineData(new[] { 1, 1, 2, 1 }, 9, 1, new[] { 1, 1 })]
    [InlineData(new[] { 2, 2 }, 10, 1, new[] { 1 })]
    [InlineData(new[] { 1, 1 }, 12, 0, new[] { 1, 1 })]
    [InlineData(new[] { 3, 3, 3 }, 3, 3, new int[0])]
    public void Water_that_makes_no_whole_compartment_stays_on_the_board(int[] units, int needed, int filled, int[] staying)
    {
        var board = CollectorBoard.Roofed("48:0" + string.Concat(units.Select(static _ => " 46:108")));
        string[] cells = [.. units.Select(static (_, i) => $"1 {i + 1}")];
        foreach (var (cell, amount) in cells.Zip(units))
            board.At(cell)._Candy!.Count = amount - 1;
        board.Match(cells);

        var tray = board.At("1 0").Find<TrayCover>()!;
        Assert.Equal((needed, filled), (tray.Needed, tray.Filled));
        Assert.Equal(staying, board.All<WaterDropPiece>().Select(static drop => drop.Amount));
        Assert.Equal(3000 * filled + 25 * (units.Length - staying.Length), board.Counters.levelScore);
    }

    [Fact]
    public void The_fullest_tray_freezes_and_frees_its_cell_and_the_next_gets_the_rest()
    {
        var board = CollectorBoard.Roofed("46:108 46:108 1:0 2\n1 2 48:0 48:0");
        for (int i = 0; i < 3; i++)
            board.Await(board.Elements.Get<TrayElement>().FillByPower(board.At("2 3")));
        Assert.Equal(3 * (4000 + 3000), board.Counters.levelScore);

        board.At("1 0")._Candy!.Count = board.At("1 1")._Candy!.Count = 2;
        board.PlayMatch("1 0", "1 1");
        Assert.Equal(9, Assert.Single(board.Elements.Get<TrayElement>().flowerContainer).Needed);
        Assert.True(board.At("2 3") is { Cover: null, _Candy.Color: 2 });
        Assert.Equal((1, 3 * 7000 + 2 * 3000 + 5000 + 50), (board.Goals.Left(Objective.Flower), board.Counters.levelScore));
    }

    [Fact]
    public void The_last_tray_wins_the_level_whatever_count_its_file_names()
    {
        var board = CollectorBoard.Roofed("46:108 46:108 1 46:108 48:0",
            static level => level with { Objectives = new() { Set = new HashSet<Objective> { Objective.Flower }, Flowers = 4 } });
        board.At("1 0")._Candy!.Count = 9;
        board.Swap("1 3", "1 2");
        board.Rest();
        Assert.True(board.Outcome.gameComplete);
    }

    [Fact]
    public void A_stripe_harms_neither_drop_nor_tray()
    {
        var board = CollectorBoard.Roofed("46:13 46:108 48:0");
        board.PlayMatch("1 0");
        Assert.True(board.Has<WaterDropPiece>());
        Assert.True(board.At("1 2") is { _BlockType.Value: 48, Cover: TrayCover { Needed: 12 } });
    }
}
