using Tundrelle.Game.Board.Elements.Balloon;
using Tundrelle.Game.Board.Elements.Cloud;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class CoverTests
{
    [Theory]
    [InlineData(53, new[] { 9, 12, 42, 43, 46 }, 4000)]
    [InlineData(57, new[] { 28, 31, 43, 46 }, 3500)]
    [InlineData(58, new[] { 29, 32, 46 }, 1000)]
    [InlineData(35, new[] { 34, 33, 17, 16, 15, 46 }, 0)]
    [InlineData(52, new[] { 51, 50, 46 }, 2250)]
    [InlineData(18, new[] { 42, 43, 46 }, 1150)]
    [InlineData(37, new[] { 43, 46 }, 650)]
    [InlineData(38, new[] { 46 }, 150)]
    [InlineData(2, new[] { 2, 2 }, 0)]
    public void A_cover_loses_one_layer_with_each_hit(int code, int[] after, int score)
    {
        var board = CoverBoard.Around($"{code}:6");

        Assert.Equal(after, board.CodesAfterHits("2 2", after.Length));
        Assert.Equal((score, 0, 0), (board.Counters.levelScore, board.Counters.jellyCounter, board.Counters.stoneCounter));
    }

    [Theory]
    [InlineData(55, 11)]
    [InlineData(16, 15)]
    [InlineData(51, 50)]
    [InlineData(20, 46)]
    public void A_match_beside_a_cover_hits_it(int code, int after)
    {
        var board = CoverBoard.Around($"{code}:6");

        board.DowngradeBlockEnergy(board.At("2 1"), checkForAdjacent: true);

        Assert.Equal(after, (int)board.At("2 2")._BlockType);
    }

    [Fact]
    public void Hits_on_balloons_pay_their_square_for_each_cell_once_at_the_end_of_the_move()
    {
        var board = ElementBoard.Read("35:1 2 3\n2 3 15:4\n3 4 5", static level => level.Ordering(new LevelOrder(BalloonElement.Order.OrderKind, 2)));
        board.HitCell("0 0", times: 3);
        board.HitCell("1 2");

        board.PassMove();
        board.PassMove();

        Assert.Equal(9000 + 1000, board.Counters.levelScore);
        Assert.Equal(1, board.Goals.Left(BalloonElement.Order));
    }

    [Fact]
    public void Cloud_layers_pay_more_and_more_over_all_clouds()
    {
        var board = ElementBoard.Read("52:0 2 3\n2 3 51:0\n3 4 5");

        board.HitCell("0 0", times: 2);
        board.HitCell("1 2", times: 2);

        Assert.Equal(750 + 1500 + 2250, board.Counters.levelScore);
    }

    [Theory]
    [InlineData(42, false, 5000, 46)]
    [InlineData(0, false, 0, 46)]
    [InlineData(42, true, 0, 50)]
    public void A_parachute_scores_on_arrival_if_it_is_ordered_and_the_level_is_not_won(int order, bool isWon, int score, int code)
    {
        var board = CoverBoard.Around("50:0", level => level.Ordering(new LevelOrder(order, 5)));
        board.Outcome.gameComplete = isWon;

        board.HitCell("2 2", times: 2);
        Assert.Equal((0, score > 0), (board.Counters.levelScore, board.Pending.IsBusy));
        board.World.Run(1.1f);

        Assert.Equal((score, code, 1), (board.Counters.levelScore, (int)board.At("2 2")._BlockType, board.Elements.Get<CloudElement>().parachuteCounter));
    }
}
