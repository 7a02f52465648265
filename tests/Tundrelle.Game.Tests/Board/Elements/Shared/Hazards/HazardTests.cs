using Tundrelle.Game.Board.Elements.Balloon;
using Tundrelle.Game.Board.Elements.Shared.Hazards;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Elements.Shared.Hazards.HazardSource;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class HazardTests
{
    [Theory]
    [InlineData(Surprise, "42:6", 0, 47, false, 0, 0)]
    [InlineData(Surprise, "43:6", 1, 9, true, 2, 2)]
    [InlineData(Surprise, "46:13", 7, 27, false, 2, 2)]
    [InlineData(Surprise, "47:0", 14, 40, true, 1, 0)]
    [InlineData(Surprise, "44:0", 16, 42, true, 2, 0)]
    [InlineData(Surprise, "42:6", 19, 45, false, 1, 0)]
    [InlineData(Surprise, "42:6", 23, 33, true, 2, 0)]
    [InlineData(Surprise, "42:6", 27, 48, true, 0, 0)]
    [InlineData(Counter, "43:6", 27, 48, false, 0, 0)]
    [InlineData(Surprise, "45:0", 29, 43, true, 1, 0)]
    [InlineData(Counter, "47:0", 29, 53, true, 2, 3)]
    [InlineData(Counter, "43:6", 33, 57, false, 1, 3)]
    [InlineData(Counter, "47:0", 35, 46, true, 0, 0)]
    [InlineData(Mole, "45:0", 3, 11, false, 0, 2)]
    [InlineData(Mole, "45:0", 13, 45, false, 1, 0)]
    [InlineData(Mole, "43:6", 29, 43, true, 1, 0)]
    [InlineData(Mole, "14:6", 0, 14, true, 0, 1)]
    public void A_hazard_changes_the_cell_and_the_counts(HazardSource source, string before, int kind, int code, bool hasCandy, int jelly, int stone)
    {
        var board = CoverBoard.Around(before);
        var cell = board.At("2 2");

        HazardTable.Apply(board, cell, kind, source);

        Assert.Equal((code, hasCandy), ((int)cell._BlockType, cell._Candy is not null));
        Assert.Equal((jelly, stone), (board.Counters.jellyCounter, board.Counters.stoneCounter));
    }

    [Theory]
    [InlineData(Mole, 25, new[] { 15, 42, 43, 46 })]
    [InlineData(Surprise, 26, new[] { 42, 43, 46 })]
    [InlineData(Counter, 6, new[] { 46 })]
    [InlineData(Counter, 15, new[] { 46 })]
    [InlineData(Counter, 31, new[] { 11, 14, 46 })]
    public void Jelly_comes_back_only_from_under_balloons(HazardSource source, int kind, int[] after)
    {
        var board = CoverBoard.Around("42:6");

        HazardTable.Apply(board, board.At("2 2"), kind, source);

        Assert.Equal(after, board.CodesAfterHits("2 2", after.Length));
    }

    [Theory]
    [InlineData(Surprise, "47:0", 20, CandyKind.Licorice, 4)]
    [InlineData(Counter, "43:6", 28, CandyKind.Licorice, 3)]
    [InlineData(Mole, "47:0", 20, null, 3)]
    public void Licorice_needs_a_candy_and_adds_to_the_order_when_it_has_one_layer(HazardSource source, string before, int kind, CandyKind? made, int left)
    {
        var board = CoverBoard.Around(before, static level => level.Ordering(new LevelOrder(21, 3)));

        HazardTable.Apply(board, board.At("2 2"), kind, source);

        Assert.Equal((made, left), (board.At("2 2")._Candy?.Kind, board.Goals.Left(LevelGoal.Order(21))));
    }

    [Theory]
    [InlineData(Mole, 3)]
    [InlineData(Surprise, 4)]
    [InlineData(Counter, 4)]
    public void New_balloons_add_to_the_order_unless_the_mole_threw_them(HazardSource source, int left)
    {
        var board = CoverBoard.Around("6", static level => level.Ordering(new LevelOrder(BalloonElement.Order.OrderKind, 3)));

        HazardTable.Apply(board, board.At("2 2"), 21, source);

        Assert.Equal(left, board.Goals.Left(BalloonElement.Order));
    }
}
