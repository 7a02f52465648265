using Tundrelle.Game.Board.Elements.SmallYeti;
using Tundrelle.Game.Board.Elements.Yeti;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class SmallYetiTests
{
    private const int Never = 40;

    [Fact]
    public void The_level_asks_for_the_first_chance_and_gives_each_his_interval()
    {
        var board = YetiBoard.Read([0], [new(1, 4), new(3, 30), new(3, 30)], jumps: [2, 3]);
        Assert.Equal([("yati-objective-image", 4)], board.Goals.Listed.Select(static goal => (goal.Picture, goal.Left)));
        Assert.Equal([2, 3, 5, 5, 5], Enumerable.Range(0, 5).Select(column => Put(board, 0, column).Interval));
    }

    [Theory]
    [InlineData(new[] { 1 }, 1, false)]
    [InlineData(new[] { 1, 9 }, 0, true)]
    [InlineData(new[] { 2, 9 }, 0, false)]
    public void A_schedule_that_begins_with_1_gives_the_yeti_one_turn_before_the_first_move(int[] schedule, int thrown, bool holds)
    {
        var board = YetiBoard.Read(schedule, [new(1, 3), new(3, 0)], jumps: [Never]);
        for (int uncounted = 0; uncounted < 2; uncounted++)
        {
            board.Start(board.afterMove(countMove: false, affected: true));
            board.Rest();
        }
        Assert.Equal((thrown, holds), (board.All<SmallYetiPiece>().Count, board.Yeti().YetiAttackMode == Snowball.SmallYeti));
    }

    [Fact]
    public void He_jumps_when_his_interval_is_over_and_lays_a_ring_that_lasts_three_moves()
    {
        var board = Read(count: 1, jumps: [4], "1 43:2 43:3 43:4\n43:3 43:4 5 43:1\n43:5 43:1 43:2 #");
        var yeti = Put(board, 0, 0);
        for (int move = 0; move < 3; move++)
            board.PassMove();
        Assert.Same(board.CellAt(0, 0), yeti.Cell);

        board.PassMove();
        Assert.Same(board.CellAt(1, 2), yeti.Cell);
        Assert.Equal(("0333 0303 0330", 4), (board.SnowLayers(), yeti.Interval));
        Assert.NotNull(board.CellAt(0, 0)!._Candy);

        int score = board.Counters.levelScore;
        for (int move = 0; move < 3; move++)
            board.PassMove();
        Assert.Equal(("0000 0000 0000", 7 * 2 * 150), (board.SnowLayers(), board.Counters.levelScore - score));
    }

    [Theory]
    [InlineData("1 43:2 3 43:4 43:5 6 43:7", 0)]
    [InlineData("1 43:2 3 43:4 43:5 6 7", 1)]
    public void Without_a_landing_for_each_they_stay_and_count_anew(string drawing, int jumpers)
    {
        var board = Read(count: 2, jumps: [1, 1], drawing);
        SmallYetiPiece[] yetis = [Put(board, 0, 0), Put(board, 0, 2)];
        board.PassMove();
        Assert.Equal(jumpers, yetis.Count(static yeti => yeti.Cell!._ColumnID > 2));
        Assert.All(yetis, static yeti => Assert.Equal(1, yeti.Interval));
    }

    [Fact]
    public void His_column_closes_up_when_he_has_fallen()
    {
        var board = Read(count: 2, jumps: [Never]);
        var cell = Put(board, 2, 2).Cell!;
        for (int hit = 0; hit < SmallYetiPiece.FullHealth; hit++)
        {
            board.ForgetHits();
            board.DowngradeBlockEnergy(board.CellAt(2, 1), checkForAdjacent: true);
        }
        board.World.Run(2.5);
        Assert.Null(cell._Candy);
        Assert.True(board.World.RunUntil(() => !board.Pending.IsBusy, 30));
        Assert.NotNull(cell._Candy);
    }

    [Fact]
    public void A_match_behind_a_stick_a_blast_and_the_hammer_each_take_one_health()
    {
        var board = Read(count: 1, jumps: [Never]);
        var yeti = Put(board, 2, 2);
        board.PutStick("2_1", "2_2");
        Action[] hits =
        [
            () => board.DowngradeBlockEnergy(board.CellAt(2, 1), checkForAdjacent: true),
            () => board.Start(board.DestroyThisCandy(yeti.Cell)),
            () =>
            {
                board.addToMatchedBlock([yeti.Cell!], checkForAdjacent: false, isFromHammer: true);
                board.Start(board.UpdateMatchBlocks());
            },
        ];
        Assert.Equal([5, 4, 3], hits.Select(hit =>
        {
            board.ForgetHits();
            hit();
            board.World.Run(0.6);
            return yeti.Health;
        }));
    }

    [Fact]
    public void The_last_one_on_the_board_is_replaced_two_moves_later_and_the_last_of_all_wins_the_level()
    {
        var board = Read(count: 2, jumps: [Never, Never]);
        KnockOut(board, Put(board, 4, 0));
        Assert.Equal((1, false), (board.Goals.Left(Objective.SecondBoss), board.Outcome.gameComplete));
        Assert.NotNull(board.CellAt(4, 0)!._Candy);

        board.PassMove();
        Assert.False(board.Has<SmallYetiPiece>());
        board.PassMove();
        KnockOut(board, Assert.Single(board.All<SmallYetiPiece>()));
        Assert.True(board.Outcome.askedOnce);
    }

    [Fact]
    public void A_single_defeat_is_carried_until_a_second_one_pays_the_bonus()
    {
        var board = Read(count: 3, jumps: [Never, Never], "1 2");
        SmallYetiPiece[] yetis = [Put(board, 0, 0), Put(board, 0, 1)];
        int[] points = [.. yetis.Select(yeti =>
        {
            int before = board.Counters.levelScore;
            KnockOut(board, yeti);
            board.Start(board.afterMove(countMove: false, affected: true));
            board.Rest();
            return board.Counters.levelScore - before;
        })];
        Assert.Equal([7 * 25 + 6 * 500 + 5000, 7 * 25 + 6 * 500 + 5000 + 2000], points);
    }

    [Fact]
    public void In_a_fight_for_the_yetis_health_a_fallen_small_yeti_wins_nothing()
    {
        var board = YetiBoard.Read([0], [new(3, 100)]);
        KnockOut(board, Put(board, 0, 0));
        Assert.False(board.Outcome.gameComplete);
    }

    private static GamePlay Read(int count, int[] jumps, string drawing = YetiBoard.Calm)
        => YetiBoard.Read([Never], [new((int)Snowball.SmallYeti, count)], jumps, drawing);

    private static SmallYetiPiece Put(GamePlay board, int row, int column)
        => board.Elements.Get<SmallYetiElement>().generateSmallYeti(board.CellAt(row, column)!)!;

    /// <summary>One hit more than he takes, all under way at once.</summary>
    private static void KnockOut(GamePlay board, SmallYetiPiece yeti)
    {
        board.setVarBeforeMove();
        board.Move.finishMoveCalled = true;
        for (int hit = 0; hit <= SmallYetiPiece.FullHealth; hit++)
        {
            board.ForgetHits();
            board.Start(board.DestroyThisCandy(yeti.Cell));
        }
        board.Start(board.afterMove(countMove: false, affected: true));
        board.Rest();
    }
}
