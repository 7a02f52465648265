namespace Tundrelle.Game.Tests.Board.Damage;

public class LayerDamageTests
{
    private readonly World _world = new();

    /// <summary>Hit after hit: the kinds of cell, the layers and the points that come off on the way.</summary>
    [Theory]
    [InlineData("3 6 9 12 42 43 46 46", 2, 4, 4 * 1000 + 2 * 500)]
    [InlineData("4 7 10 13 43 46", 1, 4, 4 * 1000 + 500)]
    [InlineData("5 8 11 14 46 46", 0, 4, 4 * 1000)]
    [InlineData("22 25 28 31 43 46", 1, 4, 4 * 1000 + 500)]
    [InlineData("23 26 29 32 46", 0, 4, 2 * 1000)]
    [InlineData("24 27 30 42 43 46", 2, 3, 3 * 1000 + 2 * 500)]
    [InlineData("39 42 43 46", 2, 0, 1500 + 2 * 500)]
    [InlineData("40 43 46", 1, 0, 1500 + 500)]
    [InlineData("41 46", 0, 0, 1500)]
    [InlineData("44 43 46", 2, 0, 2 * 500)]
    [InlineData("45 46", 1, 0, 500)]
    [InlineData("47 46", 0, 0, 0)]
    [InlineData("0 0", 0, 0, 0)]
    [InlineData("21 24 27 30 42", 0, 4, 4 * 1000)]
    public void Each_hit_takes_one_layer(string kinds, int jellies, int stones, int score)
    {
        var board = BoardText.Build(_world, "1");
        var cell = board.At("0 0");
        int[] expected = [.. kinds.Split(' ').Select(int.Parse)];
        cell._BlockType = expected[0];
        foreach (int kind in expected.Skip(1))
        {
            board.Pass.downgradedBlocks.Clear();
            board.DowngradeBlockEnergy(cell, checkForAdjacent: false, fromSwap: false);
            Assert.Equal(kind, (int)cell._BlockType);
        }
        Assert.Equal(-jellies, board.Counters.jellyCounter);
        Assert.Equal(-stones, board.Counters.stoneCounter);
        Assert.Equal(score, board.Counters.levelScore);
    }

    [Fact]
    public void A_cell_loses_one_layer_in_a_step_however_often_it_is_hit()
    {
        var board = BoardText.Build(_world, "1");
        board.At("0 0")._BlockType = 42;
        for (int i = 0; i < 3; i++)
            board.DowngradeBlockEnergy(board.At("0 0"), checkForAdjacent: false, fromSwap: false);
        Assert.Equal(43, (int)board.At("0 0")._BlockType);
    }

    /// <summary>A match in the middle, its neighbours of one kind, perhaps a stick between it and the one above.</summary>
    [Theory]
    [InlineData(14, false, 46)]
    [InlineData(14, true, 14)]
    [InlineData(30, false, 42)]
    [InlineData(42, false, 42)]
    [InlineData(41, false, 41)]
    public void Beside_a_match_only_blockers_lose_a_layer(int kind, bool barred, int after)
    {
        var board = BoardText.Build(_world, "1 2 1\n3 4 3\n1 2 1");
        board.At("0 1")._BlockType = kind;
        board.At("0 0")._BlockType = kind;
        if (barred)
            board.PutStick("0 1", "1 1");
        board.DowngradeBlockEnergy(board.At("1 1"), checkForAdjacent: true);
        Assert.Equal(after, (int)board.At("0 1")._BlockType);
        Assert.Equal(kind, (int)board.At("0 0")._BlockType);
    }

    [Fact]
    public void A_bar_breaks_after_its_hits_but_not_from_a_line_that_crosses_it()
    {
        var board = BoardText.Build(_world, "1 2");
        var stick = board.PutStick("0 0", "0 1", hits: 2);
        board.Pass.GetEntireLineBlockList.Add(board.At("0 1"));
        Hit();
        Assert.Equal(2, stick._BreakCount);

        board.Pass.GetEntireLineBlockList.Clear();
        Hit();
        Hit();
        Assert.Empty(board.Rules.groupOfStick);
        Assert.Equal(500 + 250, board.Counters.levelScore);

        void Hit()
        {
            board.Pass.downgradedBlocks.Clear();
            board.Pass.downgradedSticks.Clear();
            board.DowngradeBlockEnergy(board.At("0 0"), checkForAdjacent: true);
        }
    }

    [Fact]
    public void A_match_takes_the_wire_and_leaves_the_candy()
    {
        var board = Moves.Board(_world, """
            1 2 4 5
            2 1 5 4
            3 3 2 3
            4 2 1 5
            """);
        board.At("2 0")._BlockType = 41;
        var wired = board.At("2 0")._Candy;
        board.Swap("2 3", "2 2");
        _world.RunUntil(() => board.At("2 0")._BlockType == 46);
        Assert.Same(wired, board.At("2 0")._Candy);
        board.Finish();
    }
}
