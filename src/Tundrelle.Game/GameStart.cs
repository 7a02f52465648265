using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;

namespace Tundrelle.Game;

/// <summary>With what a game begins; nothing given means the game's own start.</summary>
/// <param name="Screen">A screen to show alone, with sample data.</param>
/// <param name="Level">A level to play at once.</param>
/// <param name="LevelFile">A level document to play at once.</param>
/// <param name="Language">The code of a language, such as "JA".</param>
public sealed record StartOptions(string? Screen = null, int? Level = null, string? LevelFile = null, string? Language = null);

/// <summary>What the game was asked to begin with does not exist or cannot be read.</summary>
public sealed class StartException(string message) : Exception(message);

/// <summary>Fills a new world with the game.</summary>
public static class GameStart
{
    /// <summary>One unit of the board's panel is as long as 100 canvas units.</summary>
    private const float PanelScale = 100 / 113.6f;

    /// <exception cref="StartException" />
    public static void Begin(World world, StartOptions options)
    {
        if (options.LevelFile is { } file)
            OpenLevel(world, ReadLevel(file), Path.GetFileNameWithoutExtension(file));
        else if (options.Level is { } number)
            OpenLevel(world, number);
        else
            ShowAlone(world, options.Screen ?? "Screens/TestScene");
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

    private static LevelDocument ReadLevel(string file)
    {
        try
        {
            return LevelDocument.Read(File.ReadAllText(file), file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or LevelDocumentException)
        {
            throw new StartException(error.Message);
        }
    }

    private static void OpenLevel(World world, int number)
    {
        var level = LevelFiles.CheckAndLoadLevel(number, LevelType.Regular) ?? throw new StartException($"There is no level {number}.");
        OpenLevel(world, level.Document, level.LevelName);
    }

    private static void OpenLevel(World world, LevelDocument level, string name)
    {
        var panel = new SceneObject(world, "GamePlay") { LocalScale = new Vector3(PanelScale * 0.85f), LocalPosition = new Vector3(0, -0.6f, 0) };
        panel.Add<GamePlayInput>();
        GameProcess.Begin(world, level, name, panel);
    }
}
