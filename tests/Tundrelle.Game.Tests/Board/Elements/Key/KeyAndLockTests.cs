using Tundrelle.Game.Board.Elements.Lock;
using Tundrelle.Game.Board.Elements.Shared.Collectors;

namespace Tundrelle.Game.Tests.Board.Elements;

public sealed class KeyAndLockTests
{
    [Fact]
    public void A_key_opens_the_fullest_lock_of_its_colour()
    {
        var board = CollectorBoard.Roofed("46:44 1 2 4");
        var locks = board.Elements.Get<LockElement>();
        locks.GenerateLock(board.At("1 1")._Candy!, 3, 2);
        locks.GenerateLock(board.At("1 2")._Candy!, 5, 1);
        locks.GenerateLock(board.At("1 3")._Candy!, 3, 1);
        board.PlayMatch("1 0");

        Assert.Equal([2, 1], board.Needs());
        Assert.Null(board.At("1 3")._Candy);
        Assert.Equal(500 + 2000 + 2 * 25, board.Counters.levelScore);
    }

    [Theory]
    [InlineData(10, "9", 0)]
    [InlineData(4, "3", 1)]
    [InlineData(2, "1", 2)]
    public void A_lock_shows_its_count_and_a_crack_for_each_quarter_when_the_key_arrives(int keys, string shown, int cracks)
    {
        var board = CollectorBoard.Roofed("46:44 1", isSeen: true);
        var view = board.Elements.Get<LockElement>().GenerateLock(board.At("1 1")._Candy!, 3, keys).View!.Get<CollectorView>()!;
        board.Match("1 0");
        Assert.Equal($"{keys}", view.Count.Text);

        board.World.Run(1);
        Assert.Equal((shown, cracks), (view.Count.Text, view.Stages!.Children.Count(static crack => crack.Active)));
    }

    [Theory]
    [InlineData("46:44 46:44 1 3", 1000 + 2 * 500)]
    [InlineData("46:44 3 1 46:44", 2 * 500)]
    public void Keys_match_as_their_colour_and_a_swap_beside_keys_alone_earns_a_bonus(string row, int keyScore)
    {
        var board = CollectorBoard.Roofed(row);
        board.Swap("1 3", "1 2");
        board.Rest();
        Assert.Single(board.GetAllBlocks());
        Assert.Equal(keyScore + 60 + 3 * 25, board.Counters.levelScore);
    }
}
