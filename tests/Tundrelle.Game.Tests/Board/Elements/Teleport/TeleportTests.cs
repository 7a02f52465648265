using System.Numerics;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class TeleportTests
{
    private const string Square = "1 2 3\n4 5 6\n2 3 1\n5 6 4";

    /// <summary>Cells are written as their row and column digits.</summary>
    private static GamePlay Read(string drawing, string teleports, bool isSeen = false) => ElementBoard.Read(
        drawing, level => level with { Teleports = [.. teleports.Split(' ').Select(static cell => new CellPosition(cell[0] - '0', cell[1] - '0'))] }, isSeen: isSeen);

    private static string Write(IEnumerable<BlockManager> cells) => string.Join(' ', cells.Select(static cell => $"{cell._RowID}{cell._ColumnID}"));

    private static void Fall(GamePlay board)
    {
        board.Work.MarkColumn(0);
        board.Outcome.skipedLevelCompleteProcess = true;
        board.Start(board.CheckAllAffectedColumns(finishMove: false));
        board.World.Run(1);
    }

    [Theory]
    [InlineData("20 12", "00 10 20 12 22 32")]
    [InlineData("20 12 01", "00 10 20 12 22 32")]
    [InlineData("31 22 10 11", "00 10 11 21 31 22 32")]
    [InlineData("10 02 11 22", "00 10 02 12 / 01 11 22 32")]
    [InlineData("10 01 30 02", "00 10 01 11 21 31 / 20 30 02 12 22 32")]
    [InlineData("00 20", "00 20 30")]
    public void Teleports_that_feed_one_another_make_one_path(string teleports, string paths)
        => Assert.Equal(paths, string.Join(" / ", Read(Square, teleports).Rules.teleportColumns.Select(Write)));

    [Theory]
    [InlineData("30 00")]
    [InlineData("11 11")]
    [InlineData("30 01 31 00")]
    public void A_ring_is_refused(string teleports)
        => Assert.Equal("teleportBlocks", Assert.Throws<LevelDocumentException>(() => Read(Square, teleports)).Element);

    [Fact]
    public void Candies_fall_through_a_chain_in_their_order_and_new_ones_follow()
    {
        var board = Read("1 # #\n2 3 .\n# 4 .\n# # .", "10 11 21 12");
        Candy[] falling = [.. board.Rules.teleportColumns[0].Select(static cell => cell._Candy).OfType<Candy>()];
        Fall(board);
        Assert.Equal(falling, board.Rules.teleportColumns[0].TakeLast(4).Select(static cell => cell._Candy));
        Assert.All(board.Rules.teleportColumns[0], static cell => Assert.Equal(0, Vector3.Distance(cell._Block.LocalPosition, cell._Candy!.Object.LocalPosition), 3));
    }

    [Fact]
    public void An_entry_is_a_floor_to_its_own_column()
    {
        var board = Read("1 2\n. 3", "00 11");
        Fall(board);
        Assert.Equal("1 2\n. 3", BoardText.Write(board));
        Assert.Contains(board.CellAt(1, 0), board.Work.EmptyBlockTopStack);
    }

    [Fact]
    public void Nothing_falls_into_an_exit_from_above_its_gap()
    {
        var board = Read("32:0 2\n. #\n# .", "10 21");
        Fall(board);
        Assert.Equal("O 2\n. #\n# .", BoardText.Write(board));
    }

    [Fact]
    public void A_candy_that_slides_back_into_its_teleport_passes_only_once()
    {
        var board = Read("32:0 1\n. 32:0", "10 01");
        var candy = board.At("0 1")._Candy;
        board.LetFall();
        Assert.Same(candy, board.At("1 0")._Candy);
        Assert.NotNull(board.At("0 1")._Candy);
    }

    /// <summary>The slide empties the lower exit, whose own teleport is shut, and the candy of the upper one falls into it.</summary>
    [Fact]
    public void What_slides_away_below_an_exit_is_replaced_through_it()
    {
        var board = Read("# # # 1\n2 # # #\n3 32:0 # #\n# . # 32:0", "03 10 33 20");
        board.Work.checkColumns = false;
        board.LetFall();
        Assert.DoesNotContain(board.Cells, static cell => cell is { _Candy: null, _BlockType.IsPlayable: true });
    }

    [Fact]
    public void A_candy_is_seen_only_along_its_path()
    {
        var board = Read("1 # # .\n2 # # .", "10 03", isSeen: true);
        var candy = board.CellAt(0, 0)!._Candy!;
        board.Work.MarkColumn(3);
        board.Outcome.skipedLevelCompleteProcess = true;
        board.Start(board.CheckAllAffectedColumns(finishMove: false));
        var columns = new HashSet<float>();
        for (int step = 0; step < 30; step++)
        {
            board.World.Step();
            columns.Add(MathF.Round(candy.Object.LocalPosition.X + candy.Sprite.Offset.X, 2));
        }
        Assert.Equal(2, columns.Count);
    }
}
