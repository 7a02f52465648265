using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Session;

public class OpeningTests
{
    [Fact]
    public void An_error_of_a_feature_as_the_level_begins_does_not_keep_the_board_from_the_player()
    {
        var world = new World();
        world.Log.Sink = _ => { };
        LevelEvents.Current.Started += static _ => throw new InvalidOperationException("planted");
        GameProcess.Begin(world, LevelDocument.OfSide(9), "test");
        Assert.True(world.RunUntil(static () => PlayersTurn.IsNow, 20), $"{PlayersTurn.Hindrances}");
        Assert.Equal(1, world.Log.ErrorCount);
    }
}
