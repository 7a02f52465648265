using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.LevelStart;

/// <summary>Opens the level screen with a level on it, whatever windows are open.</summary>
public static class BoostScreen
{
    private const float LoadTime = 1.5f;

    private sealed class Shared
    {
        /// <summary>A level that does not come from the game's own files.</summary>
        public LoadedLevel? Given;
    }

    /// <summary>Starts the level that the player has come to, or the last one that there is.</summary>
    public static void StartNext()
    {
        for (int level = UserProfile.lastUnlokedLevel; level > 0 && !StartGame(level); level--) { }
    }

    /// <summary>Starts a level of the game; false when there is none of that number.</summary>
    public static bool StartGame(int level)
    {
        if (LevelFiles.CheckAndLoadLevel(level, LevelType.Regular) is null)
            return false;
        UserProfile.CurrentLevel = level;
        World.Current.Shared<Shared>().Given = null;
        StartAgain();
        return true;
    }

    /// <summary>Starts a level from a file of its own.</summary>
    public static void StartGame(LoadedLevel level)
    {
        World.Current.Shared<Shared>().Given = level;
        StartAgain();
    }

    /// <summary>Starts the current level anew; after several failures it may be an easier variant.</summary>
    public static void StartAgain()
    {
        var level = World.Current.Shared<Shared>().Given ?? LevelFiles.GetLevelXML()
            ?? throw new InvalidOperationException($"There is no level {UserProfile.CurrentLevel}.");
        CloseWindows();
        var hud = GamePlayUI.instance;
        StackManager.instance.SpawnUIScreen("GamePlay", doRequireLoading: true, LoadTime);
        hud.levelType = level.LevelType;
        GameProcess.Begin(World.Current, level.Document, level.LevelName, hud.BoardRoot);
    }

    private static void CloseWindows()
    {
        GamePlayUI.instance.ResetLevel();
        while (StackManager.instance.PopScreeen() is { } window)
        {
            if (StackManager.instance.GetPrespawnedScreenData(window) is not null)
                window.Active = false;
            else if (!window.OnWindowDepawned())
                window.Destroy();
        }
    }
}
