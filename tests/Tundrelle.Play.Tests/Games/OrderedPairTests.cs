using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Games;

public class OrderedPairTests
{
    [Theory]
    [InlineData(-1, 1)]
    [InlineData(OrderKind.TwoBombs, 4)]
    [InlineData(OrderKind.StripeAndBomb, 4)]
    public void The_simple_player_keeps_a_colour_bomb_for_the_pair_that_the_level_orders(int order, int row)
    {
        var board = BoardText.Build(new World(), "1 2 3 4\n2 5B 1 3\n3 4 2 5\n4 3 5 2\n1 1 2 1");
        if (order >= 0)
            board.Rules.orderNo.Add(order);

        Assert.Equal(row, SimplePlayer.Choose(board)!.Value.Row);
    }

    /// <summary>The match in the third row lets the upper wrapped candy fall towards the lower one.</summary>
    [Theory]
    [InlineData(-1, 5)]
    [InlineData(OrderKind.TwoWrapped, 2)]
    public void It_brings_the_two_together(int order, int row)
    {
        var board = BoardText.Build(new World(), "1 2W 3 4\n2 1 4 3\n4 3 3 5\n3 5W 2 3\n5 4 1 2\n1 1 2 1");
        if (order >= 0)
            board.Rules.orderNo.Add(order);

        Assert.Equal(row, SimplePlayer.Choose(board)!.Value.ToRow);
    }
}
