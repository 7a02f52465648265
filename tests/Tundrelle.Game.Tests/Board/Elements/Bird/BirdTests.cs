using System.Numerics;
using Tundrelle.Game.Board.Elements.Bird;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Tests.Board.Elements.ElementBoard;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class BirdTests
{
    [Theory]
    [InlineData(1, 1, 2, "12 21 22 23 32")]
    [InlineData(1, 1, 10, "11 14 21 22 23 24")]
    [InlineData(2, 2, 16, "23 32 33")]
    [InlineData(5, 4, 14, "54 55 56 64 65 66")]
    [InlineData(1, 1, 20, "")]
    public void A_bird_takes_the_cells_of_its_shape_that_lie_on_the_board(int row, int column, int shape, string cells)
    {
        var board = Read(new() { Princesses = [new(Shaped(row, column, shape), true)], PrincessesHaveTwoLayers = true }, isSeen: true);
        Assert.Equal(cells, board.CoveredCells());
        Assert.All(board.Cells, cell => Assert.Equal(board.IsCovered(cell), cell._Candy is null));
        Assert.Equal((0, 0), (board.Counters.stoneCounter, board.World.Log.ErrorCount));
    }

    [Fact]
    public void Every_shape_has_its_picture()
        => Assert.All(Enumerable.Range(1, Bird.Shapes), static shape =>
        {
            var drawn = Bird.FootprintOf(shape, default);
            Assert.Equal(79 * new Vector2(drawn.Columns, drawn.Rows), ShippedContent.All.Pictures.Find($"princess{shape}")!.Size);
        });

    [Fact]
    public void The_goal_shows_the_bird_that_lies_on_the_board()
        => Assert.Equal("birds/princess6", Read(new() { Princesses = [new(Shaped(2, 2, 6), false)] }).Goals.Listed.Single().Picture);

    [Theory]
    [InlineData(false, new[] { 35, 46 })]
    [InlineData(true, new[] { 29, 32, 46 })]
    public void Each_layer_of_glass_takes_one_hit_and_stops_square_blasts(bool hasTwoLayers, int[] codes)
    {
        var board = Read(OneBird with { PrincessesHaveTwoLayers = hasTwoLayers });
        var cell = board.At("3 3");
        foreach (int code in codes[..^1])
        {
            Assert.Equal((code, true), ((int)cell._BlockType, board.isPrincessBlock(cell)));
            board.HitCells("3 3");
        }
        Assert.Equal((codes[^1], false), ((int)cell._BlockType, board.isPrincessBlock(cell)));
        Assert.Equal((750 * (codes.Length - 1), 0), (board.Counters.levelScore, board.Counters.stoneCounter));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cell_without_glass_takes_a_candy_only_if_the_level_says_so(bool fills)
    {
        var board = Read(OneBird with { FillPrincesses = fills });
        board.HitCells("3 3");
        board.UpdateThisColumn(3);
        Assert.Equal(fills, board.At("3 3")._Candy is not null);
    }

    [Fact]
    public void A_free_bird_leaves_its_cells_to_candies_and_the_last_one_wins()
    {
        var board = Read(OneBird with { Princesses = [.. OneBird.Princesses, new(Shaped(0, 0, 14), false)] });
        board.HitCells("3 3", "4 3");
        board.PlayOut();
        Assert.Equal((1, false), (board.Goals.Left(Objective.Princess), board.Outcome.gameComplete));
        Assert.NotNull(board.At("4 3")._Candy);

        board.HitCells(board.CoveredCells().Split(' '));
        board.PlayOut();
        Assert.True(board.Outcome.gameComplete);
    }

    [Fact]
    public void A_conveyor_passes_over_the_candy_on_a_standing_bird()
    {
        var board = LargeBoard.Read(static level => level with
        {
            Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.Princess } },
            Objects = OneBird with { FillPrincesses = true },
            Conveyors = new() { Rows = [new(3, 1, 1)], Mode = ConveyorMode.Moves },
        });
        board.HitCells("3 3");
        board.UpdateThisColumn(3);
        var (behind, onBird) = (board.At("3 2")._Candy!, board.At("3 3")._Candy!);
        board.setVarBeforeMove();
        board.Start(board.afterMove(countMove: true, affected: true));
        Assert.True(board.World.RunUntil(() => board.At("3 2")._Candy != behind, 10));
        Assert.Equal((onBird, behind), (board.At("3 3")._Candy, board.At("3 4")._Candy));
    }

    [Fact]
    public void A_free_bird_takes_the_candies_that_rest_on_it()
    {
        var board = Read(OneBird with { Princesses = [.. OneBird.Princesses, new(Shaped(6, 0, 4), false)], FillPrincesses = true });
        board.HitCells("3 3");
        board.UpdateThisColumn(3);
        var onBird = board.At("3 3")._Candy!;
        board.HitCells("4 3");
        board.Start(board.Elements.Get<BirdElement>().checkForPrincessObjectiveCompletion());
        board.World.Run(1);
        int before = board.Counters.Reached(onBird.Color - 1);
        board.Start(board.UpdateMatchBlocks());
        board.World.Run(1);
        Assert.Equal((null, before + 1), (board.At("3 3")._Candy, board.Counters.Reached(onBird.Color - 1)));
    }

    [Fact]
    public void A_bird_that_is_no_goal_stays()
    {
        var board = LargeBoard.Read(static level => level with
        {
            Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.Score, Objective.Princess } },
            Objects = OneBird with { PrincessesAreObjective = false },
        });
        board.HitCells("3 3", "4 3");
        board.PlayOut();
        Assert.Equal(("33 43", false), (board.CoveredCells(), board.Goals.IsOpen(Objective.Princess)));
    }

    private static BoardObjects OneBird => new() { Princesses = [new(Shaped(3, 3, 19), false)] };

    private static GamePlay Read(BoardObjects objects, bool isSeen = false) => LargeBoard.Read(
        level => level with { Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.Princess } }, Objects = objects }, isSeen);
}
