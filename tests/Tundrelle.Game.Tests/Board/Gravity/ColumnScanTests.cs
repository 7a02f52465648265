namespace Tundrelle.Game.Tests.Board.Gravity;

/// <summary>Columns before and after one scan. Candies that came from above the board are left out.</summary>
public class ColumnScanTests
{
    private readonly World _world = new();

    public static TheoryData<string, string, string, string> Columns => new()
    {
        { "the lowest candy takes the lowest gap", "1 2 . .", "* * 1 2", "" },
        { "gaps between candies close", "1 . 2 . 3", "* * 1 2 3", "" },
        { "a missing cell is fallen past", "1 2 # .", "* 1 # 2", "" },
        { "a walnut stops what is above it", "1 . O .", "* 1 O .", "" },
        { "below a walnut candies still fall", "1 O 2 .", "1 O . 2", "" },
        { "a stick carries the candy on it", "1 2 . .", "1 2 . .", "1 2" },
        { "above a stick the column fills up", "1 . . .", "* 1 . .", "1 2" },
        { "below a stick candies still fall", "1 2 . .", "1 . . 2", "0 1" },
    };

    [Theory]
    [MemberData(nameof(Columns))]
    public void A_column_settles(string why, string before, string after, string stick)
    {
        var board = BoardText.Build(_world, before.Replace(' ', '\n'));
        if (stick.Length > 0)
            board.PutStick($"{stick[0]} 0", $"{stick[2]} 0");
        var old = board.Cells.Select(static cell => cell._Candy).ToHashSet();
        board.UpdateThisColumn(0);
        var shown = board.Cells.Zip(BoardText.Write(board).Split('\n'),
            (cell, sign) => cell._Candy is null || old.Contains(cell._Candy) ? sign : "*");
        Assert.True(after == string.Join(' ', shown), $"{why}: {string.Join(' ', shown)}");
    }

    [Theory]
    [InlineData("1 2 3", "", false)]
    [InlineData(". 2 3", "", true)]
    [InlineData("1 . 3", "", true)]
    [InlineData("O . 3", "", false)]
    [InlineData("1 . 3", "0 1", false)]
    public void A_column_knows_whether_anything_would_move(string column, string stick, bool moves)
    {
        var board = BoardText.Build(_world, column.Replace(' ', '\n'));
        if (stick.Length > 0)
            board.PutStick($"{stick[0]} 0", $"{stick[2]} 0");
        Assert.Equal(moves, board.ColumnHaveUpdate(0));
    }

    [Fact]
    public void New_candies_wait_one_above_the_other_and_the_lowest_falls_lowest()
    {
        var board = BoardText.Build(_world, ".\n.\n3");
        float top = board.At("0 0")._Block.LocalPosition.Y;
        board.UpdateThisColumn(0);
        Assert.Equal(top + GamePlay.ObjectBaseScale, board.At("1 0")._Candy!.Object.LocalPosition.Y, 3);
        Assert.Equal(top + 2 * GamePlay.ObjectBaseScale, board.At("0 0")._Candy!.Object.LocalPosition.Y, 3);
        _world.Run(0.3);
        Assert.All(board.Cells, static cell => Assert.Equal(cell._Block.LocalPosition.Y, cell._Candy!.Object.LocalPosition.Y, 3));
    }

    /// <summary>Sticks around cell E: U is above it, D beside U, S beside E. Two sticks along U leave the way from D open.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("U-D", false)]
    [InlineData("U-D U-E", false)]
    [InlineData("S-D S-E", true)]
    [InlineData("U-E S-E", true)]
    [InlineData("U-D S-D", true)]
    [InlineData("U-D U-E S-E", true)]
    public void Bars_close_the_way_from_the_side(string sticks, bool closed)
    {
        var board = BoardText.Build(_world, "1 2\n3 .");
        var places = new Dictionary<char, string> { ['D'] = "0 0", ['U'] = "0 1", ['S'] = "1 0", ['E'] = "1 1" };
        foreach (string stick in sticks.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            board.PutStick(places[stick[0]], places[stick[2]]);
        Assert.Equal(closed, board.checkForStickBlock(board.At("1 1"), board.At("0 0")));
    }
}
