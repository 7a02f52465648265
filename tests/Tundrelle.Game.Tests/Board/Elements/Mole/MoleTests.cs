using Tundrelle.Game.Board.Elements.Mole;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Tests.Board.Elements.ElementBoard;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class MoleTests
{
    [Fact]
    public void He_charges_one_move_ahead_and_the_gate_stays_shut_until_his_throw_has_landed()
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { AttackIntervals = [3] });
        var throws = board.NoteThrows();
        bool isCharging = false;
        board.Mole().Charging += () => isCharging = true;

        board.PassMove();
        Assert.False(isCharging);
        board.PassMove();
        Assert.True(isCharging);
        board.PassMove();
        Assert.Equal([3], throws);
        Assert.Single(board.Cells, static cell => cell._BlockType == 14);
        Assert.Equal(1, board.Counters.stoneCounter);
    }

    [Theory]
    [InlineData(new[] { 1 }, 7.9, new[] { 1, 2, 3, 4, 5 })]
    [InlineData(new[] { 1 }, 8, new[] { 1, 4, 5 })]
    [InlineData(new[] { 2, 5, 20 }, 8, new[] { 5 })]
    public void A_heavy_blow_in_the_second_move_costs_him_two_turns_and_no_later_ones(int[] schedule, double blow, int[] attacks)
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { AttackIntervals = schedule });
        var throws = board.NoteThrows();
        board.PassMove();
        board.setVarBeforeMove();
        board.Mole().TotalReducedMoleHealth = blow;
        board.Start(board.afterMove(countMove: true, affected: true));
        board.Rest();
        for (int move = 3; move <= 5; move++)
            board.PassMove();
        Assert.Equal(attacks, throws);
    }

    [Fact]
    public void He_does_not_throw_after_the_last_move()
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { AttackIntervals = [1] }, moves: 1);
        var throws = board.NoteThrows();
        board.PassMove();
        Assert.True(board.Outcome.gameOver);
        Assert.Empty(throws);
    }

    [Fact]
    public void Without_a_target_the_attack_is_skipped_and_the_gate_opens()
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { AttackIntervals = [1] }, drawing: "14:1 14:2 14:3\n14:2 14:3 14:1\n14:3 14:1 14:2");
        var throws = board.NoteThrows();
        board.PassMove();
        Assert.Empty(throws);
    }

    [Theory]
    [InlineData("46:13 1 14:2", "0_1")]
    [InlineData("46:13 . 14:2", "0_0")]
    public void He_prefers_plain_candies_to_other_open_cells(string row, string target)
        => Assert.Equal([target], MoleTargets.selectRandomBlock(MoleBoard.Read(drawing: row)).Select(static cell => cell._Block.Name));

    [Fact]
    public void He_spares_worms_and_covers_a_rocket_again_whatever_he_drew()
    {
        var board = MoleBoard.Read(objects: new() { Bears = [new(Shaped(4, 0, 4), false)], Worms = [Shaped(2, 0, 3)] });
        Assert.Equal(22, MoleTargets.selectRandomBlock(board).Count);
        board.PlayHits(2, "4 0");
        var target = Assert.Single(MoleTargets.selectRandomBlock(board));

        board.Start(board.Mole().bossAttacksAsPerPro(target));
        Assert.Equal((42, 10), (board.At("4 0")._BlockType.Value, board.Counters.jellyCounter));
    }

    [Theory]
    [InlineData(0, "43:1", 47, false, 0, 0)]
    [InlineData(1, "43:1", 9, true, 2, 2)]
    [InlineData(12, "42:1", 32, false, 0, 1)]
    [InlineData(14, "1", 40, true, 1, 0)]
    [InlineData(14, "45:0", 45, false, 1, 0)]
    [InlineData(17, "43:1", 11, true, 0, 2)]
    [InlineData(24, "43:1", 17, true, 1, 0)]
    [InlineData(20, "45:0", 45, false, 1, 0)]
    [InlineData(29, "43:1", 43, true, 1, 0)]
    public void An_attack_changes_its_cell_and_the_counters(int kind, string cell, int code, bool hasCandy, int jelly, int walnuts)
    {
        var board = MoleBoard.Read(MoleBoard.Tame with { Attacks = [new(kind, WeightedId.Unset)] }, drawing: $"{cell} 2 3");
        var target = board.At("0 0");
        board.Start(board.Mole().bossAttacksAsPerPro(target));
        Assert.Equal(
            (code, hasCandy, jelly, walnuts),
            (target._BlockType.Value, target._Candy is not null, board.Counters.jellyCounter, board.Counters.stoneCounter));
    }
}
