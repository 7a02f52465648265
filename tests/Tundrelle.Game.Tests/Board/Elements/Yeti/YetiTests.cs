using Tundrelle.Game.Board.Elements.Counter;
using Tundrelle.Game.Board.Elements.Yeti;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class YetiTests
{
    /// <summary>P: he prepares after the move, T: he throws, B: both.</summary>
    [Theory]
    [InlineData(new[] { 3 }, ".PT.PT.PT.")]
    [InlineData(new[] { 2, 5 }, "PT.PT...PT")]
    [InlineData(new[] { 1 }, "BBBB")]
    [InlineData(new[] { 0 }, "....")]
    public void He_prepares_one_move_before_he_throws(int[] schedule, string expected)
    {
        var board = YetiBoard.Read(schedule, [new((int)Snowball.Row, 100)]);
        Assert.Equal(expected, Acts(board, expected.Length));
    }

    [Theory]
    [InlineData(Snowball.Cross, 9)]
    [InlineData(Snowball.Row, 5)]
    [InlineData(Snowball.Column, 5)]
    public void A_snowball_freezes_the_lines_through_its_target_before_the_gate_opens(Snowball ball, int cells)
    {
        var board = YetiBoard.Read([1], [new((int)ball, 100)]);
        BlockManager? target = null;
        board.Yeti().Throwing += (_, cell) => target = cell;
        board.PassMove();

        var frozen = board.Cells.Where(static cell => cell._BlockType == CellCode.Frozen).ToList();
        Assert.Equal(cells, frozen.Count);
        Assert.All(frozen, cell => Assert.True(
            ball != Snowball.Column && cell._RowID == target!._RowID || ball != Snowball.Row && cell._ColumnID == target!._ColumnID));
    }

    [Fact]
    public void The_clock_stands_still_while_his_snowball_flies()
    {
        var board = YetiBoard.Read([1], [new((int)Snowball.Row, 100)]);
        bool wasHeld = false;
        board.Yeti().Laughing += () => wasHeld = board.Work.isTimerHeld;
        board.PassMove();
        Assert.Equal((true, false), (wasHeld, board.Work.isTimerHeld));
    }

    [Fact]
    public void The_clock_waits_for_his_snowball_although_counters_faint_meanwhile()
    {
        var board = YetiBoard.Read([1], [new((int)Snowball.Row, 100)], drawing: "46:116 1 46:116\n2 3 4\n5 1 2");
        bool wasHeld = false;
        board.Yeti().Throwing += (_, _) =>
        {
            board.addToMatchedBlock(board._BlockList[0], checkForAdjacent: true);
            board.Start(board.UpdateMatchBlocks());
        };
        board.Yeti().Laughing += () => wasHeld = board.Work.isTimerHeld;

        board.PassMove();

        Assert.False(board.Has<CounterPiece>());
        Assert.Equal((true, false), (wasHeld, board.Work.isTimerHeld));
    }

    [Fact]
    public void He_aims_outside_the_frozen_lines_and_skips_an_attack_without_a_target()
    {
        var board = YetiBoard.Read([1], [new((int)Snowball.Row, 100)], drawing: "1 2 3\n4 5 6");
        board.PassMove();
        board.PassMove();
        Assert.Contains(board.SnowLayers(), (string[])["333 444", "444 333"]);
        Assert.Equal("P", Acts(board, 1));
        Assert.True(InputController.canInput);
    }

    [Fact]
    public void A_heavy_blow_costs_him_his_snowball_and_two_turns()
    {
        var board = YetiBoard.Read([2], [new((int)Snowball.Row, 100)]);
        var yeti = board.Yeti();
        board.PassMove();
        Assert.NotNull(yeti.YetiAttackMode);

        board.setVarBeforeMove();
        yeti.TotalReducedMoleHealth = 8;
        yeti.reduceMoleHealth(8, delay: 0.8f);
        board.Start(board.afterMove(countMove: true, affected: true));
        board.Rest();

        Assert.Null(yeti.YetiAttackMode);
        Assert.DoesNotContain('4', board.SnowLayers());
        Assert.Equal(".TPT", Acts(board, 4));
    }

    [Fact]
    public void A_snowball_in_the_air_freezes_nothing_once_he_is_defeated()
    {
        var board = YetiBoard.Read([1]);
        board.Yeti().Throwing += (_, _) => board.Yeti().reduceMoleHealth(100, delay: 0.8f);
        board.PassMove();
        Assert.True(board.Outcome.askedOnce);
        Assert.DoesNotContain('4', board.SnowLayers());
    }

    private static string Acts(GamePlay board, int moves)
    {
        int acts = 0;
        board.Yeti().Preparing += _ => acts |= 1;
        board.Yeti().Throwing += (_, _) => acts |= 2;
        return string.Concat(Enumerable.Range(0, moves).Select(_ =>
        {
            acts = 0;
            board.PassMove();
            return ".PTB"[acts];
        }));
    }
}
