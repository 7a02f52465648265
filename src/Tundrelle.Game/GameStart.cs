using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game;

/// <summary>With what a game begins; nothing given means the game's own start.</summary>
/// <param name="Screen">A screen to show alone, with sample data.</param>
/// <param name="Level">A level to play at once.</param>
/// <param name="LevelFile">A level document to play at once.</param>
/// <param name="Language">The code of a language, such as "JA".</param>
public sealed record StartOptions(string? Screen = null, int? Level = null, string? LevelFile = null, string? Language = null);

/// <summary>What the game was asked to begin with does not exist.</summary>
public sealed class StartException(string message) : Exception(message);

/// <summary>Fills a new world with the game.</summary>
public static class GameStart
{
    /// <exception cref="StartException" />
    public static void Begin(World world, StartOptions options)
    {
        if (options.Screen is { } screen)
            ShowAlone(world, screen);
        else
            Screens.TestScene.Build(world);
    }

    /// <summary>Shows a template on an otherwise empty canvas, found by its path or by its name alone.</summary>
    private static void ShowAlone(World world, string name)
    {
        string path = world.Content.Templates.Paths
            .FirstOrDefault(path => path.Equals(name, StringComparison.OrdinalIgnoreCase) || path.EndsWith("/" + name, StringComparison.OrdinalIgnoreCase))
            ?? throw new StartException($"There is no screen '{name}'.");
        var canvas = new SceneObject(world, "UICanvas");
        canvas.Add<Canvas>();
        world.Spawn(path, canvas);
    }
}
