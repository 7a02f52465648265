using Tundrelle.Play.Soak;
using Xunit;

namespace Tundrelle.Play.Tests.Soak;

public class SoakTests
{
    [Fact]
    public void Random_play_leaves_every_board_whole()
    {
        for (ulong seed = 1; seed <= 40; seed++)
            Assert.Null(new SoakGame(seed).Play());
    }
}
