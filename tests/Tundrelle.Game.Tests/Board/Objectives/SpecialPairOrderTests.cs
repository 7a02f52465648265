using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Board.Objectives;

public sealed class SpecialPairOrderTests
{
    [Theory]
    [InlineData("1- 2S", OrderKind.StripeAndSpecial, "Stripe-+-Special")]
    [InlineData("1| 2+", OrderKind.StripeAndSpecial, "Stripe-+-Special")]
    [InlineData("1W 2S", OrderKind.WrappedAndSpecial, "Blast-+-Special")]
    [InlineData("1B 2S", OrderKind.BombAndSpecial, "Rainbow-+-Special")]
    [InlineData("1S 2S", OrderKind.TwoSpecials, "Special-+-Special")]
    public void A_pair_with_the_special_candy_counts_once_for_its_order(string pair, int kind, string picture)
    {
        var board = Moves.Board(new World(new WorldOptions { Content = ShippedContent.All }), pair);
        board.Rules.Open(Objective.Orders);
        board.Rules.orderNo.Add(kind);
        board.Rules.orderCounts.Add(3);
        board.Swap("0 0", "0 1");
        board.Rest();
        Assert.Equal((LevelGoal.Order(kind), picture, 2), board.Goals.Listed.Single());
    }
}
