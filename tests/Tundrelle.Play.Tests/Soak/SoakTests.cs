using Tundrelle.Game.Board.Elements;
using Tundrelle.Play.Soak;
using Xunit;

namespace Tundrelle.Play.Tests.Soak;

public class SoakTests
{
    /// <summary>In the last game a candy still slides when the side fill has nothing more to move.</summary>
    [Fact]
    public void Random_play_leaves_every_board_whole()
    {
        foreach (int seed in Enumerable.Range(1, 20).Append(701006))
            Assert.Null(new SoakGame((ulong)seed).Play());
    }

    [Fact]
    public void Random_games_are_the_same_when_they_are_seen()
    {
        for (ulong seed = 1; seed <= 4; seed++)
        {
            var game = new SoakGame(seed);
            Assert.Null(game.Play() ?? SoakGame.PlaySeen(seed, elements: null, game));
        }
    }

    [Fact]
    public void Every_element_survives_random_play_and_its_level_can_be_written()
    {
        foreach (var element in Catalogue.All)
        {
            var game = new SoakGame(1, [element]);
            Assert.Null(game.Play() is { } fault ? $"{element.GetType().Name}: {fault}" : null);
            Assert.NotEmpty(game.Level.Write());
        }
    }
}
