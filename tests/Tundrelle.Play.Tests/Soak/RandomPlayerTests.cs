using Tundrelle.Play.Soak.Players;
using Xunit;

namespace Tundrelle.Play.Tests.Soak;

public class RandomPlayerTests
{
    [Fact]
    public void The_same_seed_plays_the_same_game()
    {
        Assert.Equal(FilesAfter(seed: 4), FilesAfter(seed: 4));
    }

    private static IEnumerable<(string, string)> FilesAfter(ulong seed)
    {
        var player = new RandomPlayer(seed, actions: 300);
        Assert.Null(player.Play());
        return player.Folder.List("").Select(name => (name, Convert.ToHexString(player.Folder.Read(name)!))).ToList();
    }
}
