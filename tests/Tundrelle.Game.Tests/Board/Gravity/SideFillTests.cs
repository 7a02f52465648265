using Tundrelle.Game.Board.Elements.Shared.Hazards;

namespace Tundrelle.Game.Tests.Board.Gravity;

public class SideFillTests
{
    private readonly World _world = new();

    /// <summary>Boards, and what stays empty because no way leads there.</summary>
    public static TheoryData<string, string> Boards => new()
    {
        { "1 2 3 / 2 O 1 / 1 . 2", "" },
        { "1 2 3 4 5 / 2 O O O 1 / 3 . . . 2 / 4 . . . 3", "2 2" },
        { "1 2 3 / O O 4 / . . 1 / . . 2", "2 0" },
        { "1 2 3 4 / O 1 2 3 / . O 4 1 / . . O 2 / . . . 3", "" },
        { "1 2 3 / O O O / . . .", "2 0, 2 1, 2 2" },
    };

    [Theory]
    [MemberData(nameof(Boards))]
    public void Cells_under_a_roof_fill_from_the_side(string text, string empty)
    {
        var board = Moves.Board(_world, text.Replace(" / ", "\n"));
        board.LetFall();
        var found = board.Cells.Where(static cell => cell._Candy is null && cell._BlockType.IsPlayable);
        Assert.Equal(empty, string.Join(", ", found.Select(static cell => $"{cell._RowID} {cell._ColumnID}")));
        Assert.Equal(0, _world.Log.ErrorCount);
    }

    [Fact]
    public void A_marked_cell_that_has_become_a_walnut_gets_no_candy()
    {
        var board = Moves.Board(_world, "1 2 3\n2 O 1\n4 . 5");
        var cell = board.At("2 1");
        board.UpdateThisColumn(1);
        HazardTable.Apply(board, cell, kind: 9, HazardSource.Surprise);
        board.LetFall();
        Assert.Equal((2, null), (cell.StoneLayers, cell._Candy));
    }

    [Fact]
    public void The_left_side_gives_first()
    {
        var board = Moves.Board(_world, "1 2 3\n2 O 1\n4 . 5\n1 5 2");
        var left = board.At("1 0")._Candy;
        board.Work.affectedColumns.Add(1);
        board.Start(board.CheckAllAffectedColumns(finishMove: true));
        _world.RunUntil(() => board.At("2 1")._Candy is not null);
        Assert.Same(left, board.At("2 1")._Candy);
    }
}
