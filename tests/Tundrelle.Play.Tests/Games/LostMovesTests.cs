using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Games;

public class LostMovesTests
{
    /// <summary>In level 22, what the trays need keeps falling until the end, so it keeps its moves.</summary>
    [Theory]
    [InlineData(13, 0)]
    [InlineData(14, 2)]
    [InlineData(22, 0)]
    [InlineData(30, 1)]
    [InlineData(501, 0)]
    public void A_judged_level_begins_with_the_moves_that_most_players_get_and_a_recorded_one_with_all(int number, int lost)
    {
        var level = LevelChoice.OfNumber(number);

        Assert.Equal(level.Document.Limits.Limit - lost, GameResult.Play(level, seed: 1, player: static _ => null).MovesLeft);
        Assert.Equal(level.Document.Limits.Limit, new LevelGame(level, seed: 1).Board.Counters.moveCount);
    }

    [Fact]
    public void A_theme_level_keeps_its_moves()
    {
        var level = LevelChoice.Of(LevelSet.Theme, LevelSet.Theme.Slots[22]);

        Assert.Equal(level.Document.Limits.Limit, GameResult.Play(level, seed: 1, player: static _ => null).MovesLeft);
    }
}
