using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Elements.Conveyor;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class ConveyorTests
{
    /// <summary>A board of one line, which is a conveyor. New candies are pink, and no drawing has that colour.</summary>
    private static GamePlay Read(string line, int direction, int interval = 1, bool isRow = true, ConveyorMode mode = ConveyorMode.Moves,
        LevelLimits? limits = null, bool isSeen = false)
    {
        Conveyor[] belts = [new(0, direction, interval)];
        var board = ElementBoard.Read(isRow ? line : line.Replace(' ', '\n'), level => level with
        {
            Conveyors = new() { Rows = isRow ? belts : [], Columns = isRow ? [] : belts, Mode = mode },
            Limits = limits ?? level.Limits with { Limit = 20 },
        }, isSeen: isSeen);
        board.Session.CreateProbabilityPool(new BoardProbability(0, 15, [0, 0, 0, 0, 0, 0, 100], 10));
        return board;
    }

    private static string Write(GamePlay board) => BoardText.Write(board).Replace('\n', ' ');

    [Theory]
    [InlineData("1 2 3 4", 1, true, "7 1 2 3")]
    [InlineData("1 2 3 4", 0, true, "2 3 4 7")]
    [InlineData("1 2 3 4", 1, false, "7 1 2 3")]
    [InlineData("1 2 3 4", 0, false, "2 3 4 7")]
    [InlineData("1 2 3 46:55", 1, true, "7 1 2 1-")]
    [InlineData("1 46:58 3 4", 1, true, "7 1 2- 3")]
    [InlineData("1 46:30 3 4", 1, true, "7 2+ 1 3")]
    [InlineData("1 # 32:0 41:2 3 4", 1, true, "7 # O 2 1 3")]
    [InlineData("1 2 . 4", 1, true, "7 7 1 2")]
    [InlineData("46:55 46:58", 1, true, "1- 2-")]
    public void The_foremost_plain_candy_drops_and_the_others_close_up(string line, int direction, bool isRow, string expected)
    {
        var board = Read(line, direction, isRow: isRow);
        board.PassMove();
        Assert.Equal(expected, Write(board));
    }

    [Theory]
    [InlineData(0, 1, "1 2 3 4")]
    [InlineData(-2, 1, "7 1 2 3")]
    [InlineData(2, 5, "7 1 2 3")]
    public void Odd_numbers_of_a_file_have_a_meaning(int interval, int direction, string afterThreeMoves)
    {
        var board = Read("1 2 3 4", direction, interval, isSeen: true);
        Assert.Equal(board.Level.Conveyors.Rows, LevelDocument.Read(board.Level.Write(), "test").Conveyors.Rows);
        for (int move = 0; move < 3; move++)
            board.PassMove();
        Assert.Equal(afterThreeMoves, Write(board));
    }

    [Fact]
    public void Cells_under_a_large_object_give_and_get_nothing()
    {
        var board = Read(". 1 . 3", direction: 1);
        board.Rules.coveredCells.UnionWith([board.At("0 0"), board.At("0 2")]);
        board.PassMove();
        Assert.Equal(". 7 . 1", Write(board));
    }

    /// <summary>Each shift carries a candy past the open cell of a bird, which the belt does not fill.</summary>
    [Fact]
    public void What_a_belt_puts_above_a_birds_empty_cell_falls_into_it()
    {
        var board = ElementBoard.Read("32:0\n.\n2\n3\n4", static level => level with
        {
            Objectives = level.Objectives.Adding(Objective.Princess),
            Objects = new() { Princesses = [new(ElementBoard.Shaped(2, 0, 19), false)], PrincessesAreObjective = true, FillPrincesses = true },
            Conveyors = new() { Columns = [new(0, Direction: 0, Interval: 1)], Mode = ConveyorMode.Time },
        });
        board.HitCells("2 0");
        InputController.instance.EnableInput();
        board.startTimer();
        for (int shift = 0; shift < 3; shift++)
        {
            board.World.Run(1.1f);
            board.Rest();
            Assert.Equal((true, false), (board.At("1 0")._Candy is null, board.At("2 0")._Candy is null));
        }
    }

    [Fact]
    public void A_match_that_the_shift_makes_goes_within_the_same_move()
    {
        var board = ElementBoard.Read("1 2 3\n2 4 5\n3 2 1", level => level with { Conveyors = new() { Rows = [new(1, 1, 1)], Mode = ConveyorMode.Moves } });
        board.PassMove();
        Assert.True(board.Counters.Reached(1) >= 3);
        Assert.Equal(1, board.Counters.MovesMade);
    }

    [Fact]
    public void The_lights_count_down_and_the_belt_puffs_one_move_ahead()
    {
        var board = Read("1 2 3 4", direction: 1, interval: 4, isSeen: true);
        var machine = board.At("0 0")._Block.Find("lightingRow0")!;
        var seen = new List<(int Lit, bool Puffs, string Line)>();
        for (int move = 0; move < 4; move++)
        {
            board.PassMove();
            board.World.Run(1.1f);
            int lit = Enumerable.Range(1, 4).Count(light => machine.Find<Sprite>($"machine/light{light}")!.PictureName.EndsWith("light-enable", StringComparison.Ordinal));
            seen.Add((lit, ParticleSpawner.PartiplePoolRoot.Children.Any(static effect => effect.Active && effect.Name.StartsWith("machine air")), Write(board)));
        }
        Assert.Equal([(1, false, "1 2 3 4"), (2, false, "1 2 3 4"), (0, true, "1 2 3 4"), (0, false, "7 1 2 3")], seen);
    }

    [Fact]
    public void The_wave_outlives_the_reader_and_leaves_no_tile_lit()
    {
        var board = Read("1 2 3 4", direction: 1, isSeen: true);
        bool IsLit(string cell) => board.At(cell)._Block.Find("Belt(Clone)/glow")!.Active;
        board.World.Run(1);
        Assert.DoesNotContain(["0 0", "0 1", "0 2", "0 3"], IsLit);
        Assert.True(board.World.RunUntil(() => IsLit("0 3"), 2));
    }

    [Fact]
    public void A_shift_by_seconds_costs_no_move_and_is_left_out_while_the_gate_is_shut()
    {
        var board = Read("1 2 3 4", direction: 1, interval: 3, mode: ConveyorMode.Time);
        InputController.instance.DisableInput();
        board.startTimer();
        board.World.Run(3.5f);
        InputController.instance.EnableInput();
        board.World.Run(2);
        Assert.Equal("1 2 3 4", Write(board));

        board.World.Run(1);
        Assert.False(InputController.canInput);
        board.Rest();
        Assert.Equal(("7 1 2 3", 0, 6), (Write(board), board.Counters.MovesMade, board.Elements.Get<ConveyorElement>().moveTimeCounter));
    }

    [Fact]
    public void Candies_from_a_column_slide_on_into_the_holes_beside_it()
    {
        var board = ElementBoard.Read("32:0 46:167\n. .\n. .", static level => level with
        {
            Conveyors = new() { Columns = [new(1, 1, 1)], Mode = ConveyorMode.Time },
        });
        board.Work.checkColumns = false;
        InputController.instance.EnableInput();
        board.startTimer();
        Assert.True(board.World.RunUntil(static () => !InputController.canInput, 2));
        board.stopTimer();
        board.Rest();
        Assert.NotNull(board.At("2 0")._Candy);
    }

    [Fact]
    public void Nothing_shifts_once_the_time_is_up()
    {
        var board = Read("1 2 3 4", direction: 1, interval: 2, mode: ConveyorMode.Time, limits: new() { Mode = LevelMode.Time, Limit = 4 });
        InputController.instance.EnableInput();
        board.startTimer();
        board.World.Run(10);
        Assert.Equal(("7 1 2 3", true), (Write(board), board.Outcome.gameOver));
    }
}
