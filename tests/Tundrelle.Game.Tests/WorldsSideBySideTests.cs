using Tundrelle.Game.Board.State;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests;

public sealed class WorldsSideBySideTests
{
    [Fact]
    public async Task Eight_worlds_on_eight_threads_play_the_same_game()
    {
        string[] states = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => Task.Run(Play)));
        Assert.Single(states.Distinct());
    }

    /// <summary>Wins a level and stops halfway through its closing sequence.</summary>
    private static string Play()
    {
        var screen = new LevelScreen(level: 3, isSeen: true);
        ulong opened = StateHash.Of(LevelScreen.Board);
        LevelScreen.Win();
        screen.World.Run(5);
        Assert.NotEqual(opened, StateHash.Of(LevelScreen.Board));
        return string.Join('\n', LevelScreen.Board.Cells.Select(cell => $"{cell._Candy?.Object.Position}").Append($"{StateHash.Of(LevelScreen.Board)}"));
    }
}
