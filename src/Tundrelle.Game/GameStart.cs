using Tundrelle.Engine;

namespace Tundrelle.Game;

/// <summary>With what a game begins; nothing given means the game's own start.</summary>
/// <param name="Screen">A screen to show alone, with sample data.</param>
/// <param name="Level">A level to play at once.</param>
/// <param name="LevelFile">A level document to play at once.</param>
/// <param name="Language">The code of a language, such as "JA".</param>
public sealed record StartOptions(string? Screen = null, int? Level = null, string? LevelFile = null, string? Language = null);

/// <summary>Fills a new world with the game.</summary>
public static class GameStart
{
    public static void Begin(World world, StartOptions options)
    {
        _ = options;
        Screens.TestScene.Build(world);
    }
}
