using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Board.Elements.Snow;

namespace Tundrelle.Game.Tests.Board.Areas;

/// <summary>Which cells an effect takes around row 2, column 2 of a board of five by five.</summary>
public class AreaTests
{
    private const string Full = """
        1 2 3 1 2
        3 1 2 3 1
        2 3 1 2 3
        1 2 3 1 2
        3 1 2 3 1
        """;

    private readonly GamePlay _board = BoardText.Build(new World(), Full);

    [Theory]
    [InlineData(LineDirection.Diagonals, "0 0, 0 4, 1 1, 1 3, 2 2, 3 1, 3 3, 4 0, 4 4")]
    [InlineData(LineDirection.Row, "2 0, 2 1, 2 2, 2 3, 2 4")]
    [InlineData(LineDirection.ThreeColumns, "0 1, 0 2, 0 3, 1 1, 1 2, 1 3, 2 1, 2 2, 2 3, 3 1, 3 2, 3 3, 4 1, 4 2, 4 3")]
    public void A_line_runs_to_the_edges(LineDirection direction, string cells)
        => Assert.Equal(cells, Cells(_board.GetEntireLineByBlock(_board.At("2 2"), direction)));

    [Fact]
    public void A_bar_ends_a_line_and_takes_one_hit_in_a_step()
    {
        var bar = _board.PutStick("2 3", "2 4", hits: 2);
        Assert.Equal("2 0, 2 1, 2 2, 2 3", Cells(_board.GetEntireLineByBlock(_board.At("2 2"), LineDirection.Row)));
        Assert.Equal(1, bar._BreakCount);
        Assert.Equal(500, _board.Counters.levelScore);

        _board.GetEntireLineByBlock(_board.At("2 1"), LineDirection.Row);
        Assert.Equal(1, bar._BreakCount);
        _board.Pass.downgradedSticks.Clear();
        _board.Pass.GetEntireLineBlockList.Clear();
        _board.GetEntireLineByBlock(_board.At("2 1"), LineDirection.Row);
        Assert.Empty(_board.Rules.groupOfStick);
        Assert.Equal(750, _board.Counters.levelScore);
    }

    [Fact]
    public void A_bar_lets_a_line_through_when_an_effect_has_passed_behind_it()
    {
        _board.PutStick("2 2", "2 3", hits: 2);
        _board.GetEntireLineByBlock(_board.At("0 3"), LineDirection.Column);
        Assert.Equal("2 0, 2 1, 2 2, 2 4", Cells(_board.GetEntireLineByBlock(_board.At("2 1"), LineDirection.Row)));
    }

    [Fact]
    public void A_frozen_cell_ends_a_line_at_the_bar_behind_it()
    {
        _board.At("1 2")._BlockType = CellCode.Frozen;
        var bar = _board.PutStick("1 2", "0 2", hits: 2);
        Assert.Equal("2 2, 3 2, 4 2", Cells(_board.GetEntireLineByBlock(_board.At("2 2"), LineDirection.Column)));
        Assert.Equal(1, bar._BreakCount);
    }

    [Theory]
    [InlineData(2, LineDirection.Row, "2 0, 2 1, 2 2")]
    [InlineData(1, LineDirection.Row, "2 0, 2 1, 2 2, 2 4")]
    [InlineData(1, LineDirection.ThreeColumns, "0 1, 0 2, 0 3, 1 1, 1 2, 1 3, 2 1, 2 2, 3 1, 3 2, 3 3, 4 1, 4 2, 4 3")]
    public void A_line_ends_at_snow_unless_it_breaks_the_last_layer(int layers, LineDirection direction, string cells)
    {
        _board.Lay(_board.At("2 3"), new SnowCover(layers), CellCode.Frozen);
        Assert.Equal(cells, Cells(_board.GetEntireLineByBlock(_board.At("2 2"), direction)));
    }

    [Theory]
    [InlineData(3, "1 2", "1 1, 1 3, 2 1, 2 2, 2 3, 3 1, 3 2, 3 3")]
    [InlineData(5, "2 3", "0 0, 0 1, 0 2, 0 3, 0 4, 1 0, 1 1, 1 2, 1 3, 1 4, 2 0, 2 1, 2 2, 3 0, 3 1, 3 2, 3 3, 3 4, 4 0, 4 1, 4 2, 4 3, 4 4")]
    public void A_square_goes_round_one_frozen_cell_but_not_behind_it(int size, string frozen, string cells)
    {
        _board.At(frozen)._BlockType = CellCode.Frozen;
        Assert.Equal(cells, Cells(_board.GetSquareMatrix(_board.At("2 2"), size, isBlastParticle: true, destroySelf: true)));
    }

    [Fact]
    public void A_wall_of_frozen_cells_shadows_all_behind_it()
    {
        foreach (var cell in _board._BlockList[1])
            cell._BlockType = CellCode.Frozen;
        var area = _board.GetSquareMatrix(_board.At("2 2"), 5, isBlastParticle: true, destroySelf: true);
        Assert.Equal(15, area.Count);
        Assert.All(area, static cell => Assert.True(cell._RowID >= 2));
        Assert.All(_board._BlockList[1], cell => Assert.True(_board.Pass.downgradedBlocks.Contains(cell)));
    }

    [Fact]
    public void Each_cell_is_taken_once_in_a_step()
    {
        _board.GetEntireLineByBlock(_board.At("2 2"), LineDirection.Row);
        Assert.Equal("0 4, 1 4, 3 4, 4 4", Cells(_board.GetEntireLineByBlock(_board.At("0 4"), LineDirection.Column)));
        Assert.Equal(9, _board.Work.matchedBlock.Count);
    }

    private static string Cells(List<BlockManager> area)
        => string.Join(", ", area.Select(static cell => $"{cell._RowID} {cell._ColumnID}").Order(StringComparer.Ordinal));
}
