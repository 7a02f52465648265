using Tundrelle.Game.Board.Elements.Snow;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class SnowTests
{
    [Fact]
    public void A_cross_melts_by_one_layer_a_move_also_where_its_lines_meet()
    {
        var board = YetiBoard.Read([0], drawing: YetiBoard.Calm.Replace("5 1 2 3 4", "# 1 43:2 3 14:4"));
        var middle = board.CellAt(2, 2)!;
        board.Snow().FreezeRow(middle);
        board.Snow().FreezeColumn(middle);
        Assert.Equal("00400 00400 04444 00400 00400", board.SnowLayers());
        Assert.Equal((1, 1), (board.Cells.Sum(static cell => cell.JellyLayers), board.Cells.Sum(static cell => cell.StoneLayers)));

        for (int move = 0; move < 3; move++)
            board.PassMove();
        Assert.Equal("00100 00100 01111 00100 00100", board.SnowLayers());
        Assert.True(board.Snow().IsRowFrozen(middle) && board.Snow().IsColumnFrozen(middle));

        board.PassMove();
        Assert.Equal([0, 46, 43, 46, 14], board._BlockList[2].Select(static cell => (int)cell._BlockType));
        Assert.False(board.Snow().IsRowFrozen(middle) || board.Snow().IsColumnFrozen(middle));
    }

    [Fact]
    public void Matches_beside_snow_break_a_layer_a_step_and_spare_what_lies_under_it()
    {
        var board = YetiBoard.Read([0], drawing: "1 2\n14:3 4");
        var walnut = board.CellAt(1, 0)!;
        board.Snow().FreezeRow(walnut);
        foreach (string expected in (string[])["00 34", "00 24", "00 14", "00 04"])
        {
            board.ForgetHits();
            board.DowngradeBlockEnergy(board.CellAt(0, 0), checkForAdjacent: true);
            board.DowngradeBlockEnergy(walnut, checkForAdjacent: false);
            Assert.Equal(expected, board.SnowLayers());
        }
        Assert.Equal((14, 1), ((int)walnut._BlockType, board.Counters.stoneCounter));
    }

    [Fact]
    public void Candies_that_line_up_under_snow_match_when_it_has_melted()
    {
        var board = YetiBoard.Read([0], drawing: "1 2 3\n6 6 6");
        board.Snow().FreezeRow(board.CellAt(1, 0)!);
        for (int move = 0; move < 3; move++)
            board.PassMove();
        Assert.Equal(0, board.Counters.levelScore);
        board.PassMove();
        Assert.True(board.Counters.levelScore > 0);
    }

    [Fact]
    public void A_frozen_jar_takes_pretzels_only_after_the_thaw()
    {
        var board = CollectorBoard.Roofed("46:154 46:154 1 46:153", static level => level with { Counters = new() { Jars = [4] } });
        var jar = board.At("1 3");
        board.Snow().FreezeRing(jar, [jar]);
        board.Match("1 0");
        Assert.Equal([4], board.Needs());

        while (jar.Cover is { } snow)
            snow.Peel(default);
        board.Match("1 1");
        Assert.Equal([3], board.Needs());
    }

    [Fact]
    public void A_tray_under_snow_takes_water_and_leaves_with_the_snow_when_it_is_full()
    {
        var board = CollectorBoard.Roofed("46:108 1 48:0 48:0");
        var tray = board.At("1 2");
        board.Snow().FreezeRing(tray, [tray, board.At("1 3")]);
        board.At("1 0")._Candy!.Count = 11;
        board.PlayMatch("1 0");
        Assert.Null(tray.Cover);
        Assert.Equal(1, board.Goals.Left(Objective.Flower));
    }

    [Fact]
    public void The_sheet_has_borders_only_where_it_ends()
    {
        var board = YetiBoard.Read([0], drawing: "1 2 3\n4 5 6\n2 3 1", isSeen: true);
        var middle = board.CellAt(1, 1)!;
        board.Snow().FreezeRow(middle);
        Assert.Equal(["snow3LayerL", "snow2LayerH", "snow3LayerR"], Sheets());
        board.Snow().FreezeColumn(middle);
        Assert.Equal(["snow3LayerT", "snow3LayerL", "snow0Layer", "snow3LayerR", "snow3LayerB"], Sheets());
        while (middle.Cover is { } snow)
            snow.Peel(default);
        Assert.Equal(["snow", "snow", "snow", "snow"], Sheets());

        IEnumerable<string> Sheets()
            => board.Cells.Select(static cell => cell.Cover?.View?.Get<SnowView>()!.Sheet!.PictureName.Split('/')[^1]).OfType<string>();
    }
}
