using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.LevelStart;

/// <summary>Closes all windows and opens the level screen with a level.</summary>
public static class BoostScreen
{
    private const float LoadTime = 1.5f;

    private sealed class Shared
    {
        /// <summary>The level given from outside, such as by a file on the command line; kept for replays.</summary>
        public LoadedLevel? Given;
    }

    /// <summary>Starts the last unlocked level, or the highest playable level below it.</summary>
    public static void StartNext()
    {
        for (int level = UserProfile.lastUnlokedLevel; level > 0 && !StartGame(level); level--) { }
    }

    /// <summary>Starts a level of the game.</summary>
    /// <returns>False, with nothing changed, when that level is missing or cannot be played.</returns>
    public static bool StartGame(int level)
    {
        int before = UserProfile.CurrentLevel;
        UserProfile.CurrentLevel = level;
        if (Open(LevelFiles.GetLevelXML, given: null))
            return true;
        UserProfile.CurrentLevel = before;
        return false;
    }

    /// <summary>Starts a level that is loaded already.</summary>
    /// <inheritdoc cref="StartGame(int)"/>
    public static bool StartGame(LoadedLevel level) => Open(() => level, given: level);

    /// <summary>Restarts the current level; after several failures an easier variant may be loaded.</summary>
    public static void StartAgain()
    {
        var given = World.Current.Shared<Shared>().Given;
        Open(() => given ?? LevelFiles.GetLevelXML(), given);
    }

    private static bool Open(Func<LoadedLevel?> find, LoadedLevel? given)
    {
        if (Playable(find) is not { } level)
            return false;
        World.Current.Shared<Shared>().Given = given;
        CloseWindows();
        StackManager.instance.SpawnUIScreen("GamePlay", doRequireLoading: true, LoadTime);
        GamePlayUI.instance.Play(level);
        return true;
    }

    private static LoadedLevel? Playable(Func<LoadedLevel?> find)
    {
        try
        {
            var level = find();
            if (level is not null)
                LevelSupport.Check(level.Document, level.LevelName);
            return level;
        }
        catch (LevelDocumentException error)
        {
            World.Current.Log.Error(error.Message);
            return null;
        }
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
